/*
 * Describes social tests as text and tells whether a player's list has a task for items.
 */
#include "common/social/SocialTests.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/social/SocMapQueue.h"
#include "common/social/SocMapTest.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    RECORDS(SocMapTest, SocialTests, SocMapQueue)

    std::string SocMapTest::ToString() const
    {
        return fmt::format("{0}-{1} {2}", NameOf(Type), NameOf(Person), Progress);
    }

    // The list is taken by value and moved in, so a caller who passes a temporary pays for no
    // copy.
    SocialTests::SocialTests(std::vector<Ref<SocMapTest>> tests) : ListSocialTest(std::move(tests)) {}

    bool SocialTests::IsHasItemsTask() const
    {
        // One test of type Biom is enough; an empty list gives false.
        return std::ranges::any_of(ListSocialTest,
                                   [](const auto& test) { return test->Type == ESocMapBuildingType::Biom; });
    }

    std::string SocialTests::ToString() const
    {
        return fmt::format("SocTests: {0}", ListSocialTest.size());
    }
}
