/*
 * Checks that signs and speech bubbles floating over things in the world move out of the way of
 * panels, of marks that can be tapped and of each other. The fixture sets up a camera, a square
 * screen of 1000 by 1000 and one sign already under the care of ClearOfPanels. A test adds its
 * panels, ties the sign to a point in the world and lets a few frames pass, as places are worked
 * out while the loop runs. Then it compares corners in pixels, where corner 0 is the lower left
 * and corner 2 the upper right.
 */
#include "client/ui/floats/ClearOfPanels.h"

#include <gtest/gtest.h>

#include "client/ui/floats/FloatPlace.h"
#include "client/ui/floats/InfoMessageController.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Image.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Widgets.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    namespace Widgets = Platform::Widgets;

    namespace
    {
        class ClearOfPanelsTest : public testing::Test
        {
        protected:
            ClearOfPanelsTest()
            {
                // Moves the camera back along Z, so that the things which the tests place at Z 0
                // lie in front of it.
                eye_.GetTransform().SetPosition({0, 0, -10});
                layer_.Fill({}, {});
                Sign.SetSizeDelta({100, 50});
                ClearOfPanels::Keep(Sign);
            }

            // Takes the middle and the size in pixels of the screen. ScreenPanel is what makes a
            // bare widget count as an obstacle; without it the signs would take no notice.
            Rectangle& AddPanel(Vector2 middle, Vector2 size)
            {
                auto& panel = Widgets::Add(canvas_, "Panel");
                panel.SetSizeDelta(size);
                panel.GetTransform().SetPosition({middle.X, middle.Y, 0});
                panel.GetObject().AddComponent<ScreenPanel>();
                return panel;
            }

            // Ties the sign to the thing, runs about four frames of 0.05 and returns the pixel at
            // which the thing is seen. That is where the sign stands if nothing is in its way, so
            // the tests measure from it.
            Vector2 PutOver(Vector3 thing)
            {
                FloatAt(Sign, thing);
                Loop.RunFor(0.2F);
                return eye_.ToPixels(thing).XY();
            }

            static constexpr float Side = 1000;

            FrameLoop Loop{0.05F};

        private:
            const Input input_;
            const Interface screen_{{Side, Side}};
            Camera& eye_ = Object::Create("Eye").AddComponent<Camera>();
            Object& canvas_ = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
            Rectangle& layer_ = Widgets::Add(canvas_, "Layer");

        protected:
            // Members are made in the order in which they stand: the canvas before the layer, the
            // layer before this sign. That is why it follows the private ones in a second
            // protected part.
            Rectangle& Sign = Widgets::Add(layer_.GetObject(), "Sign");
        };
    }

    TEST_F(ClearOfPanelsTest, ASignBehindAPanelStandsNextToItTowardsTheMiddleOfTheScreen)
    {
        // Above the middle of the screen the sign has to go below the panel, and below the middle
        // above it. The panel reaches 100 from the pixel and half the sign is 25, so a gap from 0
        // to 20 puts the sign's middle 125 to 145 away.
        for (const float height : {3.0F, -3.0F})
        {
            const auto pixel = PutOver({0, height, 0});
            auto& panel = AddPanel(pixel, {500, 200});
            Loop.RunFor(0.2F);
            const auto own = Sign.Corners(), taken = panel.Corners();
            const float gap = height > 0 ? taken[0].Y - own[2].Y : own[0].Y - taken[2].Y;
            EXPECT_GE(gap, 0);
            EXPECT_LT(gap, 20);

            // With the panel gone the sign must return to its thing, and the second round begins
            // with no panel in the way.
            panel.SetActive(false);
            Loop.RunFor(0.2F);
            EXPECT_LT(Vector2::Distance(Sign.GetTransform().Position().XY(), pixel), 1);
        }
    }

    TEST_F(ClearOfPanelsTest, WordsLeaveFreeWhatIsToBeTapped)
    {
        auto& mark = Widgets::Add(*Sign.GetObject().Parent(), "Mark");
        mark.SetSizeDelta({60, 60});
        mark.GetObject().AddComponent<Image>().TakesTouches = true;
        ClearOfPanels::Keep(mark);
        FloatAt(mark, {});
        // Mark and words are tied to the same point. Only the sign is set as words, so it is the
        // one that has to yield, by standing wholly above or wholly below the mark.
        Sign.GetComponent<ClearOfPanels>()->IsWords = true;
        PutOver({});
        const auto words = Sign.Corners(), taken = mark.Corners();
        EXPECT_TRUE(words[0].Y >= taken[2].Y || words[2].Y <= taken[0].Y);
    }

    TEST_F(ClearOfPanelsTest, WordsThatHaveMadeWayDoNotLeapToTheOtherSide)
    {
        Sign.GetComponent<ClearOfPanels>()->IsWords = true;
        // As wide as the screen and from 350 to 650 in height, so the only ways out are up and
        // down. Above it the sign's middle lies at 675 or more.
        AddPanel({Side / 2, Side / 2}, {Side, 300});
        for (const float height : {-0.1F, 0.1F}) // who speaks walks past the middle
        {
            PutOver({0, height, 0});
            EXPECT_GT(Sign.GetTransform().Position().Y, Side / 2);
        }
    }

    TEST_F(ClearOfPanelsTest, WhoSpeaksLaterMakesWay)
    {
        // Sign came under Keep in the constructor and this one only now, while FloatAt is called
        // for them the other way round. The sign is still expected to stay, so the order of the
        // FloatAt calls must not decide.
        auto& answer = Widgets::Add(*Sign.GetObject().Parent(), "Answer");
        answer.SetSizeDelta({100, 50});
        ClearOfPanels::Keep(answer);
        FloatAt(answer, {});
        for (const auto* words : {&Sign, &answer})
            words->GetComponent<ClearOfPanels>()->IsWords = true;
        const auto pixel = PutOver({});
        EXPECT_LT(Vector2::Distance(Sign.GetTransform().Position().XY(), pixel), 1);
        const auto first = Sign.Corners(), second = answer.Corners();
        EXPECT_TRUE(second[0].Y >= first[2].Y || second[2].Y <= first[0].Y);
    }

    TEST_F(ClearOfPanelsTest, WordsThatHaveMadeWayPointToWhoSpeaks)
    {
        auto& speaker = Object::Create("Speaker").GetTransform();
        auto* bubble =
            Clone(&Templates::Get<InfoMessageController>("UI/Floats/Bubble"), {.Parent = Sign.GetObject().Parent()});
        bubble->Show("Here", Color::White);
        FloatOver(*bubble, &speaker, {});
        ClearOfPanels::Keep(*bubble);
        Loop.RunFor(0.2F);
        // As long as the bubble stands over its speaker it needs no stem. The stem appears only
        // after the panel has pushed it aside.
        EXPECT_FALSE(bubble->Stem->IsEnabled());

        const Vector2 middle{Side / 2, Side / 2};
        AddPanel(middle, {300, 300});
        Loop.RunFor(0.2F);
        ASSERT_TRUE(bubble->Stem->IsEnabled());
        const auto corners = bubble->Stem->Area().Corners();
        // The middles of two opposite edges are the ends of the stem. The tip must meet the
        // speaker to within 3 pixels, and the root must lie well away from him, with the bubble.
        const auto root = (corners[0] + corners[1]) / 2, tip = (corners[2] + corners[3]) / 2;
        EXPECT_LT(Vector2::Distance(tip, middle), 3);
        EXPECT_GT(Vector2::Distance(root, middle), 50);
    }

    TEST_F(ClearOfPanelsTest, AmongManyPanelsASignFindsTheGapThatIsLeft)
    {
        struct Case
        {
            const char* Name;
            Vector2 Upper, Lower; // their middles
            Vector2 Size;
        };
        // In the first case the panels fill 0 to 420 and 460 to 880 in height. The 40 between them
        // are too low for a sign of 50, so only the 120 at the top will do. In the second they
        // fill the left 800 over the full height, which leaves a strip of 200 for a sign 100 wide.
        for (const auto& [name, upper, lower, size] :
             {Case{"above them all", {500, 670}, {500, 210}, {Side, 420}}, // the strip at the upper edge
              Case{"beside them", {400, 750}, {400, 250}, {800, 500}}})
        {
            SCOPED_TRACE(name);
            auto& first = AddPanel(upper, size);
            auto& second = AddPanel(lower, size);
            PutOver({0, -2, 0});
            const auto own = Sign.Corners();
            for (const auto* panel : {&first, &second})
            {
                const auto taken = panel->Corners();
                // To the left of a panel is not asked for, since in both cases the panels begin at
                // the left edge of the screen.
                EXPECT_TRUE(own[0].X >= taken[2].X || own[0].Y >= taken[2].Y || own[2].Y <= taken[0].Y);
                // Switched off so that the next case meets only its own two panels. The sign's
                // corners were taken before and do not change with it.
                panel->GetObject().SetActive(false);
            }
            EXPECT_TRUE(own[0].X >= 0 && own[0].Y >= 0 && own[2].X <= Side && own[2].Y <= Side);
        }
    }
}
