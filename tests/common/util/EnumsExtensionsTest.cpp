/*
 * Checks the helpers that sort enum members into ranges and groups, map them to one another and
 * give them texts. Many of these depend on the order of the members, so the tests probe the edges
 * of ranges or count the members of whole groups: a member put in the wrong place shows up as a
 * changed count. Rolled results are checked by rolling often, and a small local enum serves where
 * the real ones lack a needed case.
 */
#include "common/util/EnumsExtensions.h"

#include <map>

#include <gtest/gtest.h>

#include "common/equipment/ERarety.h"
#include "common/equipment/combat/DamageBonus.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/EElementColor.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/shop/EShopItem.h"
#include "common/protocol/EServerHosts.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/texts/CustomDisplayAttribute.h"
#include "common/texts/TextGetters.h"

namespace Trelvane::Common
{
    using namespace EnumsExtensions;

    namespace
    {
        // Has a member below zero, one at zero, and names that the walk over the getters passes
        // over, with Torch behind them to show that the walk goes on.
        ENUM(ELamp, int, Broken = -1, Dark = 0, Candle, End, Spare, TerraLight, Torch)
    }

    // Must stand before the first use of DisplayNames<ELamp>, as the language demands of a
    // specialization. Dark is left out on purpose of the test for unmarked members.
    template <>
    inline constexpr CustomDisplayAttribute<ELamp> DisplayNames<ELamp>[] = {{ELamp::Candle, "Wax candle"},
                                                                            {ELamp::Torch, "Pitch torch"}};

    TEST(EnumsExtensionsTest, RangesEndWhereTheyShould)
    {
        // The marks at the ends of a range must not count as part of it, while real members such
        // as ZBox must.
        EXPECT_FALSE(IsBuilding(EBonus::ZBegin) || IsBuilding(EBonus::ZEnd) || IsProgressBonus(EBonus::ZEnd));
        EXPECT_TRUE(IsBuilding(EBonus::ZBox) && IsBuilding(EBonus::SNormalizator) && IsProgressBonus(EBonus::FlagBox));
        EXPECT_FALSE(IsPack(EShopItem::PackEnd) || IsUnlock(EBonus::UnlockEnd) || IsActiveBonus(EBonus::ZBegin));
        EXPECT_TRUE(IsPack(EShopItem::ArchiPack) && IsUnlock(EBonus::UStasisSets) && IsActiveBonus(EBonus::ZBox));
        EXPECT_FALSE(IsWall(EBuilding::Wall) || IsUpgraded(EBuilding::EcoPlate) || IsUpgraded(EBuilding::EcoRepairB));
        EXPECT_TRUE(IsWall(EBuilding::EcoPlate) && IsUpgraded(EBuilding::EcoRepair) && IsUpgraded(EBuilding::DTurret));
    }

    // Together the groups hold every fighter but six; a range that swallows too much changes the counts.
    TEST(EnumsExtensionsTest, EveryFighterIsInItsGroup)
    {
        std::map<EPersonGoup, int> counts;
        for (const auto mob : ValuesOf<EMob>())
            ++counts[GetGroup(mob)];
        using enum EPersonGoup;
        // The counts add up to 153, the number of values walked, so a new fighter calls for a
        // change here. Maps are compared with their keys: a group without fighters must be left
        // out, not listed with 0.
        const std::map<EPersonGoup, int> expected{{None, 6},    {Ally, 33},       {Bug, 20},     {Demon, 4},
                                                  {Boss, 8},    {CastleBoss, 11}, {Quest, 16},   {Building, 18},
                                                  {Player, 14}, {MainPlayer, 1},  {Mahpella, 1}, {Fly, 1},
                                                  {Dron, 3},    {Citizen, 14},    {Apostate, 3}};
        EXPECT_EQ(counts, expected);
        // Names can mislead here: this one is a Bug despite the "Boss" in it, and DemonBoss is a
        // Boss, not a Demon.
        EXPECT_EQ(GetGroup(EMob::EnemyBossSharp), Bug);
        EXPECT_EQ(GetGroup(EMob::DemonBoss), Boss);
        EXPECT_EQ(GetGroup(EMob::Any), None);
        EXPECT_TRUE(IsBossOrApostate(EMob::SpecCroc));
    }

    TEST(EnumsExtensionsTest, ParametersAreInTheirGroups)
    {
        std::map<EParamGroup, int> counts;
        for (const auto param : ValuesOf<EParamType>())
            ++counts[GetGroup(param)];
        using enum EParamGroup;
        // A group that nobody fell into reads as 0 through operator[], so it fails its check like
        // any wrong count.
        EXPECT_EQ(counts[Fisic], 14);
        EXPECT_EQ(counts[Navik], 13);
        EXPECT_EQ(counts[Pervichka], 7);
        EXPECT_EQ(counts[Time], 24);
        EXPECT_EQ(counts[Energy], 5);
        EXPECT_EQ(counts[Evasion], 3);
        EXPECT_EQ(GetGroup(EParamType::MoraleEnergy), Style);
    }

    TEST(EnumsExtensionsTest, WhatGrowsAndWhatItGivesBelongTogether)
    {
        int pairs = 0;
        for (const auto trigger : ValuesOf<ETerraTrigger>())
            if (const auto material = GetCollection(trigger); material != ECollection::None)
            {
                ++pairs;
                // The way there and back must meet: if two triggers gave the same material,
                // GetTrigger could return just one of them and the other would fail.
                EXPECT_EQ(GetTrigger(material), trigger);
            }
        EXPECT_EQ(pairs, 11);
        EXPECT_EQ(GetCollection(ETerraTrigger::Eggs), ECollection::T3Powder);
    }

    TEST(EnumsExtensionsTest, AModuleFitsItsPartOnly)
    {
        BaseModule module;
        const auto places = [&](EModuleInsertTo part)
        {
            module.InsertTo = part;
            std::string fitting;
            // Starts one below and ends one above the places 0 to 15, to show that a number
            // outside fits no part. The four lists below share out the 16 places without overlap.
            for (int place = -1; place <= 16; ++place)
                if (IsAllowedModuleByPlaceType(static_cast<EModulePlace>(place), module))
                    fitting += std::to_string(place) + " ";
            return fitting;
        };
        EXPECT_EQ(places(EModuleInsertTo::Hands), "0 3 4 7 ");
        EXPECT_EQ(places(EModuleInsertTo::Legs), "8 11 12 15 ");
        EXPECT_EQ(places(EModuleInsertTo::Chest), "9 10 13 14 ");
        EXPECT_EQ(places(EModuleInsertTo::Back), "1 2 5 6 ");
        // The index counts from 0 within the part, so Back4 gives 3 although its place number is
        // higher.
        EXPECT_EQ(GetModuleInsertIndex(EModulePlace::Back4), 3);
    }

    TEST(EnumsExtensionsTest, FactorsMultiplyOverSharedTargets)
    {
        const std::vector<DamageBonus> bonuses{{EPersonTarget::Mob, 2}, {EPersonTarget::Building, 0.5f}};
        // Demon is covered by the Mob bonus and Wall by the Building bonus. Boss is covered by
        // neither and gets 1, the factor that changes nothing, as does an empty list.
        EXPECT_EQ(GetBonus(bonuses, EPersonTarget::Demon), 2);
        EXPECT_EQ(GetBonus(bonuses, EPersonTarget::Wall), 0.5f);
        EXPECT_EQ(GetBonus(bonuses, EPersonTarget::Boss), 1);
        EXPECT_EQ(GetBonus({}, EPersonTarget::Mob), 1);
    }

    TEST(EnumsExtensionsTest, ARolledRarityKeepsItsShares)
    {
        constexpr int rolls = 20'000;
        // The shares are percentages indexed by the number of the rarity, and the first value is
        // the highest rarity that may come out: Rare gives 70 and 30, and nothing above.
        const std::pair<ERarety, std::array<int, 4>> shares[] = {{ERarety::Legend, {30, 30, 30, 10}},
                                                                 {ERarety::Epic, {50, 30, 20, 0}},
                                                                 {ERarety::Rare, {70, 30, 0, 0}},
                                                                 {ERarety::Regular, {100, 0, 0, 0}}};
        for (const auto& [most, percents] : shares)
        {
            std::array<int, 4> counts{};
            for (int i = 0; i < rolls; ++i)
                ++counts.at(ToNumber(Randomize(most)));
            // Shares of 0 and 100 leave no remainder and must be met exactly. The others may be
            // off by 2 points, which is ample: at 50 percent the standard deviation over 20,000
            // rolls is about 0.35 points.
            for (size_t i = 0; i < counts.size(); ++i)
                EXPECT_NEAR(100.0 * counts[i] / rolls, percents[i], percents[i] % 100 ? 2 : 0) << NameOf(most) << i;
        }
    }

    TEST(EnumsExtensionsTest, StoragesHoldWhatTheyPromise)
    {
        std::set<int> gold;
        for (int i = 0; i < 2000; ++i)
            gold.insert(GetReward(ETerraTrigger::FallenSoldier)->Count);
        EXPECT_EQ(*gold.begin(), 900);
        EXPECT_EQ(*gold.rbegin(), 1090);
        // Twenty different amounts from 900 to 1090 fit steps of 10: (1090 - 900) / 10 + 1 = 20.
        // With 2000 rolls it is practically certain that each has come up.
        EXPECT_EQ(gold.size(), 20u);
        EXPECT_EQ(GetReward(ETerraTrigger::Plant), std::nullopt);
    }

    TEST(EnumsExtensionsTest, MembersBelowZeroComeLast)
    {
        EXPECT_EQ(GetEnumMembers<ECurrency>().front(), ECurrency::Gold);
        EXPECT_EQ(GetEnumMembers<ECurrency>().back(), ECurrency::None);
        EXPECT_EQ(GetColor(EElementColor::Gold), "Gold");
    }

    TEST(EnumsExtensionsTest, ThePublicTestSharesItsMachineWithDevelopment)
    {
        // ServerAddress returns a reference to a shared entry, so the value set here has to be put
        // back below. PublicTest answers with the same address and differs in the port, 5056
        // instead of 5055.
        ServerAddress(EServerHosts::Develop) = "dev.test";
        EXPECT_EQ(GetServerConnectionHost(EServerHosts::PublicTest), "dev.test:5056");
        EXPECT_EQ(GetServerConnectionHost(EServerHosts::Develop), "dev.test:5055");
        ServerAddress(EServerHosts::Develop) = "localhost";
        EXPECT_THROW(GetServerConnectionHost(static_cast<EServerHosts>(6)), std::out_of_range);
    }

    TEST(EnumsExtensionsTest, OnlyAMarkedMemberHasADisplayName)
    {
        EXPECT_EQ(GetAttributeDescription(ELamp::Torch), "Pitch torch");
        // Empty both for an unmarked member of an enum that has display names and for an enum that
        // has none, as below.
        EXPECT_EQ(GetAttributeDescription(ELamp::Dark), "");
        EXPECT_EQ(GetAttributeDescription(ECurrency::Gold), "");
    }

    TEST(EnumsExtensionsTest, GettersAreAskedForSeenMembersUntilOneHasNoText)
    {
        const auto& lamps = NamesOf(ELamp{});
        const TextGetter getters[] = {
            {"Name", lamps, [](int64_t lamp) { return std::optional(NameOf(static_cast<ELamp>(lamp))); }},
            {"Hint", lamps, [](int64_t lamp)
             { return lamp == ToNumber(ELamp::Torch) ? std::nullopt : std::optional<std::string>("lit"); }}};
        std::string heard;
        // The getters are asked in turn. "Name" answers for Candle, Torch and then Broken, since
        // members below zero come last. "Hint" answers for Candle and has nothing for Torch, so
        // the walk ends there, Broken is not asked again, and the failure names the getter.
        const auto failure = ForAllEnumsGettersIn(getters, [&](const TextGetter&, int64_t, const std::string& text)
                                                  { heard += text + " "; });
        EXPECT_EQ(heard, "Candle Torch Broken lit ");
        ASSERT_TRUE(failure);
        EXPECT_EQ(failure->Text, "Not info: Hint");
    }
}
