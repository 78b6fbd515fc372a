#pragma once

#include "client/battle/brains/EMoveType.h"
#include "client/battle/units/EPersonState.h"
#include "common/protocol/EFraction.h"
#include "common/terra/EMob.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct SpawPointController;

    // Sends one mob after the other from here.
    struct MobSpawnController : Component
    {
        EMob Mob = EMob::BugWarrior;
        int Force = 0;
        EFraction Fraction = EFraction::Enemy;
        EMoveType MoveType = EMoveType::ToPoint;
        Link<Transform> Target; // whom they follow, or where they go
        bool NotHide = true;
        EShowHealth ShowHealth = EShowHealth::Auto;
        int Delay = 10; // seconds before the first and between two
        int SpawnWaves = 5;

        Link<SpawPointController> SpawPoint; // that of the terra below, else of any

        FIELDS_AFTER(Component, Mob, Force, Fraction, MoveType, Target, NotHide, ShowHealth, Delay, SpawnWaves)

        void OnStart() override { Run(Spawn()); }

    private:
        Routine Spawn();
    };
}
