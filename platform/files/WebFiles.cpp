/*
 * Downloads over HTTP and HTTPS with one libcurl handle that lives as long as the object, so
 * cookies and settings carry over from one Load to the next. The answer goes into a file beside
 * the target, which takes the target's place after a full success. As the handle is shared, two
 * threads must not call Load on the same object at once.
 */
#include "platform/files/WebFiles.h"

#include <cstdio>
#include <filesystem>

#include <curl/curl.h>
#include <fmt/format.h>

#include "platform/files/Files.h"

namespace Trelvane::Platform
{
    struct WebFiles::State
    {
        CURL* Connection = curl_easy_init(); // keeps the cookies
        ~State() { curl_easy_cleanup(Connection); }
    };

    WebFiles::WebFiles() : state_(std::make_unique<State>())
    {
        auto* connection = state_->Connection;
        curl_easy_setopt(connection, CURLOPT_COOKIEFILE, ""); // remembered, but in no file
        curl_easy_setopt(connection, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(connection, CURLOPT_PROTOCOLS_STR, "http,https");
        // Without this an error page, such as that of a 404, would count as a success and replace
        // the file.
        curl_easy_setopt(connection, CURLOPT_FAILONERROR, 1L);
        curl_easy_setopt(connection, CURLOPT_NOSIGNAL, 1L); // other threads go on
        curl_easy_setopt(connection, CURLOPT_CONNECTTIMEOUT, 30L);
        curl_easy_setopt(connection, CURLOPT_LOW_SPEED_LIMIT, 1L); // nothing at all for a minute
        curl_easy_setopt(connection, CURLOPT_LOW_SPEED_TIME, 60L);
    }

    WebFiles::~WebFiles() = default;

    std::string WebFiles::Load(const std::string& address, const std::string& path)
    {
        Files::CreateFolder(std::filesystem::path(path).parent_path());
        const std::string beside = path + ".part";
        const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(beside.c_str(), "wb"), &std::fclose);
        if (!file)
            return fmt::format("{} can't be written", path);

        auto* connection = state_->Connection;
        curl_easy_setopt(connection, CURLOPT_URL, address.c_str());
        // The handle keeps this pointer after the file is closed, so it must be set before each
        // transfer.
        curl_easy_setopt(connection, CURLOPT_WRITEDATA, file.get());
        const auto result = curl_easy_perform(connection);
        std::string reason = result == CURLE_OK ? "" : curl_easy_strerror(result);
        // The flush comes first, because a full disk may show only when the buffered rest is
        // written. The rename then replaces an older file in one step, as both lie in the same
        // folder.
        if (reason.empty() && (std::fflush(file.get()) != 0 || std::rename(beside.c_str(), path.c_str()) != 0))
            reason = fmt::format("{} can't be written", path);
        if (!reason.empty())
            std::remove(beside.c_str());
        return reason;
    }
}
