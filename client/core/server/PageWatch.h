#pragma once

#include <optional>
#include <string>

#include "client/core/start/RunOptions.h"
#include "platform/drawing/Picture.h"

namespace Trelvane::Client
{
    // Follows the pages that a run shows: keeps a picture of each, and tells when the run has reached its end.
    class PageWatch
    {
    public:
        explicit PageWatch(const RunOptions& options);

        // Call with every finished frame. A page that stays costs nothing.
        template <class GetPicture>
        void Shown(const std::string& page, GetPicture getPicture)
        {
            if (page == page_)
                return;
            page_ = page;
            if (!options_.Shots.empty())
                Keep(getPicture());
        }

        // The exit code, once the run is over: its page was shown or its time has run out.
        std::optional<int> Outcome(double seconds) const;

    private:
        void Keep(const Picture& picture);

        RunOptions options_;
        std::string page_;
        int kept_ = 0;
    };
}
