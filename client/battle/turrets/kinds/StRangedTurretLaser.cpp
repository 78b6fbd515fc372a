/*
 * Draws a ray from a muzzle towards the latest shot's aim, up to the first thing in its way, and
 * moves its end to each new aim over about one shot interval. While armed, the turret either shuts
 * the ray down or may fire, and a changed TargetWithShift starts a sweep routine. The routine only
 * writes the two ends into the settings component, whose late frame copies them into both trails
 * and hides these while the ends are equal.
 */
#include "client/battle/turrets/kinds/StRangedTurretLaser.h"

#include "base/Records.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/turrets/projectiles/BulletTargetV2.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/sound/SoundSource.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    RECORDS(SettingsRangedTurretLaser, StRangedTurretLaser)

    void SettingsRangedTurretLaser::OnEnable()
    {
        FireOut = Target = GetTransform().Position();
    }

    void SettingsRangedTurretLaser::OnStart()
    {
        if (!CurAudioSource)
            return;
        AudioCollection::Set3dParametrs(*CurAudioSource, AudioCollection::CombatDistance());
        AudioCollection::SetChannel(*CurAudioSource, EChannel::FX);
    }

    void SettingsRangedTurretLaser::OnLateFrame()
    {
        for (LineRenderer* trail : {MainTrail.Get(), GlowTrail.Get()})
        {
            trail->Points.assign({FireOut, Target});
            trail->SetEnabled(FireOut != Target);
        }
        GlowTrail->Tint.A = Chance::Source().Between(0.2f, 0.4f);
    }

    void SettingsRangedTurretLaser::Mute(bool isMuted)
    {
        if (CurAudioSource)
            CurAudioSource->SetEnabled(!isMuted);
    }

    void SettingsRangedTurretLaser::ResetLaserPosition()
    {
        Mute(true);
        FireOut = Target = GetTransform().Position();
    }

    // ---- the turret ----

    void StRangedTurretLaser::Init(Person& player, Client::WeaponParameters& wp, int fireOutIndex, EHand hand)
    {
        StBase::Init(player, wp, fireOutIndex, hand);
        // With this off, a bullet's IsNewVictim turns down friends of the shooter.
        wp.FriendlyFire = false;
        CurSettings = wp.OnOffEffects.at(static_cast<size_t>(fireOutIndex))->GetComponent<SettingsRangedTurretLaser>();
        if (!extraHitEffect_)
            extraHitEffect_ = Clone(AttackEffect.HitEffect, {.Parent = &GetObject(), .IsInactive = true});
        ShotDown();
    }

    void StRangedTurretLaser::ShotDown()
    {
        // The sweep stops first, since a running one would write the ends again on its next frame
        // and bring the ray back.
        sweep_.Stop();
        CurSettings->ResetLaserPosition();
        if (extraHitEffect_)
            extraHitEffect_->SetActive(false);
    }

    void StRangedTurretLaser::OnFrame()
    {
        const bool fires = ShootReadyCheck(true);
        if (!IsArmed())
            return;
        if (!IsInUse() || IsReloading || !MainTarget)
            return ShotDown();
        if (fires)
        {
            CurSettings->Mute(false);
            CurShot(false, nullptr);
        }
        if (TargetWithShift == prevMainTargetWithShift_)
            return;
        // A sweep under way hands over the ray's current end, so the ray doesn't jump. With none
        // running, both points are the same and the ray appears right at the aim.
        const auto from = sweep_.IsRunning() ? CurSettings->Target : TargetWithShift;
        prevMainTargetWithShift_ = TargetWithShift;
        sweep_.Stop();
        sweep_ = Run(Sweep(from, TargetWithShift, TimeBetweenShots()));
    }

    Routine StRangedTurretLaser::Sweep(Vector3 from, Vector3 to, float seconds)
    {
        // A little longer than until the next shot, whose sweep takes over from it.
        for (float time = 0; time <= seconds * 1.2f && IsArmed(); time += Clock::FrameSeconds())
        {
            // With 0.5 seconds between shots the fraction is 0.5 after 0.25 seconds and 1 after
            // 0.5, and the loop goes on up to 0.6. With 0 seconds it runs once, straight at the
            // end point.
            ShineAt(Vector3::Lerp(from, to, SmoothStep(0, 1, seconds > 0 ? time / seconds : 1)));
            co_await NextFrame{};
        }
    }

    void StRangedTurretLaser::ShineAt(Vector3 point)
    {
        const auto muzzle = FireOut().Position();
        const auto end = BulletTargetV2::WhereHitRaycasting(GetTransform(), muzzle, point, MaxDistance);
        CurSettings->FireOut = muzzle;
        CurSettings->Target = end;
        if (!extraHitEffect_)
            return;
        // A ray that meets nothing ends at MaxDistance, 50 by default, so the hit effect shows
        // only below 49.99. The margin absorbs rounding.
        extraHitEffect_->SetActive(Vector3::Distance(muzzle, end) < MaxDistance - 0.01f);
        extraHitEffect_->GetTransform().SetPosition(end);
    }

    void StRangedTurretLaser::OnDestroy()
    {
        if (extraHitEffect_)
            extraHitEffect_->Destroy();
    }
}
