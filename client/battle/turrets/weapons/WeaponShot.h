#pragma once

#include <optional>

#include "client/battle/turrets/EShot.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/EBuilding.h"

namespace Trelvane::Client
{
    struct WeaponParameters;

    // How somebody or something shoots, where no template says so.
    struct WeaponShot
    {
        EShot Shot = EShot::None;
        EShotClass Class = EShotClass::None;

        static std::optional<WeaponShot> Of(EWeapon weapon);
        static std::optional<WeaponShot> Of(EMob mob);
        static std::optional<WeaponShot> Of(EBuilding building);

        // Gives it to a weapon with one muzzle, together with the beams and lights that it needs.
        void Fit(WeaponParameters& weapon) const;
    };
}
