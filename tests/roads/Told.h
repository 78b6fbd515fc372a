#pragma once

#include <initializer_list>

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "platform/files/Files.h"
#include "platform/services/Analytics.h"

namespace Trelvane::Roads
{
    // The readers of the analytics hear of what he has done in this run.
    inline void ExpectTold(std::initializer_list<const char*> events)
    {
        const auto told = *Platform::Files::ReadText(Platform::Analytics::File());
        for (const auto* event : events)
            EXPECT_THAT(told, testing::HasSubstr(fmt::format("\"Event\":\"{}\"", event)));
    }
}
