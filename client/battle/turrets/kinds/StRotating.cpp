/*
 * Turns guns on mounts towards a target and lets them fire once they have turned far enough. The
 * OnFrame methods pick a target, hand it to one of the two rotate methods and shoot only if that
 * returns true, which also requires a ready shot. Both return false for a null target, so the shot
 * that follows may dereference it. The hitscan guns roll and deal their damage at once, while a
 * routine goes on drawing stray hits around the target.
 */
#include "client/battle/turrets/kinds/StRotating.h"

#include "base/Records.h"
#include "client/battle/hero/Detector.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/SceneComponentsExt.h"

namespace Trelvane::Client
{
    RECORDS(StRotating, StRotatingTurret, StMachineGun, StRotatingLaser, StRotatingMortir, StRotatingShotgun)

    namespace
    {
        constexpr float TiltLimit = 160, NoLimit = 360; // degrees
        constexpr float SlowTurn = 20;                  // degrees a second
        constexpr float HitSpread = 0.2f;
        constexpr int BurstHits = 5;
        constexpr float BurstInterval = 0.1f, BurstSpreadAMetre = 0.125f, LeastBurstSpread = 0.5f;
    }

    bool StRotating::RotateToTarget(const Person* target)
    {
        if (!target || !IsArmed())
            return false;
        auto& mount = WeaponParameters->GetTransform();
        // What tilts is a ranged weapon's VerticalRotator if it has one, else the weapon object,
        // else the mount itself.
        auto* verticalRotate =
            WeaponParameters->WeaponObject ? &WeaponParameters->WeaponObject->GetTransform() : &mount;
        if (const auto* ranged = dynamic_cast<RangedWeaponParameters*>(WeaponParameters.Get());
            ranged && ranged->VerticalRotator)
            verticalRotate = ranged->VerticalRotator;

        const auto& profile = *Player->CombatProfile;
        const float angle = profile.Attack.AttackAngle.GetValue();
        const float speed = std::max(profile.Common.RotationSpeed.GetValue(), 1.0f);
        // The answer of RotateSmooth is negated: while it is true the gun holds its fire, and
        // ShootReadyCheck isn't even asked. An attack angle of 0 or less counts as 360, no limit.
        return !SceneComponentsExt::RotateSmooth(mount, *verticalRotate, target->GetTransform(), speed, TiltLimit,
                                                 angle > 0 ? angle : NoLimit) &&
               ShootReadyCheck(false);
    }

    // It faces its target when less than a whole step was left: one that walks is never faced exactly.
    bool StRotating::RotateToTargetOnePart(const Person* target)
    {
        if (!target || !IsArmed())
            return false;
        const float turned =
            SceneComponentsExt::RotateSmooth(WeaponParameters->GetTransform(), target->GetTransform(), SlowTurn);
        // At 0.05 seconds a frame a whole step is 1 degree: a turn of 0.5 counts as facing, a full
        // one doesn't. The 0.99 keeps a full step from passing by rounding.
        return std::abs(turned) < 0.99f * SlowTurn * Clock::FrameSeconds() && ShootReadyCheck(false);
    }

    void StRotatingTurret::OnFrame()
    {
        if (auto* target = GetMainTarget(); RotateToTarget(target))
            Hitscan(*target);
    }

    void StRotatingTurret::Hitscan(Person& target)
    {
        // Counted before accuracy is rolled, so a miss costs a shot too.
        CountShot();
        AttackEffect.ShowExt(FireOut());
        const auto point = target.Position();
        // The burst scatters wider with distance: 10 metres give a radius of 10 * 0.125 + 0.5 =
        // 1.75. It stays where the target stood at the shot.
        Run(Burst(point, Player->GetDistance(point) * BurstSpreadAMetre + LeastBurstSpread));
        // At accuracy 0.7 a draw of 0.7 or more misses, about three in ten.
        if (Accuracy() <= Chance::Source().Between(0, 1))
            return;
        AttackEffect.ShowHit(target.GetCenter() + Chance::InBall(HitSpread));
        CombatLogic2::RangeDamage(*Player, HandType(), point, WeaponParameters->AttackType,
                                  GetHand().RangeDamageRadius.GetValue(), &target, 1);
    }

    Routine StRotatingTurret::Burst(Vector3 point, float radius)
    {
        for (int i = 0; i < BurstHits; ++i)
        {
            co_await Seconds{BurstInterval};
            const auto off = Chance::InCircle(radius);
            if (auto* spark = AttackEffect.ShowHit(point + Vector3{off.X, 0, off.Y}))
                spark->GetTransform().SetScale(0.4f); // smaller than one that hits
        }
    }

    void StMachineGun::OnFrame()
    {
        if (auto* target = GetMainTarget(); RotateToTargetOnePart(target))
            Hitscan(*target);
    }

    void StRotatingLaser::OnFrame()
    {
        if (auto* target = GetMainTarget(); RotateToTarget(target))
            CurShot(false, target);
    }

    void StRotatingMortir::OnFrame()
    {
        if (auto* target = IsInUse() ? Detector::FindTargetDirect(*Player) : nullptr; RotateToTargetOnePart(target))
            MortirShot(*target);
    }

    void StRotatingShotgun::OnFrame()
    {
        if (!IsArmed())
            return;
        if (!Player->IsCanAttack)
        {
            // While its unit can't attack, the gun snaps back to its rest pose instead of turning
            // there.
            WeaponParameters->GetTransform().SetLocalRotation({});
            if (WeaponParameters->WeaponObject)
                WeaponParameters->WeaponObject->GetTransform().SetLocalRotation({});
        }
        else if (auto* target = GetTargetInView(); RotateToTarget(target))
            CurShot(false, target);
    }
}
