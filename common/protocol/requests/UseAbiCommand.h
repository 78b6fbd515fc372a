/*
 * Reports an ability's use: the characteristic it belongs to, how hard the enemy was and the
 * hero's CP in percent.
 */
#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "common/equipment/abilities/ECharacteristic.h"

namespace Trelvane::Common
{
    ENUM(EEnemyHard, int, None, Ease, Medium, Hard)

    // The hero has used an ability.
    struct UseAbiCommand
    {
        ECharacteristic TargetLine = ECharacteristic::Power;
        EEnemyHard EnemyHard = EEnemyHard::None;
        int HeroProcCP = 0; // percent
        // Starts at one, so a command left alone stands for one use.
        int Count = 1;

        FIELDS(TargetLine, EnemyHard, HeroProcCP, Count)

        std::string ToString() const;
    };
}
