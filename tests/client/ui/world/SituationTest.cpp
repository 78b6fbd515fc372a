/*
 * Feeds a table of situations to Situation::Shown and compares the resulting set of display flags
 * with the expected one. A row names just the fields that differ from the defaults, so the first
 * one, with none, is the ordinary view.
 */
#include "client/ui/world/Situation.h"

#include <gtest/gtest.h>

namespace Trelvane::Client
{
    TEST(SituationTest, DecidesWhichDisplaysAreShown)
    {
        using enum EDisplay;

        // The sets that recur in the rows. Left and Right are in both, so a window keeps them
        // while Top, Guide and Bottom go.
        constexpr auto hud = Top | Guide | Bottom | Left | Right, frame = Borders | Left | Right;
        const struct
        {
            const char* What;
            Situation When;
            // The exact set, not a minimum: on autopilot StopAutoRun is expected, but with Left
            // lent to a hint Left stands in the row and StopAutoRun does not.
            EDisplay Shown;
        } rows[]{
            {"plain", {}, hud | Resources | Menu | Borders},
            {"upright", {.IsWide = false}, hud | Resources | Menu},
            {"before the first lesson", {.Step = ETutorialStep::T02CreateHero}, hud | Menu | Borders},
            {"battle", {.IsBattle = true}, hud | Conquest | Borders},
            {"window", {.IsAside = true, .HasCloser = true, .HasWindow = true}, frame | Resources | Closer},
            {"window that closes itself", {.IsAside = true, .HasWindow = true}, frame | Resources},
            {"window in a battle", {.IsBattle = true, .IsAside = true, .HasWindow = true}, frame},
            {"chat", {.HasChat = true}, frame | Resources | Menu},
            {"chat in a battle", {.IsBattle = true, .HasChat = true}, frame | Bottom | Conquest},
            {"placing", {.IsPlacing = true}, Top | frame | Resources},
            {"autopilot", {.IsAutoRun = true}, Top | Guide | Bottom | Resources | Menu | StopAutoRun},
            {"window on autopilot", {.IsAside = true, .IsAutoRun = true}, Resources},
            {"hint on autopilot", {.IsAutoRun = true, .Lent = Left}, Top | Guide | Bottom | Resources | Menu | Left},
            {"upright, where its button would lie over what the hint is about",
             {.IsAutoRun = true, .IsWide = false, .Lent = Right},
             Top | Guide | Bottom | Resources | Menu | Right},
        };
        // The names of the flags are compared instead of their values, so that a failure tells
        // which display is wrong.
        for (const auto& row : rows)
            EXPECT_EQ(FlagsNameOf(row.When.Shown()), FlagsNameOf(row.Shown)) << row.What;
    }
}
