#pragma once

#include "client/battle/turrets/StBase.h"

namespace Trelvane::Client
{
    // Weapons that fire a bullet whenever they are ready.

    // After the frame's animation, so that the bullet leaves where the muzzle is seen.
    struct StBullet : StBase
    {
        FIELDS_AFTER(StBase)

        void OnLateFrame() override;
    };

    struct StRangedShooter : StBase
    {
        FIELDS_AFTER(StBase)

        void OnFrame() override;
    };

    struct StRangedMage : StRangedShooter
    {
        FIELDS_AFTER(StRangedShooter)
    };

    struct StRangedRocketMan : StRangedShooter
    {
        FIELDS_AFTER(StRangedShooter)
    };

    // Hits harder with every hit on the same target.
    struct StAnnihilator : StBullet
    {
        FIELDS_AFTER(StBullet)

        Ref<CalcResult2> Damage(Person* shoted, BulletTargetV2& bullet, Vector3 attackPoint, float damagecoef) override;

    private:
        Link<Person> persistentTarget_;
        float bonusDamage_ = 0;
    };

    // Loses half its force over its range.
    struct StShotgun : StBullet
    {
        FIELDS_AFTER(StBullet)

        Ref<CalcResult2> Damage(Person* shoted, BulletTargetV2& bullet, Vector3 attackPoint, float damagecoef) override;
    };

    // Each shot is a salvo of three, in time with its unit's animation.
    struct StSpecAnimBullet : StBase
    {
        FIELDS_AFTER(StBase)

        void ReloadingWeapon() override;
        void OnLateFrame() override;

    private:
        Routine Salvo();
    };

    // Lobs shells at the nearest enemy, seen or not.
    struct StMortirShooting : StBase
    {
        FIELDS_AFTER(StBase)

        void OnFrame() override;
    };
}
