/*
 * Checks how the hero's skills are trained: reaching a target value of rage counts as one use,
 * here and in a request to the server, and the line to train follows from his classes.
 */
#include "client/battle/bonuses/SkillsProgressSystem.h"

#include "client/battle/Arena.h"
#include "client/core/server/RequestCounts.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/PersonEnergy.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Client
{
    namespace
    {
        class SkillsProgressSystemTest : public Arena
        {
        };
    }

    TEST_F(SkillsProgressSystemTest, WhatRageTrainsInABattleCountsForTheHeroHereAndOnTheServer)
    {
        auto& hero = PutHero({});
        // Training counts only in a battle, so this is set before the system starts.
        PlayerLinks::IsBattle = true;
        auto& training = hero.GetObject().GetOrAddComponent<SkillsProgressSystem>();
        Wait(0.1F);
        // The target is set by hand to 50, and the fury of 60 passes it. The frames that follow
        // must count that once.
        training.TargetValue = 50;
        hero.Person->CombatProfile->Common.FuryEnergy.SetValue(60);
        Wait(0.1F);

        int uses = 0;
        // Which line is trained is left to chance, so the uses of all lines are added up; None is
        // no line.
        for (const auto line : ValuesOf<ECharacteristic>())
            if (line != ECharacteristic::None)
                uses += Model().Character->Characteristics->GetCharacteristic(line).AbiUseCount;
        EXPECT_EQ(uses, 1);
        EXPECT_EQ(RequestCounts::Counts[OperationCode::UseAbi].Sent, 1);
    }

    // A class of the second tier opens that of the third one on its line, whatever its own characteristic is.
    TEST_F(SkillsProgressSystemTest, AClassTrainsTheLineOnWhichItStands)
    {
        auto& hero = *Model().Character;
        hero.Classes = {EHeroClass::Master, EHeroClass::Kaster};
        // Speed is further on, 36 against 18, and still the line of the hero's classes must be
        // taken.
        hero.Characteristics->GetCharacteristic(ECharacteristic::Intellect).Percent = 18;
        hero.Characteristics->GetCharacteristic(ECharacteristic::Speed).Percent = 36;
        EXPECT_EQ(SkillsProgressSystem::GetRandomTarget(), ECharacteristic::Intellect);
    }
}
