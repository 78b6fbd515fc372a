/*
 * Fires a lasting beam in two separate steps: CheckShoot spends shots and deals damage at the
 * weapon's pace, and LaserSoot redraws the beam on every frame it is called. They share
 * persistentTarget_, which CheckShoot sets and LaserSoot draws to, so no beam appears before a
 * first shot at a target. STStronghold uses the same two steps, but only once its weapon has
 * nearly finished turning.
 */
#include "client/battle/turrets/kinds/StKvoshBeam.h"

#include "base/Records.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/props/EffectParts.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "platform/physics/Collider.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    RECORDS(StKvoshBeam, STStronghold)

    namespace
    {
        constexpr float WanderInterval = 0.5f, WanderSpeed = 2, WanderShareOfHeight = 0.4f;
        constexpr float WidestJitter = 0.3f, SteadierByAccuracy = 0.1f;
        constexpr float DeadZone = 2, FortressTurn = 25;
    }

    void StKvoshBeam::Init(Person& player, Client::WeaponParameters& wp, int fireOutIndex, EHand hand)
    {
        StBase::Init(player, wp, fireOutIndex, hand);
        // Without these parts Draw and ShowBeam do nothing, while damage is still dealt.
        parts_ = wp.GetComponentBelow<KvoshBeamData>(true);
        wander_ = FrameSkiper(WanderInterval);
        DisableLasers();
    }

    void StKvoshBeam::OnLateFrame()
    {
        // The damage in CheckShoot may lead to the removal of this component; the link then turns
        // empty and LaserSoot is not called on a dead object.
        const Link<StKvoshBeam> self(this);
        CheckShoot(true);
        if (self)
            LaserSoot();
    }

    void StKvoshBeam::OnDisable()
    {
        DisableLasers();
    }

    void StKvoshBeam::CheckShoot(bool rotate)
    {
        if (!ShootReadyCheck(rotate))
            return;
        CheckTimeBetweenShoots();
        CountShot();
        if (!MainTarget)
            return;
        // The exchange stores the new target and compares the old one. Shots at A, A, B, B
        // therefore hurt only at the second and the fourth.
        if (std::exchange(persistentTarget_, MainTarget) == MainTarget)
            return CombatLogic2::RealizeAndOutputResults(
                CombatLogic2::InitDamage(*Player, *MainTarget, EAttackType::Ranged, HandType()));
        spot_ = wantedSpot_ = {};
    }

    void StKvoshBeam::LaserSoot()
    {
        const Person* target = persistentTarget_;
        if (!IsInUse() || IsReloading || !Player->IsCanAttack || !target || target->IsDead())
            return DisableLasers();
        if (wander_.Frame())
        {
            // Centre to top is half the height. With 1 between them the height is 2, and the spot
            // wanted is either the middle or 0.8 above it.
            const float height = (target->GetTopPoint().Y - target->GetCenter().Y) * 2;
            wantedSpot_ = Vector3::Up * (Chance::Source().Next(2) == 0 ? height * WanderShareOfHeight : 0);
        }
        spot_ = Vector3::MoveTowards(spot_, wantedSpot_, WanderSpeed * Clock::FrameSeconds());
        // Accuracy narrows the shaking: at 1 the most is 0.2, and from about 3 on it is 0. The max
        // keeps the bound from going negative.
        const auto jitter = [most = std::max(WidestJitter - SteadierByAccuracy * Accuracy(), 0.0f)]
        { return Chance::Source().Between(0, most); };
        const auto start = FireOut().Position();
        Draw(start, target->GetPositionNearPerson(start, target->Size / 2) + spot_ + Vector3{jitter(), 0, jitter()});
        ShowBeam(Player->TargetInView(*target, WeaponParameters->AttackType));
    }

    void StKvoshBeam::Draw(Vector3 start, Vector3 end)
    {
        if (!parts_)
            return;
        for (auto* line : {parts_->Beam->GetComponent<LineRenderer>(), parts_->BeamWhite.Get()})
            if (line)
                line->Points.assign({start, end});
        parts_->BeamStart->GetTransform().SetPositionAndRotation(start, Quaternion::Look(end - start));
        parts_->BeamEnd->GetTransform().SetPositionAndRotation(end, Quaternion::Look(start - end));
    }

    void StKvoshBeam::DisableLasers()
    {
        ShowBeam(false);
    }

    void StKvoshBeam::ShowBeam(bool isShown)
    {
        if (parts_)
            for (Object* part : {parts_->Beam.Get(), parts_->BeamStart.Get(), parts_->BeamEnd.Get()})
                if (part)
                    part->SetActive(isShown);
    }

    void STStronghold::OnLateFrame()
    {
        MainTarget = GetMainTarget();
        if (!MainTarget || Player->GetDistance(*MainTarget) < DeadZone)
            return DisableLasers();
        const float turned = SceneComponentsExt::RotateSmooth(WeaponParameters->GetTransform(),
                                                              MainTarget->GetTransform(), FortressTurn);
        // A turn close to the full step means the weapon is still swinging round, so it holds
        // fire. With frames of 0.02 seconds the step is 0.5 degrees: a turn of 0.5 hides the beam,
        // one of 0.2 lets it fire.
        if (std::abs(turned) >= 0.99f * FortressTurn * Clock::FrameSeconds())
            return DisableLasers();
        const Link<STStronghold> self(this);
        CheckShoot(false);
        if (self)
            LaserSoot();
    }
}
