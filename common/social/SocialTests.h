/*
 * Groups the tests of one player's persons, so that they can be stored and queried together.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct SocMapTest;

    // The tests that a player's persons are taking.
    struct SocialTests
    {
        // Entries must not be null, since IsHasItemsTask reads the type through them.
        std::vector<Ref<SocMapTest>> ListSocialTest;

        FIELDS(ListSocialTest)

        SocialTests() = default;
        explicit SocialTests(std::vector<Ref<SocMapTest>> tests);

        bool IsHasItemsTask() const;
        std::string ToString() const;
    };
}
