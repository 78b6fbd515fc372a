#pragma once

#include <string>

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Waits for the expansion file that is installed beside the game, and opens the lobby once it proves to be the
    // one that the settings name.
    struct ObbDownloader : Component
    {
        static inline bool CanStart = false; // the intro may lead into the game

        std::string ExpPath; // the folder of the file; empty: the system's own

        FIELDS_AFTER(Component, ExpPath)

        Routine LoadLevel();

        void OnWake() override { CanStart = true; }

    private:
        bool isDownloadStarted_ = false;
    };
}
