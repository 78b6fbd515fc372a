/*
 * Checks how an inventory stores equipment and elements. Equipment is kept piece by piece under
 * its id, while elements of one id are merged into a single quantity. The two TryChangeItem forms
 * apply changes from outside, and the tests compare return values and the log to tell an ordinary
 * refusal from a reported error.
 */
#include "common/player/goods/PlayerInventory.h"

#include <gtest/gtest.h>

#include "common/HeardLog.h"
#include "common/equipment/EEquipmentType.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/CommonEvents.h"
#include "common/player/shop/Lot.h"

namespace Trelvane::Common
{
    class PlayerInventoryTest : public testing::Test
    {
    protected:
        // All pieces share one name, so the tests tell them apart by id, rarity or date, and
        // discovery counts them as the same thing.
        static Ref<BaseEquipment> Piece(const std::string& id, ERarety rarety = ERarety::Regular, int date = 0)
        {
            const auto piece = MakeRef<BaseWeapon>();
            piece->_id = id;
            piece->Name = "Gladiator";
            piece->Rarety = rarety;
            piece->Date = date;
            return piece;
        }

        // The id is fixed, so every element made here belongs to the same heap.
        static Ref<BaseElement> Element(int quantity)
        {
            const auto element = MakeRef<BaseElement>();
            element->_id = "MetallRed";
            element->Quantity = quantity;
            return element;
        }

        PlayerInventory inventory;
    };

    TEST_F(PlayerInventoryTest, APieceIsNeverLostOverItsId)
    {
        HeardLog log;
        const auto piece = Piece("a");
        // The same object goes in three times. The first keeps its id, and each later one is
        // stored as a copy under a new id, so nothing is overwritten.
        for (int i = 0; i < 3; ++i)
            EXPECT_TRUE(inventory.TryAddToInventory(piece, true));
        EXPECT_EQ(inventory.CountItems(), 3);
        EXPECT_EQ(piece->_id, "a"); // the later ones are copies
        EXPECT_EQ(inventory.TryGetItem("a"), piece);
        // A copy must carry its new id itself, or lookup by key and the piece would disagree.
        for (const auto& [id, item] : inventory.Equipments)
            EXPECT_EQ(item->_id, id);
        EXPECT_NE(log.Errors.find("TryAddToInventory: "), std::string::npos);
        EXPECT_THROW(inventory.TryAddToInventory(Piece(""), true), std::invalid_argument);
        EXPECT_THROW(inventory.TryAddToInventory(Ref<BaseEquipment>(), true), std::invalid_argument);
        // Still three, so the two calls that threw left nothing behind.
        EXPECT_EQ(inventory.GetItems(EEquipmentType::Weapon).size(), 3u);
        EXPECT_TRUE(inventory.GetItems(EEquipmentType::Armor).empty());
    }

    TEST_F(PlayerInventoryTest, TheServersChangesAreApplied)
    {
        HeardLog log;
        const auto better = Piece("a", ERarety::Rare);
        // An id the inventory does not hold is refused without an error in the log, and so is the
        // second removal below.
        EXPECT_FALSE(inventory.TryChangeItem(better, EItemCommand::Change)); // worn by a hero
        EXPECT_TRUE(inventory.TryChangeItem(Piece("a"), EItemCommand::Add));
        EXPECT_TRUE(inventory.TryChangeItem(better, EItemCommand::Change));
        EXPECT_EQ(inventory.TryGetItem("a"), better);
        EXPECT_TRUE(inventory.TryChangeItem(better, EItemCommand::Remove));
        EXPECT_FALSE(inventory.TryChangeItem(better, EItemCommand::Remove));
        EXPECT_EQ(log.Errors, "");
        EXPECT_FALSE(inventory.TryChangeItem(better, EItemCommand::None));
        // The empty reference is given its type so that the equipment form of TryChangeItem is
        // chosen and not the one for elements.
        EXPECT_FALSE(inventory.TryChangeItem(Ref<BaseEquipment>(), EItemCommand::Remove));
        EXPECT_NE(log.Errors, "");
    }

    TEST_F(PlayerInventoryTest, ElementsAreCounted)
    {
        std::vector<int> heard;
        // The handler is kept in a variable because the same one is needed to remove it again.
        const Event<PlayerInventory&, const Ref<BaseElement>&>::Handler onAdd =
            [&heard](PlayerInventory&, const Ref<BaseElement>& element) { heard.push_back(element->Quantity); };
        CommonEvents::OnElementAdd.Add(onAdd);
        EXPECT_EQ(inventory.TryAddToInventory(Element(0))->Quantity, 0);
        EXPECT_FALSE(inventory.HasElement("MetallRed"));
        // The return value is the heap after adding, 10 + 5 - 4 - 11 = 0, and an empty heap is
        // dropped from the inventory.
        for (const auto& [add, left] : {std::pair(10, 10), {5, 15}, {-4, 11}, {-11, 0}})
            EXPECT_EQ(inventory.TryAddToInventory(Element(add))->Quantity, left);
        // The event outlives this test while the handler refers to a local vector, so it must be
        // removed before the test ends.
        CommonEvents::OnElementAdd.Remove(onAdd);
        EXPECT_FALSE(inventory.HasElement("MetallRed"));
        // Listeners hear the amount added and not the new total, even when it is zero.
        EXPECT_EQ(heard, (std::vector{0, 10, 5, -4, -11}));

        // Unlike adding, this sets the quantity and returns the difference, so going from 7 to 0
        // gives -7.
        EXPECT_EQ(inventory.TryChangeItem(Element(7)), 7);
        EXPECT_EQ(inventory.TryChangeItem(Element(0)), -7);
        EXPECT_FALSE(inventory.HasElement("MetallRed"));
        // Gives an element of quantity zero where there is none, so the caller need not check for
        // null.
        EXPECT_EQ(inventory.GetElementForce("MetallRed")->Quantity, 0);
    }

    TEST_F(PlayerInventoryTest, TheBestRarityIsRemembered)
    {
        EXPECT_EQ(inventory.DiscoveryItem(*Piece("a")), ERarety::Regular);
        // The answer is the best rarity known before this piece: the Epic one still returns
        // Regular, and the next returns Epic.
        EXPECT_EQ(inventory.DiscoveryItem(*Piece("b", ERarety::Epic)), ERarety::Regular);
        EXPECT_EQ(inventory.DiscoveryItem(*Piece("c")), ERarety::Epic);
        EXPECT_EQ(inventory.DiscoveredItems.at("Gladiator"), ERarety::Epic);
    }

    TEST_F(PlayerInventoryTest, WhatCameLastLiesBeyondTheLimit)
    {
        // Dates fall from 1000 to 881, so the piece put in first is the newest.
        for (int i = 0; i < 120; ++i)
            inventory.TryAddToInventory(Piece(std::to_string(i), ERarety::Regular, 1000 - i), false);
        // With exactly 120 pieces none is beyond the limit, and the largest int stands for no such
        // date.
        EXPECT_EQ(inventory.GetInventoryOverDate(), 2'147'483'647);
        inventory.TryAddToInventory(Piece("x", ERarety::Regular, 500), false);
        // One piece is too many now. It is the newest by date, from 1000, and not the one just
        // added, which is dated 500.
        EXPECT_EQ(inventory.GetInventoryOverDate(), 1000);

        // The price rises in steps: 120 and 179 cost the same, 240 costs twice as much.
        for (const auto& [size, cost] : {std::pair(120, 20), {179, 20}, {240, 40}})
        {
            inventory.Params.MaxInventoryItems = size;
            EXPECT_EQ(inventory.GetInventorySizeCost(), cost);
        }
        EXPECT_EQ(inventory.GetAuctionSizeCost(), 40);
    }
}
