/*
 * Checks lock covers, fades, the placing of loot cards and the reading back of JSON lists, with
 * direct calls and small made-up objects. The fixture has one top object, under which the parts
 * are made, and a loop that is run just for the fades. The rules about locks sit in a global
 * switch that has to be put back after use.
 */
#include <gtest/gtest.h>

#include "client/toolkit/GreedFinderLoot.h"
#include "client/toolkit/JsonUtilityArrays.h"
#include "client/toolkit/LockExt.h"
#include "client/toolkit/Utils.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/player/MainConstants.h"
#include "platform/interface/Image.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        struct Card : Component
        {
            int Width = 1;
            int Height = 1;
        };

        // Members are built in this order, so the loop already exists when the top object is made.
        // The aliases below give each subject its own suite name with the same fixture.
        struct Widgets : testing::Test
        {
            FrameLoop Loop{0.1F};
            Object& Top = Object::Create("Top");
        };
        using LockExtTest = Widgets;
        using UtilsTest = Widgets;
        using GreedFinderTest = Widgets;
    }

    TEST_F(LockExtTest, ACoverIsMadeOnceAndOnlyForWhatIsLocked)
    {
        EXPECT_EQ(LockExt::ShowLock(Top, false, "Level 9"), nullptr);
        const auto* text = LockExt::ShowLock(Top, true, "Level 9");
        ASSERT_TRUE(text);
        EXPECT_EQ(text->Content, "Level 9");
        // Unlocking hides the cover that exists and returns it, whereas the first call had none
        // and returned null.
        EXPECT_EQ(LockExt::ShowLock(Top, false, ""), text);
        EXPECT_FALSE(text->IsActive());

        const auto* progress = LockExt::ShowLock(Top, true, 0.456F);
        ASSERT_TRUE(progress);
        // The text is rounded, 45.6 to 46, but the bar keeps the exact share.
        EXPECT_EQ(progress->Text->Content, "46%");
        EXPECT_EQ(progress->Image->FillAmount, 0.456F);

        // The next call must notice that the old covers are gone and make a new one. The pointers
        // taken above may not be used any more.
        Top.DestroyChildrenNow(); // with the covers
        EXPECT_TRUE(LockExt::ShowLock(Top, true, "again"));
    }

    TEST_F(LockExtTest, TheRulesSwitchTheLocksOfButtonsOff)
    {
        auto& button = Top.AddComponent<Button>();
        EXPECT_TRUE(LockExt::ShowLock(button, true));
        EXPECT_FALSE(button.IsEnabled());
        MainConstants::IsLockEnabled = false;
        const auto* cover = LockExt::ShowLock(button, true);
        // Put back before the checks, so that later tests find the locks switched on.
        MainConstants::IsLockEnabled = true;
        EXPECT_TRUE(button.IsEnabled());
        EXPECT_FALSE(cover->IsActive());
    }

    TEST_F(UtilsTest, APanelFadesAsAWholeAndIsHiddenAfterTheLastPart)
    {
        std::vector<Image*> parts;
        for (const float alpha : {1.0F, 0.4F})
        {
            parts.push_back(&Object::Create("Part", &Top).AddComponent<Image>());
            parts.back()->SetAlpha(alpha);
        }
        parts[1]->SetActive(false);
        Utils::FadeAndHide(Top, 1);
        Loop.RunFor(0.5F);
        EXPECT_TRUE(Top.IsActive());
        EXPECT_LT(parts[0]->Alpha(), 0.9F);
        // An inactive part fades too, and from its own 0.4 rather than from 1.
        EXPECT_LT(parts[1]->Alpha(), 0.39F);
        Loop.RunFor(1);
        EXPECT_FALSE(Top.IsActive());
        EXPECT_EQ(parts[0]->Alpha(), 0);

        bool isDone = false;
        // With nothing to fade the end is told at once, without a frame or the delay of 5.
        Utils::Fade(Object::Create("Empty"), 0, 1, 5, 0, [&] { isDone = true; });
        EXPECT_TRUE(isDone);
    }

    TEST_F(GreedFinderTest, CardsLieWhereTheyFit)
    {
        GreedFinder greed(3, 4);
        // Takes two rows of the first column, as the drawing below shows.
        greed.Set(0, 0, 2, 1, false);
        EXPECT_EQ(greed.Get(2, 1), MapPos(0, 1));
        // The search goes down a column before it tries the next, so row 2 of column 0 comes
        // before the free place at row 0, column 1.
        EXPECT_EQ(greed.Get(1, 1), MapPos(2, 0));
        EXPECT_EQ(greed.Get(4, 1), std::nullopt);
        EXPECT_EQ(greed.ToString(), "*___\n*___\n____\n");

        std::vector<Link<Card>> cards;
        for (const int width : {2, 2, 1})
        {
            cards.emplace_back(&Object::Create("Card", &Top).AddComponent<Card>());
            cards.back()->Width = width;
        }
        // Three columns hold one card of width 2, so the second starts a new row and the third, of
        // width 1, fills the gap at 2 x 348 = 696 in the first.
        EXPECT_EQ(GreedFinderLoot::CreateGreed(cards, 3, 290).Max, 2);
        EXPECT_EQ(cards[1]->GetTransform().LocalPosition(), Vector3(0, -290 - 217, 0));
        EXPECT_EQ(cards[2]->GetTransform().LocalPosition(), Vector3(696, -290, 0));
        EXPECT_EQ(cards[2]->GetComponent<Rectangle>()->Size(), Vector2(311, 180));
    }

    TEST(JsonUtilityArraysTest, ListsComeBack)
    {
        const std::vector<int> numbers{3, 1, 2};
        for (const bool isPretty : {false, true})
            EXPECT_EQ(*JsonUtilityArrays::FromJson<int>(JsonUtilityArrays::ToJson(numbers, isPretty)), numbers);
        // Broken text gives an empty result instead of part of the list.
        EXPECT_FALSE(JsonUtilityArrays::FromJson<int>("[1"));
    }
}
