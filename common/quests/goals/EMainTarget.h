#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The three ways to win a location map.
    ENUM(EMainTargetGroup, int, None, Main, Save, Explore)

    // The deeds that lead there.
    ENUM(EMainTarget, int, None, TCaptureTerra = 10, TBossHunt, MainCaptureTerraSilver, MainLoseTerraSilver, MainNabeg,
         MainReverse, TAdd4Builds = 20, TBuildTemplate, SaveCaptureTerraSilver, SaveLoseTerraSilver, SaveUpgrade,
         SaveCovcheg, TAdd2Loyalists = 30, TCitizensNeeds, ExploreCaptureTerraSilver, ExploreLoseTerraSilver,
         ExploreKillCastleBoss, ExploreFindCastleBoss, ExploreStone, ExploreTresure)

    // What the first to reach a target of the race gets; Main, Save and Explore mark a target as taken.
    ENUM(EAchiverBonus, int, None, Second, Officer, PersonQuest, FinishMain = 10, FinishSave, FinishExplore, Main, Save,
         Explore)

    // What a new level or league brings.
    ENUM(ELevelBonus, int, Boss, Points, Terra, Building, Ally, Element, Ability, Class, Craft, Skill, Round,
         QuestPerson, Attack)
}
