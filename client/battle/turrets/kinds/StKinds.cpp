/*
 * Picks the component class that fires a given weapon. The weapon's ShotClass decides first; when
 * it names no kind listed here, the choice falls to ShotType and at last to AttackType. Nothing is
 * created here: the answer is a pointer to a class description, or null.
 */
#include "client/battle/turrets/kinds/StKinds.h"

#include "base/Records.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/turrets/kinds/StGuns.h"
#include "client/battle/turrets/kinds/StKvoshBeam.h"
#include "client/battle/turrets/kinds/StRangedTurretLaser.h"
#include "client/battle/turrets/kinds/StRotating.h"
#include "client/battle/turrets/kinds/StStaffs.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"

namespace Trelvane::Client
{
    RECORDS(StMagicMage, DetectorTurret)

    namespace
    {
        template <class T>
        const ComponentClass* Kind()
        {
            return &ComponentClass::Of<T>();
        }

        // The fallback by ShotType. Null comes only from its default branch, for a melee weapon
        // whose ShotType is outside the range of guns.
        const ComponentClass* OfShot(const WeaponParameters& weapon)
        {
            switch (weapon.ShotType)
            {
            case EShot::TurretLaser: return Kind<StRangedTurretLaser>();
            case EShot::MagicMahapela: return Kind<StMagicMahapela>();
            case EShot::MagicLighting: return Kind<StMagicLighting>();
            case EShot::RotatingTurret:
            case EShot::TerraTurret:
            case EShot::TerraTurretWall: return Kind<StRotatingTurret>();
            case EShot::Flag:
            case EShot::MagicHaze: return Kind<StMagicDirect>();
            case EShot::MagicLeveler:
            case EShot::AllyRover: return Kind<StMagicLightingVisible>();
            // One letter apart from MagicLighting above, but a different kind: this one gets
            // StMagicOneShot, the other StMagicLighting.
            case EShot::MagicLightning: return Kind<StMagicOneShot>();
            case EShot::RotatingLaser: return Kind<StRotatingLaser>();
            // Being named here, these three get StBullet whatever their AttackType.
            case EShot::BugShot:
            case EShot::BugOil:
            case EShot::BugPlasma: return Kind<StBullet>();
            default:
                // The range test leans on the order of EShot: a value put between these two ends
                // becomes a gun, and moving either end changes which weapons fire. A melee weapon
                // inside the range still gets StBullet; outside it, any AttackType but Melee gets
                // the same.
                const bool isOfGun =
                    weapon.ShotType >= EShot::RangedCaretaker && weapon.ShotType <= EShot::RangedShotgunDvach;
                return isOfGun || weapon.AttackType != EAttackType::Melee ? Kind<StBullet>() : nullptr;
            }
        }
    }

    // A ShotClass listed here overrides ShotType: Direct together with a ShotType of
    // RotatingTurret gives StMagicDirect, not StRotatingTurret. Callers must be ready for null,
    // which OfShot can return.
    const ComponentClass* StKinds::Of(const WeaponParameters& weapon)
    {
        switch (weapon.ShotClass)
        {
        case EShotClass::Bullet: return Kind<StBullet>();
        case EShotClass::RotatingLaser: return Kind<StRotatingLaser>();
        case EShotClass::RotatingTurret: return Kind<StRotatingTurret>();
        case EShotClass::TurretLaser: return Kind<StRangedTurretLaser>();
        case EShotClass::Direct: return Kind<StMagicDirect>();
        case EShotClass::OneShot: return Kind<StMagicOneShot>();
        case EShotClass::Lighting: return Kind<StMagicLighting>();
        case EShotClass::LightingVisible: return Kind<StMagicLightingVisible>();
        case EShotClass::Mahapela: return Kind<StMagicMahapela>();
        case EShotClass::SpecAnimBullet: return Kind<StSpecAnimBullet>();
        case EShotClass::RotatingMortir: return Kind<StRotatingMortir>();
        case EShotClass::SimpleMortir: return Kind<StMortirShooting>();
        case EShotClass::StKvoshBeam: return Kind<StKvoshBeam>();
        case EShotClass::StAnnihilator: return Kind<StAnnihilator>();
        case EShotClass::DirectPrime: return Kind<StPrime>();
        case EShotClass::StShotgun: return Kind<StShotgun>();
        case EShotClass::MachineGun: return Kind<StMachineGun>();
        case EShotClass::Stronghold: return Kind<STStronghold>();
        case EShotClass::RotatingShotgunTurret: return Kind<StRotatingShotgun>();
        default: return OfShot(weapon);
        }
    }
}
