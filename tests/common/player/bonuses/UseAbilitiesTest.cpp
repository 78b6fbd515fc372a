/*
 * Checks the reloading of a single ability, the bar that shows abilities to suit buildings and
 * hero, and the buildings revealed by the tutorial. Readiness is worked out from Times::Now and
 * the time of last use. The tests have no fixture, so the one that changes global state restores
 * it itself.
 */
#include "common/player/bonuses/UseAbilities.h"

#include <gtest/gtest.h>

#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/DeveloperSwitches.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/terra/buildings/PlayerBuildings.h"

namespace Trelvane::Common
{
    TEST(UseAbilitiesTest, AnAbilityReloads)
    {
        Times::Now = 1000;
        UseAbility ability(EUseAbility::Capsule, 60);
        EXPECT_TRUE(ability.CanSpell());
        ability.LastUseTime = 1000;
        // The last second counts as reloaded: used at 1000 with 60 to wait, the ability is refused
        // at 1059 and ready at 1060. Progress is the share of the wait gone by, for instance 0.5
        // at 1030.
        for (const auto& [now, can] : {std::pair(1030, false), {1059, false}, {1060, true}})
        {
            Times::Now = now;
            EXPECT_EQ(ability.CanSpell(), can) << now;
            EXPECT_NEAR(ability.Progress(), static_cast<float>(now - 1000) / 60, 0.0001f);
        }
        // The fraction of the wait is dropped, so two seconds are enough for 2.9.
        ability.RestoreTimeSeconds = 2.9f;
        ability.LastUseTime = Times::Now - 2;
        EXPECT_TRUE(ability.CanSpell());
        ability.SetSecondsToActivate(5);
        EXPECT_FALSE(ability.CanSpell());
        // This call ends the five-second wait just set, without the clock moving.
        ability.ActiveUseAbility();
        EXPECT_TRUE(ability.CanSpell());
        // With no wait at all Progress is full, not the result of a division by zero.
        EXPECT_EQ(UseAbility(EUseAbility::NoAllies, 0).Progress(), 1);

        ability.SetSecondsToActivate(5);
        MainConstants::IsDollarFree = true; // for a developer nothing needs to reload
        EXPECT_TRUE(ability.CanSpell());
        // The switch is global, and left on it would make abilities ready in later tests too.
        MainConstants::IsDollarFree = false;
        Times::Now = 0;
    }

    TEST(UseAbilitiesTest, TheBarFollowsBuildingsAndHero)
    {
        const auto all = UseAbilities::All();
        ASSERT_EQ(all.size(), 20u);
        EXPECT_EQ(all[1].Type, EUseAbility::Jump);
        EXPECT_EQ(all[12].Type, EUseAbility::None);

        auto bar = UseAbilities::Create();
        EXPECT_FALSE(bar.GetAbility(EUseAbility::Jump));
        bar.AddAbility(EUseAbility::Bombs, 5);
        Character hero;
        // With no buildings Bombs is hidden but stays on the bar, and its reload time is set to
        // 43'200 seconds, twelve hours, in place of the 5 it was added with.
        bar.ShowHideAbilities(PlayerBuildings(), hero);
        EXPECT_FALSE(bar.GetAbility(EUseAbility::Bombs)->Show);
        EXPECT_EQ(bar.GetAbility(EUseAbility::Bombs)->RestoreTimeSeconds, 43'200);
        EXPECT_FALSE(bar.GetAbility(EUseAbility::Swords)->Show);
        hero.Equipment->RightWeaponAlt = MakeRef<BaseWeapon>();
        // The flags are worked out when this is called, so it is called again once the hero has a
        // second right-hand weapon.
        bar.ShowHideAbilities(PlayerBuildings(), hero);
        EXPECT_TRUE(bar.GetAbility(EUseAbility::Swords)->Show);
    }

    TEST(TutorialOptoinsExtTest, BuildingsAppearWithTheStory)
    {
        struct Case
        {
            int Step;
            EBuilding Building;
            bool IsShown;
        };
        // Being shown is not a matter of one threshold: DTurret is visible at step 0 and hidden at
        // 1, and TacticPlant is visible at 299 and hidden at 310. Landing appears at exactly 1000.
        // The numbers are cast to the enum, so a step without a name can be tried as well.
        for (const auto& c : {Case{0, EBuilding::DTurret, true},
                              {1, EBuilding::DTurret, false},
                              {299, EBuilding::TacticPlant, true},
                              {310, EBuilding::TacticPlant, false},
                              {310, EBuilding::TacticHarvester, false},
                              {320, EBuilding::TacticHarvester, true},
                              {320, EBuilding::TacticRadar, true},
                              {999, EBuilding::Landing, false},
                              {1000, EBuilding::Landing, true}})
            EXPECT_EQ(TutorialOptoinsExt::IsShow(ETutorialStep(c.Step), c.Building), c.IsShown) << c.Step;
        EXPECT_FALSE(TutorialOptoinsExt::IsShowPlayerBarCitizens(ETutorialStep::T09HarvesterBegin2));
        EXPECT_TRUE(TutorialOptoinsExt::IsShowDrons(ETutorialStep::T01Start));
        EXPECT_FALSE(TutorialOptoinsExt::IsShowInnerButton(ETutorialStep::T17, EInnerButton::Stats));
    }
}
