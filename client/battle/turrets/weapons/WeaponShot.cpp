/*
 * Writes a shot into a weapon and hangs the needed parts on EndOfRazor. AttackType must be set
 * beforehand, since the last branch reads it.
 */
#include "client/battle/turrets/weapons/WeaponShot.h"

#include "client/battle/hits/WeaponParameters.h"

namespace Trelvane::Client
{
    void WeaponShot::Fit(WeaponParameters& weapon) const
    {
        weapon.ShotType = Shot;
        weapon.ShotClass = Class;
        const auto add = [&weapon](const std::string& name)
        {
            return Clone(Templates::Find("Prefabs/Weapon/Parts/" + name),
                         {.Parent = &weapon.EndOfRazor(), .Pose = EPose::Zero});
        };

        // The first match wins, so a membrane gets no glow although it is magic. Beam and membrane
        // are not entered in OnOffEffects, unlike the other parts.
        if (Class == EShotClass::StKvoshBeam || Class == EShotClass::Stronghold)
            add("Beam");
        else if (Shot == EShot::MagicMembrane)
            add("Membrane");
        else if (Class == EShotClass::TurretLaser)
            weapon.OnOffEffects = {add("Laser")};
        else if (Class == EShotClass::LightingVisible)
            weapon.OnOffEffects = {add("Glow"), add("Lightning")};
        else if (weapon.AttackType == EAttackType::Magic)
            weapon.OnOffEffects = {add("Glow")};
    }
}
