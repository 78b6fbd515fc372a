/*
 * Moves a battle unit about and picks the points that others aim at, walk to or hang effects on.
 * Walking, galloping, crawling and stun share state_, moveTime_ and IsCanAttack, so a change in
 * one must be checked against the others. A gallop lasts while moveTime_ stays above GalopTime:
 * StartGalop lifts it there, standing still resets it, and the next SetMovement then ends the
 * gallop. Leaps, side steps and pushes are tweens on the transform, and Jump and Teleport switch
 * Agent off while they move the unit.
 */
#include <fmt/format.h>

#include "client/base/grid/GlobalGridController.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/hits/animation/AnimationUseItemsExt.h"
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/Dock.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/TerrainDataDescription.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/NavAgent.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    namespace
    {
        const AnimatorName SpeedName("Speed");

        constexpr float Standing = 0.01f;                   // metres a second
        constexpr float TurnShown = 0.5f, TurnSlow = 0.06f; // a turn on the spot looks like walking
        constexpr double LongIdleChance = 0.3;
        constexpr int LastPriority = 100;
        constexpr float SameSlope = 0.01f;
        constexpr float CrawlSwitchSeconds = 0.5f;
        constexpr float LightJumpCost = 5, JumpCost = 10, StepCost = 5; // of vitality
        constexpr float JetPackSeconds = 1.4f;
        constexpr float TeleportSeconds = 3;
        constexpr float ImpactSeconds = 0.5f, UsualWeight = 256, WeightPower = 0.33f;
        constexpr float StunMarkLift = 0.3f;
        constexpr float NearMesh = 8;
        constexpr Vector3 HalfDefaultPersonHeight{0, 0.5f, 0};

        bool IsOnCapturedTerra(Vector3 point)
        {
            const auto* terra = ServerComponentsExt::GetTerra(point);
            return terra && terra->Data && terra->Data->ITC;
        }
    }

    // ---- walking ----

    void Person::SetMovement(float rot)
    {
        // Leaving here during a stun keeps the agent at the speed of 0 that Stun gave it.
        if (IsDead() || IsStun() || !CombatProfile)
            return;
        const auto& common = CombatProfile->Common;
        float speed = common.Movement.GetValue();
        // StopGalop does nothing unless the unit is galloping, so it may be called on every pass.
        // Crawling takes neither branch and gets no faster speed.
        if (moveTime_ <= GalopTime)
            StopGalop();
        else if (state_ != EPersonState::Crawl)
        {
            state_ = EPersonState::Galop;
            speed *= GalopSpeedCoefficient;
        }
        if (!Agent)
            return;
        // A higher Charge gives a lower number: 30.9 is cut to 30 and leaves 70.
        Agent->Priority = LastPriority - ToIntTruncated(common.Charge.GetValue());
        Agent->Speed = std::max(speed, 0.0f);
        float shown = Agent->Velocity().Length();
        if (IsNotMoveAnimate)
        {
            // Here the animator is left alone, but standing must still reset moveTime_, or the
            // gallop would go on at rest.
            if (shown < Standing)
                moveTime_ = 0;
            return;
        }
        // Units without a humanoid animation show a turn as a walk: at a speed of 0.05 and a rot
        // of -2, the animator gets 2.
        if (!CombatHumanoidAnim && std::abs(rot) > TurnShown && shown <= TurnSlow)
            shown = std::abs(rot);
        if (CurAnimator)
            CurAnimator->SetFloat(SpeedName, shown);
        if (!CombatHumanoidAnim)
            return;
        CombatHumanoidAnim->Move(shown);
        if (shown >= Standing)
            return;
        moveTime_ = 0;
        // The chance is drawn only when longIdle_ fires, not on every standing frame.
        if (longIdle_.Frame() && Chance::Source().NextDouble() < LongIdleChance)
            CombatHumanoidAnim->AnLongIdle();
    }

    // In force: only a double tap or a flight begins a gallop.
    void Person::AutoGalop(float speed)
    {
        if (speed <= 1)
            return;
        const float slope = GetTransform().Forward().Y;
        // Time builds up only while the steepness of the facing holds. From 0.10 to 0.105 it goes
        // on, from 0.10 to 0.12 it starts again at 0; a unit already galloping is exempt.
        const bool isSteady = state_ == EPersonState::Galop || std::abs(slope - moveDirection_) < SameSlope;
        moveTime_ = isSteady ? moveTime_ + Clock::FrameSeconds() : 0;
        moveDirection_ = slope;
    }

    void Person::StartGalop()
    {
        if (state_ == EPersonState::Crawl || IsDead() || IsStun())
            return;
        state_ = EPersonState::Galop;
        // Twice the limit keeps the next SetMovement from ending the gallop at once.
        moveTime_ = 2 * GalopTime;
        TargetsList->Clear();
        if (CombatHumanoidAnim)
            CombatHumanoidAnim->StartGalop();
        if (IsNotMoveAnimate)
            InTransportGalop(true);
    }

    void Person::StopGalop()
    {
        if (state_ != EPersonState::Galop)
            return;
        state_ = EPersonState::Wait;
        moveTime_ = 0;
        CombatAnim->Animation("Transport", false);
        if (CombatHumanoidAnim)
            CombatHumanoidAnim->SetIdle();
        // The second flag remembers how the gallop began. If IsNotMoveAnimate was switched off in
        // the meantime, the weapons would otherwise stay hidden.
        if (IsNotMoveAnimate || isTransportGalop_)
            InTransportGalop(false);
    }

    void Person::InTransportGalop(bool on)
    {
        CombatAnim->Animation("Transport", on);
        for (const WeaponParameters* weapon : CurWeaponParams)
            if (weapon)
                weapon->GetObject().SetActive(!on);
        // HumanoidAnimation reads this flag, so that it doesn't bring the weapons back during the
        // gallop.
        isTransportGalop_ = on;
    }

    // ---- broken legs ----

    void Person::HumanoidAnimation(EAttackType attackType)
    {
        using enum EMoveTypeAnimation;
        const auto& common = CombatProfile->Common;
        const int brokenLegs = common.LeftLeg.IsDamaged + common.RightLeg.IsDamaged;
        // A galloping unit is above GalopTime, so it never counts as aiming.
        const bool isAiming = attackType != EAttackType::None && moveTime_ < GalopTime;
        // One broken leg gives Hromanie. Two give Crawl, except on terra whose ITC is set, where
        // the unit still only gets Hromanie.
        const auto type = brokenLegs == 0                                    ? (isAiming ? Target : Normal)
                          : brokenLegs == 1 || IsOnCapturedTerra(Position()) ? Hromanie
                                                                             : Crawl;

        // Testing state_ starts the crawl once instead of on each call. During a stun it waits, so
        // that Stun's state is not overwritten.
        if (type == Crawl && state_ != EPersonState::Crawl && !IsStun())
        {
            CurAnimator->Fade("CrawlDown", CrawlSwitchSeconds / 2);
            state_ = EPersonState::Crawl;
            CombatHumanoidAnim->SetBattleType(EBattleAnimation::Crawl);
            SwitchCrawling(true);
        }
        else if (type != Crawl && CombatHumanoidAnim->GetMoveTypeBattle() == Crawl)
        {
            CurAnimator->Fade("CrawlUp", CrawlSwitchSeconds / 2);
            // Only a state that is still Crawl is reset, which leaves a stun in force.
            if (state_ == EPersonState::Crawl)
                state_ = EPersonState::Wait;
            SwitchCrawling(false);
            CombatHumanoidAnim->ChangeWeaponAnimation();
        }
        // This must follow the branches above, since they compare the new type with the one stored
        // before.
        CombatHumanoidAnim->SetMoveTypeBattle(type);
        if (type == Crawl)
            ShowWeapons(false);
        else if (!TerraTriggerController::IsTaking && !isTransportGalop_)
            ShowWeapons(true);
    }

    void Person::SwitchCrawling(bool on)
    {
        // Attacking and turning change only after the delay, which is twice as long as the fade
        // begun by the caller.
        Dock::SetDelay(this, CrawlSwitchSeconds,
                       [this, on]
                       {
                           CombatAnim->Animation("Crawling", on);
                           IsRotateToTarget = IsCanAttack = !on;
                       });
    }

    // ---- leaps, pushes and stops ----

    void Person::Jump(Vector3 to)
    {
        if (state_ == EPersonState::Crawl)
            return;
        AudioCollection::PlayBattleSound(GetObject(), AudioCollection::GameJetJump);
        // The tween moves the transform directly, so the agent is off until it ends and can't pull
        // against it. A unit that died in the air does not get it back.
        if (Agent)
            Agent->SetEnabled(false);
        Tweens::Jump(GetTransform(), to, 1, 1, JumpTime)
            .OnDone(this,
                    [this]
                    {
                        if (Agent && !IsDead())
                            Agent->SetEnabled(true);
                        ResetMaterial();
                    });
        if (CombatHumanoidAnim)
            CombatHumanoidAnim->AnJump(GetSide(to));

        // A unit without armour pays the full 10, like one in any armour that is not Light.
        const float cost = CurArmor && CurArmor->ArmorType == EArmorType::Light ? LightJumpCost : JumpCost;
        if (const auto& dodge = CombatProfile->Common.Dodge; dodge.IsChance())
            DamageVitality(0 - std::trunc(std::max((1 - dodge.Coef) * cost, 0.0f)), HitIconInfoE::Endurance);
        else
            DamageVitality(-cost);
        // The landing callback above takes this material off again.
        if (Materials::I)
            SetMaterial(Materials::I->BuildWall);
        ShowJetPack();
    }

    void Person::ShowJetPack()
    {
        if (CurAnimator)
            AnimationUseItemsExt::ShowEffectInPart(*CurAnimator, EVisualEffect::JetPack, ArmorParts4Add::Spine,
                                                   JetPackSeconds);
    }

    void Person::Streif(Vector3 to)
    {
        if (CombatHumanoidAnim)
            CombatHumanoidAnim->AnStreif(GetSide(to));
        // Unlike Jump, this leaves the agent on, and its cost is fixed, with no chance to dodge
        // it.
        Tweens::Jump(GetTransform(), to, 0, 1, JumpTime);
        DamageVitality(-StepCost);
    }

    EHitSideAnimation Person::GetSide(Vector3 to) const
    {
        return CombatLogic2::GetHitSide(to, Position(), GetTransform().Forward());
    }

    void Person::Teleport(Vector3 position)
    {
        if (Agent)
            Agent->SetEnabled(false);
        // The first effect needs the old position, so it has to come before the move.
        PrefabExt::ShowEffect(EVisualEffect::SacredGround, Position(), TeleportSeconds);
        GetTransform().SetPosition(position);
        if (Agent)
            Agent->SetEnabled(true);
        PrefabExt::ShowEffect(EVisualEffect::SacredGround, position, TeleportSeconds);
    }

    void Person::Stun(float seconds)
    {
        // A stun is never shortened. One of 4 seconds begun at 20 ends at 24; at 21, a call for 2
        // is ignored, and a call for 5 moves the end to 26.
        if (IsDead() || (stunEnd_.IsRunning() && stunnedUntil_ >= Times::TimeFromStartup + seconds))
            return;
        state_ = EPersonState::Stun;
        IsCanAttack = false;
        if (Agent)
            Agent->Speed = 0; // SetMovement gives it back
        if (CurAnimator)
            CurAnimator->SetFloat(SpeedName, 0);
        CombatAnim->Animation("Stunned", true);
        // Only the height comes from the top point; X and Z are the centre's, so the mark hangs
        // over the middle of the body.
        const Vector3 overHead{GetCenter().X, GetTopPoint().Y + StunMarkLift, GetCenter().Z};
        PrefabExt::ShowEffect(EVisualEffect::Stun, *this, overHead, {}, seconds);

        stunnedUntil_ = Times::TimeFromStartup + seconds;
        // Without this, the earlier timer would free the unit before the longer stun is over.
        stunEnd_.Stop();
        stunEnd_ = FrameLoop::Hub().Delay(seconds, Lifetime(this).Guard(
                                                       [this]
                                                       {
                                                           // A state set by something else during the stun is
                                                           // kept. From Wait, HumanoidAnimation can send a unit
                                                           // with two broken legs back to crawling.
                                                           if (IsStun())
                                                               state_ = EPersonState::Wait;
                                                           IsCanAttack = true;
                                                           CombatAnim->Animation("Stunned", false);
                                                       }));
    }

    void Person::BlockMove(bool block)
    {
        // Lifting the block does not revive the agent of a dead unit.
        if (Agent)
            Agent->SetEnabled(!block && !IsDead());
        IsCanAttack = !block;
        ShowWeapons(!block);
    }

    void Person::DoImpact(Vector3 direction, float force)
    {
        if (CurPersonRace == EPersonRace::Turret)
            return;
        const float weight = CombatProfile->Common.TotalWeight.GetValue();
        // Heavier units fly less far: 256 gives 1, and 2048 gives about 0.5, so a force of 2 moves
        // it about 1. A weight of 0 or less counts as 1 and avoids the division.
        const float lightness = weight > 0 ? std::pow(UsualWeight / weight, WeightPower) : 1;
        auto end = Position() + direction * (force * lightness);
        if (const auto mesh = IsMainPlayer && Agent && Agent->IsOnMesh() ? Navigation::Mesh() : nullptr)
            end = mesh->Slide(Position(), end); // beyond the edge he would hang until his next order
        Tweens::Move(GetTransform(), end, ImpactSeconds);
    }

    // ---- places ----

    Vector3 Person::GetCenter() const
    {
        // The fallback of half a metre above the position keeps callers going, but it is logged,
        // unlike the one in GetTopPoint.
        if (const auto* body = GetCollider())
            return body->Box().Center;
        Log::Error(fmt::format("GetCenter: {0} {1}", GetObject().Name, "has no collider"));
        return Position() + HalfDefaultPersonHeight;
    }

    Vector3 Person::GetTopPoint() const
    {
        const auto* body = GetCollider();
        return body ? body->Box().Greatest() : Position() + HalfDefaultPersonHeight * 2;
    }

    Transform& Person::GetChest() const
    {
        // Without a TorsoPoint the unit's own transform serves, so callers always get a valid
        // reference.
        const auto* point = GetObject().FindBelow("TorsoPoint");
        return point ? point->GetTransform() : GetTransform();
    }

    Vector3 Person::GetFireoutPos() const
    {
        // Only a turret answers with its muzzle; other units fire from their centre.
        // GetRandomFierout has no such limit and picks among the muzzles of any unit.
        if (const auto* weapon = GetWeapon(EHand::Right); weapon && CurPersonRace == EPersonRace::Turret)
            if (weapon->FireOutCount() > 0)
                return weapon->EndOfRazor().GetTransform().Position();
        return GetCenter();
    }

    Vector3 Person::GetRandomFierout() const
    {
        if (const auto* weapon = GetWeapon(EHand::Right); weapon && weapon->FireOutCount() > 0)
            if (const Object* muzzle = Chance::Source().Pick(weapon->FireOuts))
                return muzzle->GetTransform().Position();
        return GetCenter();
    }

    Vector3 Person::GetPositionNearPerson(Vector3 from, float size) const
    {
        const auto center = GetCenter();
        return center + (from - center).Unit() * size;
    }

    Vector3 Person::GetPositionNearEnemy(Vector3 enemy) const
    {
        return GetPositionNearEnemy(enemy, CombatProfile->Attack.AttackDistance.GetValue());
    }

    Vector3 Person::GetPositionNearEnemy(Vector3 enemy, float distance) const
    {
        // The point lies on the line from the enemy back to this unit: with the enemy at X 10, the
        // unit at 0 and a distance of 3, it is 7. The grid then fits it to the navigation mesh.
        return GlobalGridController::GetNavMeshHit(enemy + (Position() - enemy).Unit() * distance, NearMesh);
    }

    bool Person::IsUnderTerra(Vector3 point)
    {
        constexpr float lowGround = -2, searched = 20;
        // The cheap height test spares most points the terrain search. At a height of -5, ground
        // at -3.5 counts as above the point, but ground at -4.5 is within the margin of 1.
        return point.Y < lowGround && SceneComponentsExt::GetPositionOnTerra(point, searched).Y > point.Y + 1;
    }

    bool Person::IsUnderTerra() const
    {
        return IsUnderTerra(Position());
    }

    bool Person::IsInPodval() const
    {
        return GlobalGridController::IsInPodval(Position());
    }

    bool Person::IsInPodval(float radius) const
    {
        return GlobalGridController::IsInPodval(Position(), radius);
    }
}
