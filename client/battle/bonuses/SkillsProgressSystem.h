#pragma once

#include "common/equipment/abilities/ECharacteristic.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct UseAbiCommand;
}

namespace Trelvane::Client
{
    // On the hero: whenever his fury or morale climbs to a threshold in battle, some of it trains a characteristic.
    struct SkillsProgressSystem : Component
    {
        int EnergyForUse = 15;
        ECharacteristic TargetLine = ECharacteristic::None;
        int TargetValue = -1; // the threshold; idle below 1

        FIELDS_AFTER(Component, EnergyForUse)

        static ECharacteristic GetRandomTarget();    // one of his classes' that can still grow, or None
        static void Train(const UseAbiCommand& use); // the server tells only what grows by it
        void GenerateRandomTarget();

        void OnEnable() override;
        void OnStart() override { GenerateRandomTarget(); }
        void OnFrame() override;
    };
}
