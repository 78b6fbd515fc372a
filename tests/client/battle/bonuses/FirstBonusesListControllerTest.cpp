/*
 * Checks what the bonuses chosen at the start do to the hero, his allies, his buildings and his
 * attackers. Choose writes the bonuses into the player and creates the controller, which then
 * works by itself over the next frames or answers game events. The tests compare numbers from
 * before and after, and a bonus listed twice must count twice.
 */
#include "client/battle/bonuses/FirstBonusesListController.h"

#include "client/battle/Arena.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/PersonList.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/equipment/combat/PersonEnergy.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/terra/buildings/Building.h"

namespace Trelvane::Client
{
    namespace
    {
        class FirstBonusesListControllerTest : public Arena
        {
        protected:
            // The list is written first, so that the controller finds it from its first frame on.
            void Choose(std::vector<EStartMapBonus> bonuses)
            {
                Model().Player->Achivements.FirstBonuses = std::move(bonuses);
                Bonuses = &Object::Create("Bonuses").AddComponent<FirstBonusesListController>();
            }

            Link<FirstBonusesListController> Bonuses;
        };
    }

    TEST_F(FirstBonusesListControllerTest, WhatTheHeroChoseTwiceIsTwiceAsStrongInHisBattles)
    {
        // The expected number is the one before times Factor, plus Add.
        struct Case
        {
            EStartMapBonus Bonus;
            float Factor, Add;
            std::function<float(CombatProfile&)> Number;
        };
        // All of these are chosen twice: 1.2 is 1 plus twice 0.1, and 2 is twice 1.
        const Case cases[]{
            {EStartMapBonus::IncreasedDamage, 1.2F, 0, [](auto& p) { return p.RightHand.MeleeDamage.GetValue(); }},
            {EStartMapBonus::SpecMelee, 1, 2, [](auto& p) { return p.Attack.MeleeAttack.GetValue(); }},
            {EStartMapBonus::SpecMagic, 1, 2, [](auto& p) { return p.Attack.MagicAttack.GetValue(); }},
            {EStartMapBonus::SpecRanged, 1, 2, [](auto& p) { return p.Attack.RangeAttack.GetValue(); }},
            {EStartMapBonus::IncreasedHealth, 1.2F, 0, [](auto& p) { return p.Common.TotalDurability.GetValue(); }},
        };
        for (const auto& [bonus, factor, add, number] : cases)
        {
            SCOPED_TRACE(NameOf(bonus));
            auto& hero = *PutHero({}, EWeapon::Gladiator).Person;
            auto& profile = *hero.CombatProfile;
            // Round numbers to start from; ranged attack and durability stay as the hero has them.
            // Damage of 10 must become 12, and a melee attack of 10 must become 12 as well.
            profile.RightHand.MeleeDamage.V = profile.Attack.MeleeAttack.V = profile.Attack.MagicAttack.V = 10;
            const float before = number(profile);
            // From 0 a factor would show nothing, and the tolerance of one hundredth would be 0
            // too.
            ASSERT_GT(before, 0);
            Choose({bonus, bonus});
            Wait(3);
            EXPECT_NEAR(number(profile), before * factor + add, 0.01F * before);
            // Controller and hero both go, or the next case would start with this one's bonus.
            Bonuses->GetObject().DestroyNow();
            hero.GetObject().DestroyNow();
        }
    }

    TEST_F(FirstBonusesListControllerTest, MoreHealthOutlastsTheFirstHit)
    {
        auto& hero = *PutHero({}).Person;
        const float chest = hero.GetFullHealth();
        Choose({EStartMapBonus::IncreasedHealth});
        Wait(3);
        EXPECT_NEAR(hero.GetFullHealth(), 1.1F * chest, 0.01F);
        // The chest gets exactly the full health from before the bonus. Of 1.1 times that, it is 1
        // / 1.1, about 0.91, so the added part is really lost and not filled up again.
        hero.SetHealth(EArmorPart::Chest, chest);
        EXPECT_NEAR(hero.GetHealthCoef(), 1 / 1.1F, 0.01F);
        Bonuses->GetObject().DestroyNow();
        // The bonus outlives its controller for a while, but must have run out after 35 seconds.
        Wait(35);
        EXPECT_NEAR(hero.GetFullHealth(), chest, 0.01F);
    }

    TEST_F(FirstBonusesListControllerTest, ABattleBeginsWithFuryAndMorale)
    {
        auto& hero = *PutHero({}).Person;
        Choose({EStartMapBonus::SongOfRage, EStartMapBonus::SongOfRage, EStartMapBonus::FightingSpirit});
        // Fury and morale are compared as differences, since the hero may already have some of
        // both.
        const auto levels = [&] { return std::pair(hero.Fury->Energy.GetValue(), hero.Morale->Energy.GetValue()); };
        const auto [fury, morale] = levels();
        GameEvents::OnBattleStart();
        // Two songs give 10 each; the one FightingSpirit gives 5.
        EXPECT_FLOAT_EQ(levels().first, fury + 20);
        EXPECT_FLOAT_EQ(levels().second, morale + 5);
    }

    TEST_F(FirstBonusesListControllerTest, HardyMercenariesMendInTheFight)
    {
        PutHero({});
        auto& ally = PutMob(EMob::AllyDroidX1, EFraction::Player, {2, 0, 0});
        auto& troops = Object::Create("Troops").AddComponent<AllyControlSystem>();
        // The ally was put down by hand, so it is entered into the troops and these into
        // PlayerLinks, before the controller is made.
        troops.Allies = {ally.Mob()};
        PlayerLinks::PlayerAllies = &troops;
        Choose({EStartMapBonus::HardyMercinaries});
        Wait(3);
        ally.SetHealthCoef(0.2F);
        // One step of mending, called directly: health goes from 0.2 to 0.22.
        ally.MobRegen();
        EXPECT_FLOAT_EQ(ally.GetHealthCoef(), 0.22F);
    }

    TEST_F(FirstBonusesListControllerTest, TheBaseIsStrongerAndItsAttackersAreWeaker)
    {
        using enum EStartMapBonus;
        Choose({EffectiveDeffense, StrongFences, ImprovedAnnihilator, LongPlayedCapsule, LongPlayedCapsule});
        // Sends a plain profile through the event as if the building were being set up, and
        // returns its ranged damage and its durability. Both start at 100, so 120 reads as a fifth
        // more. They are rounded because the floats need not come out even.
        const auto strengthOf = [](EBuilding kind)
        {
            const auto building = MakeRef<Building>();
            building->Id = kind;
            const auto profile = Plain();
            profile->RightHand.RangeDamage.V = 100;
            GameEvents::OnBuildingChangeProfile(building, profile);
            return std::pair(ToIntHalfAway(profile->RightHand.RangeDamage.V),
                             ToIntHalfAway(profile->Common.TotalDurability.V));
        };
        // An inactive controller must still answer the event.
        Bonuses->SetActive(false); // he looks into a window meanwhile
        EXPECT_EQ(strengthOf(EBuilding::SHowitzer), std::pair(120, 100));
        EXPECT_EQ(strengthOf(EBuilding::DMetalWall), std::pair(100, 120));
        EXPECT_EQ(strengthOf(EBuilding::LandingAegis), std::pair(100, 120));
        Bonuses->SetActive(true);

        for (const bool isReverse : {false, true})
        {
            auto& place = Object::Create("Spawn point");
            // Inactive before the point is added, so that the point only tells where the mob comes
            // from and does not spawn any itself.
            place.SetActive(false);
            auto& point = place.AddComponent<SpawPointController>();
            if (isReverse)
                point.ReverseAttack = &place.AddComponent<ReverseAttackActive>();
            auto& mob = PutMob(EMob::EnemyShellder, EFraction::Enemy, {5, 0, 0});
            mob.Mob()->SpawnPoint = &point;
            // PutMob has already run a frame while the mob had no spawn point, so its joining is
            // announced again now that it has one. Only a mob of a reverse attack loses a quarter
            // of its health.
            PersonList::I().OnAddPerson(mob);
            EXPECT_FLOAT_EQ(mob.GetHealthCoef(), isReverse ? 0.75F : 1);
        }
    }
}
