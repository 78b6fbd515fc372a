/*
 * Polls for the expansion file, has a worker check it against the settings, then sets CanStart,
 * which VideoStart reads, and loads the lobby. A failed check is logged and ends the routine.
 */
#include "client/core/start/ObbDownloader.h"

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/Waits.h"
#include "client/core/start/LoadingSystem.h"
#include "client/toolkit/Log.h"
#include "platform/files/ExpansionFile.h"
#include "platform/time/Workers.h"

namespace Trelvane::Client
{
    RECORDS(ObbDownloader)
    RESETS(Run, ObbDownloader::CanStart)

    namespace
    {
        Platform::Task<std::string> CheckBeside(const std::string& path)
        {
            // The lambda takes copies of the path and the settings, as it runs on a worker.
            return Workers::Run([path, wanted = ConnectionSettings::I().Expansion] { return wanted.Check(path); });
        }
    }

    Routine ObbDownloader::LoadLevel()
    {
        std::optional<std::string> path;
        while (!path)
        {
            co_await Waits::Wait05s;
            path = ExpansionFile::FindMain(ExpPath);
        }
        // A second call on this component ends here, even if the first one's check failed.
        if (std::exchange(isDownloadStarted_, true))
            co_return;

        const auto checking = CheckBeside(*path);
        const auto failure = co_await checking;
        if (!failure.empty())
        {
            Log::Error("wwww error " + failure, EColor::Load);
            co_return;
        }
        CanStart = true;
        LoadingSystem::LoadLobby();
    }
}
