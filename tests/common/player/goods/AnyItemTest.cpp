/*
 * Checks how a reward of mixed kind is priced, ranked, merged and split. An AnyItem holds a type,
 * a subtype and a count, or a piece of equipment, and the cost, the priority and the grouping are
 * derived from these.
 */
#include "common/player/goods/AnyItem.h"

#include <gtest/gtest.h>

#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/shop/EShopItem.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    TEST(AnyItemTest, EveryKindHasAWorth)
    {
        // The cost is the count times the worth of one: five T2Goods at 180 gold make 900.
        const std::pair<AnyItem, int> costs[] = {
            {{ECurrency::Crystal, 3}, 300},    {{EMob::AllyDroidX2, 3}, 300},    {{EBonus::ZBox, 2}, 2000},
            {{EBonus::UskorBox, 2}, 1000},     {{ECollection::T2Goods, 5}, 900}, {{EShopItem::KeysPack1, 1}, 5000},
            {{EShopItem::ArchiPack, 1}, 5000}, {{ECurrency::Crystal, 0}, 100}, // an empty one is priced as one
            {{ECurrency::Crystal, -4}, 100},
        };
        for (const auto& [item, cost] : costs)
        {
            const int count = item.Count;
            EXPECT_EQ(item.GetCost(), cost) << NameOf(item.Type) << item.SubType;
            // Pricing an empty reward as one must not write that one back into the item.
            EXPECT_EQ(item.Count, count);
        }
        AnyItem unlock;
        // An unlock carries the number of a bonus as its subtype, and takes both its price and its
        // id from that bonus.
        unlock.SetSubType(EVictoryPrizeType::Unlock, ToNumber(EBonus::UPact), 2);
        EXPECT_EQ(unlock.GetCost(), 2000);
        EXPECT_EQ(unlock.GetId(), AnyItem::Id(EBonus::UPact));
        unlock.Type = EVictoryPrizeType::None;
        EXPECT_THROW(unlock.GetCost(), std::out_of_range);
        EXPECT_EQ(AnyItem(ECurrency::Crystal, 4).GetCost(0.7f), 140);
    }

    TEST(AnyItemTest, RewardsAreOrderedByPriority)
    {
        EXPECT_EQ(AnyItem(ECurrency::Flag, 1).GetPriority(), 2000);
        EXPECT_EQ(AnyItem(ECurrency::Gold, 7).GetPriorityN(), 7);
        // The priority changes between these two neighbouring kinds, so they mark the border of a
        // range.
        EXPECT_EQ(AnyItem(ECollection(12), 1).GetPriority(), 150);
        EXPECT_EQ(AnyItem(ECollection(13), 1).GetPriority(), 500);
    }

    TEST(AnyItemTest, OneKindIsMergedButNeverEquipment)
    {
        const Ref<BaseEquipment> sword = BaseWeaponTypes::Gladiator().ToWeapon(ERarety::Regular, 90);
        const std::vector<AnyItem> items{
            {ECurrency::Gold, 5}, AnyItem(sword), {EBonus::ZBox, 1}, {ECurrency::Gold, 7}, AnyItem(sword)};
        // Groups keep the order of first appearance: gold 5 + 7 = 12, the sword, the box, the
        // second sword.
        const auto groups = AnyItem::GroupItems(items);
        ASSERT_EQ(groups.size(), 4u);
        EXPECT_EQ(groups[0].Count, 12);
        EXPECT_EQ(groups[3].Item, sword);
        EXPECT_FALSE(items[1].IsEqual(items[4]));
        // The comparer does accept the two swords as equal, which IsEqual refuses, so the two are
        // not interchangeable.
        EXPECT_TRUE(AnyItemComparer()(items[1], items[4]));

        AnyItem whole = items[0];
        // Splitting works on a copy with the original 5, which shows that grouping left its input
        // unchanged.
        EXPECT_EQ(whole.TakePart(3).Count, 3);
        EXPECT_EQ(whole.Count, 2);
    }
}
