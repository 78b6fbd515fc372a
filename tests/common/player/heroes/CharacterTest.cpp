/*
 * Follows a hero through levels, leagues, classes, abilities and kills. Level and league together
 * set what is open to him: the level gives points, the league limits how far he rises and which of
 * his classes work. Rising is done in two steps, as AddLevel grants a point with an offer and
 * TakeLevel spends it.
 */
#include "common/player/heroes/Character.h"

#include <gtest/gtest.h>

#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/equipment/combat/Primaries.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/progress/LeagueData.h"

namespace Trelvane::Common
{
    class CharacterTest : public testing::Test
    {
    protected:
        // The current league is shared by the whole program, and some tests change it, so it is
        // put back for those that follow.
        void TearDown() override { LeagueData::SetLeague(0); }

        // An ability of a class of that tier.
        static EAbility AbilityOf(int tier, EAbilityEnergy energy)
        {
            for (const auto& [id, ability] : PlayerAbilityCollection::Abilities())
                if (ability.Energy == energy && PlayerClassCollection::GetData(ability.Class).Tier == tier)
                    return id;
            return EAbility::None;
        }

        Character hero;
    };

    TEST_F(CharacterTest, PointsFollowFromTheLevel)
    {
        EXPECT_EQ(hero.GetAbilityPoints(), 3);
        // Below 60 there is one point plus one for each twelve levels: 59 / 12 + 1 = 5. From 60 on
        // the extra one is gone, so 60 / 12 is still 5, and 72 / 12 makes 6.
        for (const auto& [level, points] : {std::pair(0, 1), {11, 1}, {12, 2}, {59, 5}, {60, 5}, {71, 5}, {72, 6}})
        {
            hero.Level = level;
            EXPECT_EQ(hero.GetClassPoints(), points) << level;
        }
        // The hero is at 72, but his league ends at 12, and this is the level that counts.
        EXPECT_EQ(hero.GetCurrentLevel(), 12);
    }

    TEST_F(CharacterTest, OneLevelAtATimeUpToTheEndOfTheLeague)
    {
        // The first level costs 500. The other 2500 would pay for more, but one call raises one
        // level, so IsNeedLevelup stays true.
        EXPECT_EQ(hero.AddExperience(3000), 1);
        EXPECT_EQ(hero.Experience, 2500);
        EXPECT_EQ(hero.GetTotalExperience(), 3000);
        EXPECT_TRUE(hero.IsNeedLevelup());

        hero.Level = 12;
        // Nothing rises beyond the end of the league. The experience stops at 150'000, although
        // 2500 plus this amount would not even fit into an int.
        EXPECT_EQ(hero.AddExperience(2'147'483'647), 12);
        EXPECT_EQ(hero.Experience, 150'000);
        hero.Level = 60;
        hero.League = 5;
        EXPECT_EQ(hero.AddExperience(1'000'000), 60);
        EXPECT_EQ(hero.Experience, 1'150'000);
        // League 5 is the last one, so this leaves the hero where he is.
        hero.AddLeague();
        EXPECT_EQ(hero.League, 5);
        EXPECT_EQ(LeagueData::CurrentLeague->Index, 5);
    }

    TEST_F(CharacterTest, ClassesAreTakenWithPointsAndWorkByLeague)
    {
        EXPECT_TRUE(hero.AddClass(EHeroClass::Warrior).Success);
        EXPECT_EQ(hero.AddClass(EHeroClass::Ranger).Debug, "not enought class points");
        // Level 24 gives three points, so the next two refusals are due to the class and not to
        // missing points.
        hero.Level = 24;
        EXPECT_EQ(hero.AddClass(EHeroClass::Warrior).Debug, "this class already added. Warrior");
        EXPECT_EQ(hero.AddClass(EHeroClass::None).Debug, "class not found! Server error");
        EXPECT_TRUE(hero.AddClass(EHeroClass::Ranger).Success);
        // A class can be taken before the league lets it work: Ranger, the second one, wakes in
        // league 1.
        EXPECT_EQ(hero.GetClassStatus(EHeroClass::Ranger), EActiveStatus::NotActive);
        hero.SetLeague(1);
        EXPECT_EQ(hero.GetClassStatus(EHeroClass::Ranger), EActiveStatus::Active);
        EXPECT_EQ(hero.GetClassStatus(EHeroClass::Judge), EActiveStatus::None);

        PlayerClass speed;
        speed.Characteristic = ECharacteristic::Speed;
        speed.Tier = 2;
        const int before = hero.Characteristics->Dexterity.Strenght;
        hero.AddCharacteristic(speed);
        EXPECT_EQ(hero.Characteristics->Dexterity.Strenght, before + 25);
    }

    TEST_F(CharacterTest, AnAbilityIsNeverLostOnItsWay)
    {
        const auto second = AbilityOf(2, EAbilityEnergy::Rage);
        // A reference, so the checks below see each change to the slots.
        auto& group = hero.Abilities.Rage;
        // Slot 1 is closed to an ability of the second tier. With -1 the hero looks for a place
        // himself, and slot 2 is the first that fits.
        EXPECT_FALSE(hero.AddAbility(1, second));
        EXPECT_TRUE(hero.AddAbility(-1, second));
        EXPECT_EQ(group[2], second);
        EXPECT_TRUE(hero.AddAbility(3, second));
        // An ability that is already placed moves, so its old slot is emptied and it never lies in
        // two.
        EXPECT_EQ(group[2], EAbility::None);
        EXPECT_FALSE(hero.AddAbility(6, second));
        // The refused move to slot 6, past the last one, must not have cleared slot 3.
        EXPECT_EQ(group[3], second);

        group.fill(EAbility::Lava);
        // Called on the group with 18 points given directly, so that the lack of a slot is what
        // refuses it.
        EXPECT_FALSE(hero.Abilities.AddAbility(-1, second, 18)); // no slot is free
        EXPECT_FALSE(hero.AddAbility(5, second));                // no points are left
        EXPECT_EQ(hero.Abilities.GetAbilitiesCount(), 6);
        hero.Abilities.Passive[0] = EAbility::Lava;
        EXPECT_TRUE(hero.Abilities.RemoveAbility(EAbility::Lava));
        EXPECT_EQ(group[0], EAbility::None);
        // Seven were held, six here and one passive, and one call removes just the first of them.
        EXPECT_EQ(hero.Abilities.GetAbilitiesCount(), 6);
        EXPECT_THROW(hero.Abilities.GetEnergyAbilyties(3), std::out_of_range);
    }

    TEST_F(CharacterTest, KillsCountForTheHeroAndWhatHeHolds)
    {
        EXPECT_FALSE(hero.OnKill()); // bare hands
        hero.Equipment->LeftWeapon = MakeRef<BaseWeapon>();
        hero.Equipment->LeftWeapon->Name = "SonicSword";
        hero.Equipment->LeftWeapon->KillCount = 2999;
        // This kill brings the weapon to 3000, which is reported by true. The hero's own count
        // includes the one made with bare hands.
        EXPECT_TRUE(hero.OnKill());
        EXPECT_EQ(hero.KillCount, 2);

        struct Case
        {
            int Kills, Deaths;
            float Rate;
        };
        for (const auto& c : {Case{0, 0, 0.9f}, {99, 0, 1.0f}, {2000, 9, 1.091f}, {1'000'000, 0, 1.2f}})
        {
            hero.KillCount = c.Kills;
            hero.DeathCount = c.Deaths;
            EXPECT_NEAR(hero.WinRateCP(), c.Rate, 0.0005f) << c.Kills;
        }
    }

    TEST_F(CharacterTest, ALevelOffersThreePrimariesAndADaoKind)
    {
        hero.Classes = {EHeroClass::Warrior, EHeroClass::Ranger, EHeroClass::Warlok};
        hero.League = 2;
        auto& levelup = hero.Levelup;
        levelup.AddLevel(hero);
        ASSERT_TRUE(levelup.AddPrimaries);
        // A copy, because the second AddLevel is then checked against it: a further level adds a
        // point but must not roll a new offer while one is open.
        const auto offer = *levelup.AddPrimaries;
        ASSERT_FALSE(offer.empty());
        EXPECT_LE(offer.size(), 3u);
        levelup.AddLevel(hero);
        EXPECT_EQ(levelup.LevelPoints, 2);
        EXPECT_EQ(*levelup.AddPrimaries, offer);

        using P = EParamType;
        // The same primary twice is refused, as are the other choices here. One primary from the
        // offer together with one Dao kind is accepted below.
        const std::vector<P> refused[] = {{offer[0], offer[0]}, {P::Destiny, P::Endurance}, {P::Body}, {P::None}};
        for (const auto& add : refused)
            EXPECT_FALSE(levelup.IsCanTakeLevel({add})) << NameOf(add[0]);
        const LevelupTake take{{offer[0], P::Destiny}};
        EXPECT_TRUE(levelup.IsCanTakeLevel(take));
        levelup.TakeLevel(hero, take);
        EXPECT_EQ(levelup.LevelPoints, 1);
        EXPECT_EQ(hero.GetDao(), 1);
        // One point is left, so an offer stays open. Taking nothing spends that point too, and the
        // offer is gone.
        EXPECT_TRUE(levelup.AddPrimaries);
        levelup.TakeLevel(hero, {{}});
        EXPECT_FALSE(levelup.AddPrimaries);
        EXPECT_FALSE(levelup.IsCanTakeLevel({}));
    }

    TEST_F(CharacterTest, ForesightRaisesTheWeakest)
    {
        // The pointers lead into the hero's own values, so Wisdom has to be lowered after this
        // loop or it would be overwritten.
        for (auto* characteristic : hero.Characteristics->GetPrimaryCharacteristics())
            characteristic->LvlStrenght = 40;
        hero.Characteristics->Wisdom.LvlStrenght = 10;
        hero.Levelup.LevelPoints = 1;
        hero.Levelup.TakeLevel(hero, {{EParamType::Foresight}});
        // The five points went to Wisdom, the lowest at 10, without the choice naming it.
        EXPECT_EQ(hero.Characteristics->Wisdom.LvlStrenght, 15);
    }
}
