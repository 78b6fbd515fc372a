#pragma once

#include <optional>

#include "common/equipment/weapons/EWeapon.h"

namespace Trelvane::Client
{
    // A set of blows of a humanoid: the trigger that starts one, and which numbers of "AttackType" suit the occasion.
    struct MeleeMotion
    {
        static constexpr int FirstForMany = 10;

        const char* Trigger;
        int One, OneDynamic;      // the ends of the numbers for one target, standing and lunging
        int Many, ManyDynamic;    // the same for several
        bool IsMakeshift = false; // nobody has drawn blows for these weapons

        // By the weapon that strikes, the last of the unit's weapons if it has two, and its stance. None: it shows no
        // blow.
        static std::optional<MeleeMotion> Of(EBattleAnimation weapon, std::optional<EBattleAnimation> last,
                                             EBattleAnimation stance);
        int Pick(bool manyTargets, bool dynamic) const;
    };
}
