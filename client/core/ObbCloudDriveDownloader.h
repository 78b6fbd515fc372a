#pragma once

#include <string>
#include <string_view>

namespace Trelvane::Client
{
    // Fetches large files of the game that lie on a cloud drive or anywhere in the web. Blocking: a matter for
    // Workers.
    struct ObbCloudDriveDownloader
    {
        // False, and a line in the log, when there is no such file; then nothing is left at the path.
        static bool DownloadFileFromURLToPath(const std::string& url, const std::string& path);

        // Where the drive hands out the file itself; empty for a link that names none.
        static std::string GetCloudDriveDownloadLinkFromUrl(std::string_view url);

        // Before large files the drive asks once more: the link on its page, or nothing.
        static std::string FindConfirmation(std::string_view page);
    };
}
