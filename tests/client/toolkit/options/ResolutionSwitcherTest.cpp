/*
 * Checks how window sizes in the shape of the screen are listed and stepped through, first with
 * the static switcher and then with a settings control that has a list and two buttons. Both act
 * on one open 1920x1080 window. Later checks start from the size that earlier ones left behind, so
 * their order matters.
 */
#include "client/toolkit/options/ResolutionSwitcher.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ErrorWatch.h"
#include "client/toolkit/options/ResolutionController.h"
#include "common/player/PlayerOptions.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    using Switcher = ResolutionSwitcher;
    using Size = MapPos;

    // One test: the screen's own size is remembered for the whole run.
    TEST(ResolutionSwitcherTest, StepsKeepTheShapeOfTheScreenAndComeBackToIt)
    {
        ExpectError("no place to save to");
        const auto window = Window::Open({"Resolutions", 1920, 1080, true});
        ASSERT_TRUE(window) << window.Error();
        const FrameLoop loop(0.1F);
        const auto present = [&] { return Size((*window)->Width(), (*window)->Height()); };
        auto& options = PlayerOptions::I();
        options.ResolutionSaved = std::nullopt;

        // The second round begins with a 1280x720 window, so it fails if FirstInit takes that for
        // the screen's size or adds to the old list.
        for (int i = 0; i < 2; ++i) // the options are applied again and again
        {
            Switcher::FirstInit();
            EXPECT_EQ(Switcher::ResolutinsCurrent.size(), 20U); // its own and 19 smaller ones
            EXPECT_EQ(Switcher::ResolutinsCurrent.front(), Size(1920, 1080));
            EXPECT_EQ(Switcher::ResolutinsCurrent[1], Size(1904, 1071));
            EXPECT_EQ(Switcher::ResolutinsCurrent.back(), Size(480, 270));
            Switcher::SetResolutionMinimal();
            EXPECT_EQ(present(), Size(1280, 720));
        }
        // The shape may differ a little from 1920/1080 = 1.78: 2048/1080 = 1.90 and 1280/768 =
        // 1.67 pass, while 2160/1080 = 2 and 1920/1200 = 1.6 do not.
        EXPECT_THAT(Switcher::GetProportionalRes(), testing::IsSupersetOf({Size(2048, 1080), Size(1280, 768)}));
        for (const auto other : {Size(2160, 1080), Size(1920, 1200), Size(720, 1280)})
            EXPECT_THAT(Switcher::GetProportionalRes(), testing::Not(testing::Contains(other)));
        // There is no smaller step from the 1280x720 set above. The same empty result ends the
        // loop below.
        EXPECT_EQ(Switcher::AddResolution(false, true), std::nullopt);
        EXPECT_EQ(Switcher::AddResolution(true, true), Size(1333, 750));
        while (Switcher::AddResolution(true, true))
            ;
        EXPECT_EQ(present(), Size(1920, 1080));
        // With false as the second argument the step may go beyond the screen's own size, where
        // the loop has just stopped.
        EXPECT_EQ(Switcher::AddResolution(true, false), Size(1996, 1123));
        Switcher::SetResolutionNormal();
        EXPECT_EQ(present(), Size(1920, 1080));

        auto& object = Object::Create("Settings");
        object.SetActive(false); // until its parts are linked
        auto& control = object.AddComponent<ResolutionController>();
        control.ResolutionDropdown = &Object::Create("List").AddComponent<DropDown>();
        control.Plus = &Object::Create("Plus").AddComponent<Button>();
        control.Minus = &Object::Create("Minus").AddComponent<Button>();
        object.SetActive(true);
        EXPECT_EQ(control.ResolutionDropdown->Index(), 0);
        EXPECT_EQ(Switcher::ToResolution(std::nullopt), "None");
        // The window is at the first entry, so false changes nothing, while true moves one entry
        // on to 1904x1071 and saves it.
        control.ButtonSet(false);
        EXPECT_EQ(present(), Size(1920, 1080));
        control.ButtonSet(true);
        EXPECT_EQ(options.ResolutionSaved, Size(1904, 1071));
        options.ResolutionSaved = std::nullopt;
    }
}
