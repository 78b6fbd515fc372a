/*
 * Drives a shield whose sides have cells that wait for certain items. An item goes through
 * ReciveItem, which leaves the cell it filled in Last, or null if none took it. TakeItem then
 * succeeds once a side is full and empties it for the next round.
 */
#include "common/player/craft/ShieldProgress.h"

#include <gtest/gtest.h>

#include "common/equipment/BaseItem.h"

namespace Trelvane::Common
{
    class ShieldProgressTest : public testing::Test
    {
    protected:
        using Cells = std::vector<ShieldProgress::CellSide::Cell>;

        // In the order in which the sides lie.
        const Cells& Center() const { return shield.SideList[0].CellList; }
        const Cells& Left() const { return shield.SideList[1].CellList; }
        const Cells& Right() const { return shield.SideList[2].CellList; }

        // Sends in an item that has nothing but a name and returns the side and number of the
        // filled cell, such as "Right0", or an empty string if no cell took it.
        std::string Receive(const std::string& name)
        {
            const auto item = MakeRef<BaseItem>();
            item->Name = name;
            shield.ReciveItem(item);
            return shield.Last ? NameOf(shield.Last->Side) + std::to_string(shield.Last->Number) : "";
        }

        ShieldProgress shield;
    };

    TEST_F(ShieldProgressTest, ResourcesFillTheCellsThatWaitForThem)
    {
        // Before Init no cell is waiting, so the item is not taken.
        EXPECT_EQ(Receive("Keys"), "");
        shield.Init(true);
        EXPECT_EQ(Receive("Crystals"), "Right0");
        const auto id = shield.Last->Id;
        EXPECT_EQ(id.size(), 36u);
        // One of the two right cells is still open, so the side cannot be taken yet.
        EXPECT_FALSE(shield.TakeItem(SideE::Right));
        EXPECT_EQ(Receive("Crystals"), "Right1");
        EXPECT_NE(shield.Last->Id, id);
        // Both cells for this resource are full by now, and a further one finds no place.
        EXPECT_EQ(Receive("Crystals"), "");
        EXPECT_EQ(Receive("Keys"), "Left1");
        EXPECT_EQ(Receive("Hammer"), "");

        EXPECT_TRUE(shield.TakeItem(SideE::Right));
        // Taking the right side also discards the Keys already lying in the left one.
        EXPECT_FALSE(Left()[1].Filled); // both wings are rolled anew
        EXPECT_FALSE(Right()[0].Filled);
    }

    TEST_F(ShieldProgressTest, WingsAreRolledByTheirRule)
    {
        shield.Init(false);
        // The roll is random, so the rule is checked over many rounds, the first being the state
        // Init left behind.
        for (int i = 0; i < 50; ++i)
        {
            EXPECT_NE(Left()[0].CurStatus, Left()[1].CurStatus);
            EXPECT_EQ(Right()[0].CurStatus, Right()[1].CurStatus);
            EXPECT_NE(Right()[0].CurStatus, Left()[0].CurStatus);
            shield.Randomize(SideE::Left);
        }
    }

    TEST_F(ShieldProgressTest, SixPerksFillTheCentre)
    {
        shield.Init(false);
        const auto perk = MakeRef<BasePerk>();
        for (int i = 0; i < 6; ++i)
        {
            EXPECT_FALSE(shield.TakeItem(SideE::Center));
            shield.ReciveItem(perk);
            EXPECT_EQ(shield.Last->Number, i);
        }
        shield.ReciveItem(perk);
        // A seventh perk finds no cell, and Last is reset instead of still pointing to the sixth.
        EXPECT_FALSE(shield.Last);
        EXPECT_EQ(Center()[5].FilledItem, perk);
        EXPECT_TRUE(shield.TakeItem(SideE::Center));
        // Taking the centre removes the perks but not the kind of item its cells wait for.
        EXPECT_EQ(Center()[5].CurStatus, CellStatus::IsPerk);
        EXPECT_FALSE(Center()[5].Filled || Center()[5].FilledItem);
    }
}
