/*
 * Downloads a file to a path and, for links to the configured cloud drive, works its way past the
 * HTML pages that may come in place of the file. A drive link is first turned into a direct
 * download address. Each result is then tested: a file ends the work, while a page is read,
 * deleted and searched for the address to load next. Other addresses are loaded as they are, and a
 * page from them counts as a failure.
 */
#include "client/core/ObbCloudDriveDownloader.h"

#include "client/core/ConnectionSettings.h"
#include "client/toolkit/Log.h"
#include "platform/files/Files.h"
#include "platform/files/WebFiles.h"

namespace Trelvane::Client
{
    using Platform::Files;

    namespace
    {
        // With 2, at most three loads are made: the pages at counts 0 and 1 may lead on, one at
        // count 2 ends in failure.
        constexpr int MostPages = 2;            // that the drive shows before the file
        constexpr int64_t LongestPage = 60'000; // bytes
        constexpr size_t PageStart = 20;

        std::string Drive()
        {
            return "https://" + ConnectionSettings::I().CloudDrive;
        }

        // The doctype has 15 characters and must lie wholly in the first 20 bytes, so at most 5
        // may come before it. The size is tested first, so a large file is never opened for this.
        bool IsPage(const std::string& path)
        {
            const auto start = Files::Size(path) <= LongestPage ? Files::ReadStart(path, PageStart) : std::string();
            return start && start->find("<!DOCTYPE html>") != std::string::npos;
        }

        // Returns false so that a caller can log and leave in one statement.
        bool Fail(const std::string& address, const std::string& reason)
        {
            Log::Error("No file from " + address + ": " + reason, Common::EColor::Load);
            return false;
        }

        // Cuts at the first character that is one of ends, not at ends as a whole: "abc/view?x"
        // with "/?" gives "abc". Without such a character the whole text comes back, since npos as
        // a length means the rest.
        std::string_view Until(std::string_view text, std::string_view ends)
        {
            return text.substr(0, text.find_first_of(ends));
        }
    }

    bool ObbCloudDriveDownloader::DownloadFileFromURLToPath(const std::string& url, const std::string& path)
    {
        const auto& host = ConnectionSettings::I().CloudDrive;
        const bool isOnDrive = !host.empty() && (url.starts_with(host) || url.starts_with(Drive()));
        auto address = isOnDrive ? GetCloudDriveDownloadLinkFromUrl(url) : url;
        Platform::WebFiles web; // one for all steps: it remembers what the drive has asked
        for (int pages = 0;; ++pages)
        {
            // Load answers with the reason of a failure; an empty text means that the file has
            // arrived.
            if (const auto failure = web.Load(address, path); !failure.empty())
                return Fail(address, failure);
            if (!IsPage(path))
                return true;
            // Read before it is deleted, and deleted before any return, so that no page stays
            // where the caller expects the file.
            const auto page = Files::ReadText(path);
            Files::Delete(path);
            const auto next = isOnDrive && page && pages < MostPages ? FindConfirmation(*page) : "";
            // Empty for an address outside the drive, an unreadable page, one page too many, or a
            // page without the link.
            if (next.empty())
                return Fail(address, "there is only a page");
            // The link found starts at "/uc?" and has no host, so the drive goes in front.
            address = Drive() + next;
        }
    }

    // Takes the id from "id=" up to the next "&", or else from "file/d/" up to the next "/" or
    // "?". Both "open?id=abc&x=1" and "file/d/abc/view" lead to "/uc?id=abc&export=download" on
    // the drive. When a link has both forms, "id=" wins.
    std::string ObbCloudDriveDownloader::GetCloudDriveDownloadLinkFromUrl(std::string_view url)
    {
        constexpr std::string_view parameter = "id=", folder = "file/d/";
        std::string_view id;
        if (const auto at = url.find(parameter, 1); at != url.npos)
            id = Until(url.substr(at + parameter.size()), "&");
        else if (const auto place = url.find(folder); place != url.npos)
            id = Until(url.substr(place + folder.size()), "/?");
        else
            return "";
        return Drive() + "/uc?id=" + std::string(id) + "&export=download";
    }

    // Searches from the end, so the last matching link on the page counts. The result is the path
    // with its query, without the host; a link whose closing quote is missing gives an empty
    // result.
    std::string ObbCloudDriveDownloader::FindConfirmation(std::string_view page)
    {
        constexpr std::string_view link = "href=\"", escaped = "&amp;";
        const auto at = page.rfind("href=\"/uc?");
        if (at == page.npos)
            return "";
        const auto target = page.substr(at + link.size());
        const auto end = target.find('"');
        if (end == target.npos)
            return "";
        // In HTML an ampersand inside a link is written as "&amp;", and the address needs it
        // plain: "/uc?a=1&amp;b=2" becomes "/uc?a=1&b=2". Stepping past each replaced one keeps a
        // single pass from decoding the same text twice.
        std::string found(target.substr(0, end));
        for (size_t i = 0; (i = found.find(escaped, i)) != found.npos; ++i)
            found.replace(i, escaped.size(), "&");
        return found;
    }
}
