/*
 * Drives several kinds of weapon from their frame calls: each asks ShootReadyCheck first, and only
 * then fires a bullet, a salvo or a mortar shell. Two kinds change only Damage, working out their
 * own factor in place of the one passed in and leaving the rest to StBase.
 */
#include "client/battle/turrets/kinds/StGuns.h"

#include "base/Records.h"
#include "client/battle/hero/Detector.h"
#include "client/battle/hits/animation/CombatAnimation.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/turrets/projectiles/BulletTargetV2.h"
#include "client/battle/units/Person.h"

namespace Trelvane::Client
{
    RECORDS(StBullet, StRangedShooter, StRangedMage, StRangedRocketMan, StAnnihilator, StShotgun, StSpecAnimBullet,
            StMortirShooting)

    namespace
    {
        constexpr float BonusAHit = 0.5f;
        constexpr int SalvoShots = 3;
        constexpr float SalvoWindUp = 0.3f, SalvoInterval = 0.5f;
    }

    void StBullet::OnLateFrame()
    {
        if (ShootReadyCheck(true))
            CurShot(true, nullptr);
    }

    void StRangedShooter::OnFrame()
    {
        if (ShootReadyCheck(true))
            CurShot(true, nullptr);
    }

    Ref<CalcResult2> StAnnihilator::Damage(Person* shoted, BulletTargetV2& bullet, Vector3 attackPoint, float)
    {
        // Set before the check for a unit, so a bullet that struck nobody counts as landed too.
        BulletHit = true;
        if (!shoted)
            return nullptr;
        // With a damage of 10, hits in a row on one main target get factors of 1, 1.05 and 1.1; a
        // change of target starts again at 1.
        bonusDamage_ = persistentTarget_ && persistentTarget_ == MainTarget ? bonusDamage_ + BonusAHit : 0;
        persistentTarget_ = MainTarget;
        const float damage = GetHand().RangeDamage.GetValue();
        return StBase::Damage(shoted, bullet, attackPoint, damage > 0 ? bonusDamage_ / damage + 1 : 1);
    }

    Ref<CalcResult2> StShotgun::Damage(Person* shoted, BulletTargetV2& bullet, Vector3 attackPoint, float)
    {
        // The factor stays between 0.5 and 1: a CurrentRange of 10 out of 20 gives 0.75.
        const float shareLeft = AttackRange() > 0 ? Clamp01(bullet.CurrentRange / AttackRange()) : 0;
        return StBase::Damage(shoted, bullet, attackPoint, (1 + shareLeft) / 2);
    }

    void StSpecAnimBullet::OnLateFrame()
    {
        if (!ShootReadyCheck(false))
            return;
        CountShot();
        Run(Salvo());
    }

    Routine StSpecAnimBullet::Salvo()
    {
        Player->CombatAnim->AnAttackRange();
        co_await Seconds{SalvoWindUp};
        for (int i = 0; i < SalvoShots; ++i)
        {
            // Bullets leave about 0.8, 1.3 and 1.8 seconds after the animation starts. The unit
            // may be gone after any wait, so IsArmed must come before Player is used.
            co_await Seconds{SalvoInterval};
            if (!IsArmed() || Player->IsDead())
                co_return;
            Launch(EffectsDb::Bullets(), nullptr);
        }
    }

    void StSpecAnimBullet::ReloadingWeapon()
    {
        Player->CombatAnim->AnReload();
    }

    void StMortirShooting::OnFrame()
    {
        // The search comes last: it is the dearest, and wanted only at the moment of a shot.
        if (ShootReadyCheck(false))
            if (auto* target = Detector::FindTargetDirect(*Player))
                MortirShot(*target);
    }
}
