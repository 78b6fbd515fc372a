/*
 * Loads the templates of two folders so that their faults show in the log, and checks when two
 * building footprints overlap.
 */
#include <gtest/gtest.h>

#include "common/terra/buildings/Footprint.h"
#include "platform/interface/Theme.h"
#include "platform/scenes/Templates.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    // A wrong link or field is an error in the log, which fails the test.
    TEST(BaseTemplatesTest, TheWindowsAndTheirPartsAreSound)
    {
        FrameLoop loop;
        Theme::Current(); // brings the names of the colours
        // An empty result would mean that nothing was checked.
        EXPECT_FALSE(Templates::FindAll("UI/Base").empty());
        EXPECT_FALSE(Templates::FindAll("Prefabs/UIObjects").empty());
    }

    TEST(FootprintTest, BuildingsMayTouchButShareNoCell)
    {
        const struct
        {
            Footprint Other;
            bool Overlaps;
        } cases[]{{{2, 2, 1}, true},  {{4, 0, 1}, false}, {{4, 0, 3}, true},  {{6, 0, 3}, false},
                  {{-4, 0, 2}, true}, {{4, 0, 2}, false}, {{0, -6, 2}, false}};
        // Size 3 at x 6 only touches this one, at x 4 it overlaps. Size 2 is not mirrored: it
        // overlaps at -4 but not at 4.
        const Footprint middle(0, 0, 3);
        for (const auto& [other, overlaps] : cases)
        {
            EXPECT_EQ(middle.Overlaps(other), overlaps) << other.MinX << ", " << other.MinZ;
            // The answer must not depend on which of the two is asked.
            EXPECT_EQ(other.Overlaps(middle), overlaps) << other.MinX << ", " << other.MinZ;
        }
    }
}
