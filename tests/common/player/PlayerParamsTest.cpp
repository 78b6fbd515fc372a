/*
 * Checks the object that bundles a player, the holding, the terrain and the inventory. Goods of
 * different types enter through one AddItem and are read back through one GetCount; prices draw on
 * buildings in the terrain, counters in the holding and bonuses in hand; and DataFix fills in what
 * a profile lacks. A log listener catches the errors reported on the way, so a test can demand
 * silence or exact messages.
 */
#include "common/player/PlayerParams.h"

#include <gtest/gtest.h>

#include "common/HeardLog.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/rewards/Pyramida.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    class PlayerParamsTest : public testing::Test
    {
    protected:
        PlayerParamsTest() { params.Player->_id = "bob"; }

        void Build(EBuilding id, int count)
        {
            for (int i = 0; i < count; ++i)
            {
                const auto building = MakeRef<Building>();
                building->Id = id;
                // The number of buildings so far serves as X, so no two made here share a place.
                building->X = static_cast<int>(params.Terra->Buildings.Buildings.size());
                building->Owner = "bob";
                params.Terra->Buildings.Add(building);
            }
        }

        PlayerParams params{MakeRef<Player>(), MakeRef<TerraPlayer>(), MakeRef<BaseTerra>(),
                            MakeRef<PlayerInventory>()};
    };

    TEST_F(PlayerParamsTest, WhatIsGivenIsCounted)
    {
        HeardLog log;
        const auto weapon = MakeRef<BaseWeapon>();
        weapon->Name = "Gladiator";
        AnyItem unlock;
        unlock.SetSubType(EVictoryPrizeType::Unlock, ToNumber(EBonus::UPact), 4);
        const AnyItem items[] = {{ECurrency::Gold, 70},
                                 {EBonus::ZBox, 2},
                                 {ECollection::T2Goods, 3},
                                 {ETrigger::Adamantium, 5},
                                 {EMob::AllyDroidX1, 6},
                                 unlock,
                                 AnyItem(weapon)};
        for (const auto& item : items)
        {
            // The count is compared with the one before, since a player may start with some of the
            // goods.
            const int before = params.GetCount(item);
            EXPECT_TRUE(params.AddItem(item, ECurrencySource::Loot)) << NameOf(item.Type);
            EXPECT_EQ(params.GetCount(item), before + item.Count) << NameOf(item.Type);
        }
        const AnyItem promised(ECollection::T1Ether, 1000); // more than there is room for
        EXPECT_TRUE(params.AddItem(promised, ECurrencySource::Loot));
        EXPECT_EQ(params.GetCount(promised), promised.Count);
        // Checked before the shop pack, whose GetCount writes an error into the same log.
        EXPECT_EQ(log.Errors, "");
        EXPECT_EQ(params.GetCount({EShopItem::KeysPack1, 1}), 0);
        EXPECT_FALSE(params.AddItem({EShopItem::KeysPack1, 1}, ECurrencySource::Loot));
        EXPECT_NE(log.Errors.find("GetCount not implemented: "), std::string::npos);
        // A weapon goes to the inventory; without one AddItem must refuse it.
        params.Inventory.reset();
        EXPECT_FALSE(params.AddItem(AnyItem(weapon), ECurrencySource::Loot));
    }

    TEST_F(PlayerParamsTest, BuildingsGrowDearer)
    {
        // Prices look at different counts: buildings standing in the terrain, uses and installs
        // noted in the researches, and pieces held as a bonus. The first three are prepared here,
        // the last is passed per row.
        Build(EBuilding::ZBox, 2);
        Build(EBuilding::ZRelocator, 1);
        params.TerraPlayer->Researches.CountUseZRelocator = 3;
        params.TerraPlayer->Researches.AddInstallCount(EBuilding::SMachineGun, 0, 1);
        params.TerraPlayer->ProgressTree->PackBuildsCost = 2;
        const PlayerBonus one{EBonus::None, 1};
        struct Case
        {
            EBonus Kind;
            const PlayerBonus* Held;
            int Cost;
        };
        // The two rows of SMachineGun differ by one piece held, which lifts the price from 5000 to
        // 19,200.
        for (const auto& c : {Case{EBonus::ZTrap, nullptr, 500},
                              {EBonus::ZBox, &one, 1600},
                              {EBonus::ZRelocator, nullptr, 900},
                              {EBonus::SMachineGun, nullptr, 5000},
                              {EBonus::SMachineGun, &one, 19'200},
                              {EBonus::UskorBuild, &one, 10}})
            EXPECT_EQ(BonusData::Type(c.Kind).GetGoldCost(params, c.Held), c.Cost) << NameOf(c.Kind);
        const PlayerBonus many{EBonus::None, 40};
        // With 40 pieces held the growing price must stay large and not overflow into a small or
        // negative number.
        EXPECT_GT(BonusData::Type(EBonus::SMachineGun).GetGoldCost(params, &many), 1'000'000'000);
        EXPECT_EQ(BonusData::Type(EBonus::SArmory).GetCollectionCost(*params.TerraPlayer, 0), 1);
    }

    TEST_F(PlayerParamsTest, AnOldProfileIsBroughtUpToDate)
    {
        HeardLog log;
        // A fresh profile needs no repair, so the messages expected further down stem from the
        // damage done by hand.
        params.DataFix();
        EXPECT_EQ(log.Errors, "");

        auto& player = *params.Player;
        const auto hero = MakeRef<Character>();
        hero->Level = 7;
        player.Characters = {hero};
        player.Skill.reset();
        player.Craft.reset();
        player.Pyramida.reset();
        player.BuildingsData.reset();
        player.LastQuest = "Quest1_2";
        // Neither the null entry nor the blank one is kept, which makes the 2 in the message.
        params.TerraPlayer->Dayliks->Dayliks = {nullptr, MakeRef<Daylik>()};
        params.TerraPlayer->Social.reset();
        params.DataFix();
        // The rebuilt Skill takes over level 7 from the hero.
        EXPECT_EQ(player.Skill->Level, 7);
        EXPECT_EQ(player.Craft->LastQuest, "Quest1_2");
        EXPECT_EQ(player.LastQuest, "");
        EXPECT_TRUE(player.Pyramida && player.BuildingsData && params.TerraPlayer->Social);
        // The whole log is compared, so the order of the repairs counts too. Skill and Social are
        // restored without a message.
        EXPECT_EQ(log.Errors, "DataFix: remove dayliks 2\nDataFix: move craft\nDataFix: add Pyramida\n"
                              "DataFix: add BuildingsData\n");
    }
}
