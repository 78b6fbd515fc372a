#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The panel of log lines on the screen.
    struct LogManager : Component
    {
        static inline Link<LogManager> I;

        Link<Object> LogPanel;
        Link<Object> LogCellPrefab;            // one line
        Link<Object> LogCellPrefabWorkingCopy; // one that an artist left in the scene
        int LogCellsCount = 0;

        FIELDS_AFTER(Component, LogPanel, LogCellPrefab, LogCellPrefabWorkingCopy, LogCellsCount)

        void OnWake() override;
    };
}
