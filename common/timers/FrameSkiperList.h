#pragma once

#include <optional>

#include "common/player/Times.h"

namespace Trelvane::Common
{
    // Walks a list one item a call, spaced so that the whole list is visited once in the interval.
    struct FrameSkiperList
    {
        float Interval = 0; // seconds

        explicit FrameSkiperList(float secondsInterval) : Interval(secondsInterval) {}

        template <class List, class Do>
        std::optional<typename List::value_type> Frame(List& list, Do doWithItem)
        {
            if (nextTime_ > Times::TimeFromStartup)
                return std::nullopt;
            nextTime_ = Times::TimeFromStartup + (list.empty() ? Interval : Interval / static_cast<float>(list.size()));
            if (list.empty())
                return std::nullopt;
            if (current_ >= list.size())
                current_ = 0;
            auto item = list[current_++];
            doWithItem(item);
            return item;
        }

    private:
        float nextTime_ = 0;
        size_t current_ = 0;
    };
}
