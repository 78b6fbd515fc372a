/*
 * Numbers and saves a picture for each change of page, and turns the page reached or the time
 * spent into an exit code.
 */
#include "client/core/server/PageWatch.h"

#include <cstdio>
#include <filesystem>

#include <fmt/format.h>

namespace Trelvane::Client
{
    PageWatch::PageWatch(const RunOptions& options) : options_(options) {}

    std::optional<int> PageWatch::Outcome(double seconds) const
    {
        if (options_.Until.empty())
            return std::nullopt;
        // Checked before the time, so a page that appears just at the limit still counts as
        // success.
        if (page_ == options_.Until)
            return 0;
        if (seconds < options_.Seconds)
            return std::nullopt;
        fmt::print(stderr, "The page {} was not shown within {} seconds; the last one was {}.\n", options_.Until,
                   options_.Seconds, page_.empty() ? "none" : page_);
        return 1;
    }

    void PageWatch::Keep(const Picture& picture)
    {
        std::error_code problem;
        // With an error code this does not throw; a missing folder shows up when SavePng fails.
        std::filesystem::create_directories(options_.Shots, problem);
        const auto path = fmt::format("{}/{:02}-{}.png", options_.Shots, ++kept_, page_);
        if (!picture.SavePng(path))
            fmt::print(stderr, "The picture {} could not be written.\n", path);
    }
}
