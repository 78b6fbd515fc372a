#pragma once

#include <string>

#include "base/Fields.h"
#include "common/player/goods/ECollection.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/terra/EMob.h"
#include "common/terra/positions/MapPos.h"

namespace Trelvane::Common
{
    struct Player;
    struct TerraBossType;

    ENUM(EBossKnowing, int, None, Know, War, Peace)
    ENUM(EBossPlan, int, Hello, AddForce, Event, Final)

    // A boss who holds land on a location map and works on one of three targets, step by step.
    struct TerraBoss
    {
        static constexpr int MaxBossTerraCount = 9;

        EMob Id = EMob::No;
        MapPos Terra;
        int Force = 1;
        EBossKnowing Knowing = EBossKnowing::None;
        EMainTargetGroup Target = EMainTargetGroup::None;
        int TargetMain = 0; // 0 to 100, like the other two
        int TargetSave = 0;
        int TargetExplore = 0;
        ECollection Podkup = ECollection::None; // what he takes as a bribe
        bool Changed = false;
        int TimeToAction = 0;    // seconds that one step takes
        int CurTimeToAction = 0; // seconds left of this one

        FIELDS(Id, Terra, Force, Knowing, Target, TargetMain, TargetSave, TargetExplore, Podkup, Changed, TimeToAction,
               CurTimeToAction)

        TerraBoss() = default;
        TerraBoss(EMob id, const MapPos& terra);

        const TerraBossType* Type() const;
        std::string GetIdOwner() const { return NameOf(Id); } // the owner of his cells

        EMainTargetGroup GetTarget() const; // a random one of those that he may work on
        void UpdateTarget() { Target = GetTarget(); }
        int GetProgress(EMainTargetGroup specialisation) const;
        int AddProgress(EMainTargetGroup specialisation, int add);

        void SetTimeToAction();
        int GetTimeToNextEvent() const; // seconds

        void SetPodkupCollection();
        int GetTimeToPodkup() const; // seconds until he can be bribed
        int GetPodkupCost() const;
        void DoPodkup(); // sets him back to the start of his present event

        int GetForce(const Player& player) const;
        EBossPlan GetPlan(int terraForce) const;
        bool IsEqual(const TerraBoss& boss) const { return Terra.IsEqual(boss.Terra); }
        std::string ToString() const;
    };
}
