#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The panel of log lines on the screen.
    struct LogManager : Component
    {
        static inline Platform::Link<LogManager> I;

        Platform::Link<Object> LogPanel;
        Platform::Link<Object> LogCellPrefab;            // one line
        Platform::Link<Object> LogCellPrefabWorkingCopy; // one that an artist left in the scene
        int LogCellsCount = 0;

        FIELDS_AFTER(Component, LogPanel, LogCellPrefab, LogCellPrefabWorkingCopy, LogCellsCount)

        void OnWake() override;
    };
}
