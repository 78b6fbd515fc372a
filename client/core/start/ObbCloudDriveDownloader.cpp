/*
 * Downloads a file to a path, by way of the cloud drive's confirmation pages if need be.
 * DownloadFileFromURLToPath has Fetch load into a side file, checks that file and then renames it;
 * the first reason for failure skips the steps after it. Fetch turns a drive link into a direct
 * one, and when a page arrives instead of the file it takes the next address from that page. Other
 * addresses are loaded as they stand, and a page from them counts as a failure.
 */
#include "client/core/start/ObbCloudDriveDownloader.h"

#include <cstdio>

#include "client/core/server/ConnectionSettings.h"
#include "platform/files/Files.h"
#include "platform/files/WebFiles.h"

namespace Trelvane::Client
{

    namespace
    {
        constexpr int MostPages = 2;            // that the drive shows before the file
        constexpr int64_t LongestPage = 60'000; // bytes
        constexpr size_t PageStart = 20;

        std::string Drive()
        {
            // A host set without a scheme gets https; one that has a scheme keeps it.
            const auto& host = ConnectionSettings::I().CloudDrive;
            return host.find("://") == host.npos ? "https://" + host : host;
        }

        bool IsPage(const std::string& path)
        {
            // Anything over 60,000 bytes counts as the file without being read. The mark is 15
            // characters long, so within 20 bytes it may have up to 5 in front of it.
            const auto start = Files::Size(path) <= LongestPage ? Files::ReadStart(path, PageStart) : std::string();
            return start && start->find("<!DOCTYPE html>") != std::string::npos;
        }

        std::string_view Until(std::string_view text, std::string_view ends)
        {
            return text.substr(0, text.find_first_of(ends));
        }

        // Past the drive's pages. Empty when something else than a page has come, else the reason.
        std::string Fetch(const std::string& url, const std::string& path)
        {
            const auto& host = ConnectionSettings::I().CloudDrive;
            const bool isOnDrive = !host.empty() && (url.starts_with(host) || url.starts_with(Drive()));
            auto address = isOnDrive ? ObbCloudDriveDownloader::GetCloudDriveDownloadLinkFromUrl(url) : url;
            WebFiles web; // one for all steps: it remembers what the drive has asked
            // With MostPages at 2 there are at most three loads: pages 0 and 1 may lead on, a page
            // at the third load ends in failure.
            for (int pages = 0;; ++pages)
            {
                if (auto failure = web.Load(address, path); !failure.empty() || !IsPage(path))
                    return failure;
                const auto page = Files::ReadText(path);
                const auto next =
                    isOnDrive && page && pages < MostPages ? ObbCloudDriveDownloader::FindConfirmation(*page) : "";
                if (next.empty())
                    return "there is only a page";
                address = Drive() + next;
            }
        }
    }

    Result<std::string> ObbCloudDriveDownloader::DownloadFileFromURLToPath(const std::string& url,
                                                                           const std::string& path,
                                                                           const ExpansionFile& wanted)
    {
        // In the same folder as the target, so that the rename needs no copying and path is
        // untouched until the check has passed.
        const auto beside = path + ".unchecked";
        auto failure = Fetch(url, beside);
        if (failure.empty())
            failure = wanted.Check(beside);
        if (failure.empty() && std::rename(beside.c_str(), path.c_str()) != 0)
            failure = path + " can't be written";
        if (failure.empty())
            return path;
        Files::Delete(beside);
        return Failure{"No file from " + url + ": " + failure};
    }

    std::string ObbCloudDriveDownloader::GetCloudDriveDownloadLinkFromUrl(std::string_view url)
    {
        constexpr std::string_view parameter = "id=", folder = "file/d/";
        std::string_view id;
        // "id=" goes first: "uc?id=abc&x=1" gives "abc". Without it, "file/d/abc/view" gives "abc"
        // as well.
        if (const auto at = url.find(parameter, 1); at != url.npos)
            id = Until(url.substr(at + parameter.size()), "&");
        else if (const auto place = url.find(folder); place != url.npos)
            id = Until(url.substr(place + folder.size()), "/?");
        else
            return "";
        return Drive() + "/uc?id=" + std::string(id) + "&export=download";
    }

    std::string ObbCloudDriveDownloader::FindConfirmation(std::string_view page)
    {
        constexpr std::string_view link = "href=\"", escaped = "&amp;";
        // The last such link on the page counts. The search includes href=" but the answer starts
        // after it, at "/uc?", ready for Fetch to put the host in front.
        const auto at = page.rfind("href=\"/uc?");
        if (at == page.npos)
            return "";
        const auto target = page.substr(at + link.size());
        const auto end = target.find('"');
        if (end == target.npos)
            return "";
        std::string found(target.substr(0, end));
        // Stepping on by one passes the "&" just written, so each place is decoded once: "a&amp;b"
        // becomes "a&b".
        for (size_t i = 0; (i = found.find(escaped, i)) != found.npos; ++i)
            found.replace(i, escaped.size(), "&");
        return found;
    }
}
