#pragma once

#include <string>
#include <string_view>

#include "base/Result.h"
#include "platform/files/ExpansionFile.h"

namespace Trelvane::Client
{
    // Fetches large files of the game that lie on a cloud drive or anywhere in the web. Blocking: a matter for
    // Workers.
    struct ObbCloudDriveDownloader
    {
        // Answers the path. Only the wanted file ever gets there: after a failure an older one is as it was.
        static Result<std::string> DownloadFileFromURLToPath(const std::string& url, const std::string& path,
                                                             const ExpansionFile& wanted);

        // Where the drive hands out the file itself; empty for a link that names none.
        static std::string GetCloudDriveDownloadLinkFromUrl(std::string_view url);

        // Before large files the drive asks once more: the link on its page, or nothing.
        static std::string FindConfirmation(std::string_view page);
    };
}
