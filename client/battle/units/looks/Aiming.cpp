/*
 * Turns guns, torsos and muzzles towards targets and lays a figure's hands on its weapon through
 * the animator's reach. Each component works from its own links, and an empty link mostly means
 * that the thing is left as it stands. The three kinds of hands share one subscription and one
 * Grip, and differ in the layer they answer to and the weight they give. PlayerLook has no frame
 * hook of its own: SetTarget starts a swing, and the calls of RotateTorso carry it on.
 */
#include "client/battle/units/looks/Aiming.h"

#include "base/Records.h"
#include "platform/animation/Animator.h"
#include "platform/maths/Maths.h"

namespace Trelvane::Client
{
    RECORDS(GunAim)
    RECORDS(xWeaponIK)
    RECORDS(ArcherHands)
    RECORDS(GunIK)
    RECORDS(PlayerLook)
    RECORDS(PlayerAimController)
    RECORDS(SetFirePos)

    void GunAim::SetTarget(Transform* target)
    {
        target_ = target;
        // OnLateFrame leaves a gun without a target alone, so the last turn would stay if it were
        // not undone here.
        if (!target)
            Angle->SetLocalRotation({});
    }

    void GunAim::OnLateFrame()
    {
        // The point looked at takes the gun's own height, so a higher or lower target doesn't tilt
        // the gun.
        if (target_)
            Angle->LookAt({target_->Position().X, Angle->Position().Y, target_->Position().Z});
    }

    // ---- hands ----

    void xWeaponIK::OnStart()
    {
        // Reach is virtual, so this one subscription also serves ArcherHands and GunIK.
        if (auto* animator = GetComponent<Animator>())
            animator->OnReach.Add(this, [this, animator](int layer) { Reach(*animator, layer); });
    }

    void xWeaponIK::Reach(Animator& animator, int)
    {
        Grip(animator, 1);
    }

    void xWeaponIK::Grip(Animator& animator, float weight) const
    {
        for (const auto& [limb, handle] : {std::pair(ELimb::LeftHand, LeftHandle), {ELimb::RightHand, RightHandle}})
        {
            // A missing handle leaves that hand alone, and the other is still laid on its own.
            if (!handle)
                continue;
            animator.SetReach(limb, handle->GetTransform().Position(), weight);
            animator.SetReachRotation(limb, handle->GetTransform().Rotation(), weight);
        }
    }

    void ArcherHands::Reach(Animator& animator, int layer)
    {
        if (layer == ArmsLayer)
            Grip(animator, Aim);
    }

    void GunIK::OnFrame()
    {
        constexpr float damping = 0.1f;
        // The value glides to 1 or 0 in the animator, and Reach reads it back as the weight, so
        // hands and gaze fade together.
        if (auto* animator = GetComponent<Animator>())
            animator->SetFloat("Aim", Load ? 1 : 0, damping);
    }

    void GunIK::Reach(Animator& animator, int layer)
    {
        constexpr float rise = 0.2f, body = 1, head = 0.5f;
        if (layer != ArmsLayer)
            return;
        const float weight = animator.GetFloat("Aim");
        if (Target)
        {
            const auto point = Target->Position();
            // The gaze is raised by a fifth of the distance: a target 10 away is looked at 2 above
            // its position.
            animator.SetLook(point + Vector3::Up * (rise * Vector3::Distance(point, animator.RootPosition())), weight,
                             body, head);
        }
        Grip(animator, weight);
    }

    // ---- torso ----

    void PlayerLook::SetTarget(Transform* target)
    {
        // Naming the same target again must not restart the swing from the present heading.
        if (target_.Get() == target)
            return;
        target_ = target;
        turned_ = 0;
        startHeading_ = Torso->Angles().Y;
    }

    void PlayerLook::RotateTorso()
    {
        constexpr float swingSeconds = 0.5f;
        if (!target_)
            return;
        // A frame of 0.1 s adds 0.2, so five such frames complete the swing.
        turned_ += Clock::FrameSeconds() / swingSeconds;
        auto angles = Quaternion::Look(target_->Position() - Torso->Position()).Angles();
        // Only the heading is blended; the tilt towards the target is there at once. From heading
        // 0 to a target at 80 with a Popravka of 10, half the swing gives 45.
        angles.Y = LerpAngle(startHeading_, angles.Y + Popravka, turned_);
        Torso->SetAngles(angles);
    }

    void PlayerLook::RotateBody()
    {
        if (!target_)
            return;
        auto angles = Body->Angles();
        // The body takes the heading at once, without a swing, and keeps its own tilt.
        angles.Y = Quaternion::Look(target_->Position() - Body->Position()).Angles().Y;
        Body->SetAngles(angles);
    }

    // ---- points ----

    void PlayerAimController::OnLateFrame()
    {
        if (RealTarget)
            GetTransform().SetPosition(RealTarget->Position() + Vector3::Up * 0.5f);
    }

    void SetFirePos::OnFrame()
    {
        auto& place = GetTransform();
        // A pistol comes first: its place is set against the parent each frame, and Rot is not
        // read even if it is there. Otherwise the heading closes a share of the remaining angle:
        // with a Speed of 5, a frame of 0.02 s closes a tenth of it.
        if (Pistol)
        {
            place.SetLocalPosition({});
            place.SetLocalAngles({0, 90, 0});
        }
        else if (Rot)
            place.SetAngles(
                {0, LerpAngle(place.Angles().Y, Rot->Angles().Y + OffsetY, Clock::FrameSeconds() * Speed), 0});
    }
}
