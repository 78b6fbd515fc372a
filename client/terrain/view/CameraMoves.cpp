/*
 * Leads the camera while a scene or the player takes it away from the hero. The MoveFixed calls
 * unhook it from CamRoot through Detach and fly it alone, until MoveFixedStop hooks it back and
 * frees zoom and input. MoveTo, LookAside and MoveCam shift the whole rig instead, and SetViewMode
 * brings that back to the hero. A shake tilts the rig and keeps its upright angles until it is
 * calm.
 */
#include "client/terrain/view/CameraSystem.h"

#include "client/core/Dock.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/MainConstants.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float PanSpeed = 4; // metres a second
    }

    // A page that lies over the world meanwhile is his.
    void CameraSystem::BlockInput(bool isBlocked)
    {
        if (Dock::I)
            Dock::I->SetBlockAll(isBlocked && IsActive());
    }

    void CameraSystem::Shake(float force, int frames)
    {
        StopRoutines();
        if (IsActive())
            Run(Shaking(force, std::max(frames, 1)));
    }

    Routine CameraSystem::Shaking(float force, int frames)
    {
        constexpr float calmingSeconds = 2;

        auto& rig = GetTransform();
        if (!unshaken_)
        {
            unshaken_ = rig.Angles();
            // A page that covers the world ends the shake: nobody else would set the rig upright again.
            Dock::DoWhen(
                this, [this] { return !unshaken_ || !IsActive(); },
                [this]
                {
                    if (!unshaken_)
                        return;
                    calming_.Kill();
                    GetTransform().SetRotation(Quaternion::Euler(*unshaken_));
                    unshaken_.reset();
                });
        }
        calming_.Kill();
        // With a force of 3 and 3 frames, fading is 1 and the loop turns by up to 2, then up to 1.
        // Stopping at a third of a step keeps a rounding remainder from adding another turn.
        const float fading = force / static_cast<float>(frames);
        for (force -= fading; force > fading / 3; force -= fading)
        {
            auto& chance = Chance::Source();
            rig.Turn({chance.Between(-force, force), chance.Between(-force, force), chance.Between(-force, force)});
            co_await PhysicsStep{};
        }
        // Only at rest is it forgotten: a shake that comes sooner would take a tilted rig for the upright one.
        calming_ = Tweens::Rotate(rig, *unshaken_, calmingSeconds).OnDone(this, [this] { unshaken_.reset(); });
    }

    // ---- the camera leaves its rig ----

    bool CameraSystem::IsAttached() const
    {
        return Camera->GetObject().Parent() == &CamRoot->GetObject();
    }

    bool CameraSystem::HasArrived() const
    {
        return IsAttached() && !Tweens::IsMoving(*Camera);
    }

    void CameraSystem::Detach()
    {
        BreakOffRise();
        rotateToPlayer_ = false;
        Camera->GetObject().SetParent(GetObject().Parent()); // it still goes off with the world
        SetCameraPerspective();                              // the view from above has no horizon
        // A lean and a zoom both aim at values local to the rig and would pull against the scene's
        // own flight.
        lean_.Kill();
        Tweens::Kill(*Camera);
    }

    void CameraSystem::MoveFixedToImmidiate(const Transform& pos)
    {
        MoveFixedToImmidiate(pos.Position(), pos.Angles());
    }

    void CameraSystem::MoveFixedToImmidiate(Vector3 position, Vector3 rotation)
    {
        Detach();
        Camera->SetPositionAndRotation(position, Quaternion::Euler(rotation));
        IsZoomBlocked = true;
        BlockInput(true);
    }

    void CameraSystem::MoveFixedTo(Vector3 position, float time)
    {
        Detach();
        Tweens::Move(*Camera, position, time);
    }

    void CameraSystem::MoveFixedTo(const Transform& pos, float time, bool noDamage, bool controlBlock)
    {
        MoveFixedTo(pos.Position(), pos.Angles(), time, noDamage, controlBlock);
    }

    void CameraSystem::MoveFixedTo(Vector3 position, Vector3 rotation, float time, bool noDamage, bool controlBlock)
    {
        // This goes first: it calls Detach, which kills the tweens of the camera and would end a
        // rotation begun before it.
        MoveFixedTo(position, time);
        Tweens::Rotate(*Camera, rotation, time);
        IsZoomBlocked = controlBlock;
        BlockInput(controlBlock);
        MainConstants::NoDamage = noDamage;
    }

    void CameraSystem::MoveFixedTo(float dx, float dy, float time)
    {
        MoveFixedTo(GetMovePoint(Camera->Position(), {dx, dy}), time);
    }

    void CameraSystem::MoveFixedStop(float time)
    {
        constexpr float homeHeight = -10;

        MainConstants::NoDamage = false;
        Rotate(DefaultAngle);
        Tweens::Kill(*Camera);
        Camera->GetObject().SetParent(&CamRoot->GetObject());
        // The flight ends at a fixed distance; ClampZoom then glides on to currentCamHeight_, the
        // player's own. The tactical view gets its flat projection back only there, as Detach had
        // switched to perspective.
        Tweens::MoveLocal(*Camera, {0, 0, homeHeight}, time)
            .OnDone(this,
                    [this]
                    {
                        ClampZoom();
                        if (viewMode_ == ECameraMode::TacticMode)
                            SetCameraOrthographic();
                    });
        Tweens::RotateLocal(*Camera, {}, time);
        IsZoomBlocked = false;
        BlockInput(false);
    }

    // The land may go in the middle of a scene. Nobody else would give back what it has taken.
    void CameraSystem::OnDestroy()
    {
        if (IsZoomBlocked)
            MainConstants::NoDamage = false;
    }

    // ---- the rig leaves the hero ----

    void CameraSystem::MoveTo(Vector3 position, float time)
    {
        rotateToPlayer_ = false;
        // In this mode OnLateFrame no longer sets the rig on the hero, which would undo the tween
        // each frame.
        viewMode_ = ECameraMode::None;
        Tweens::Kill(GetTransform());
        Tweens::Move(GetTransform(), position, time);
    }

    void CameraSystem::MoveTo(float dx, float dy, float time)
    {
        const auto from = GetTransform().Position();
        auto to = GetMovePoint(from, {dx, dy});
        // The camera looks down, so its forward way also leads into the ground. At a pitch of 45
        // degrees a dy of 10 gives about 7 metres across the land, and the height is kept.
        to.Y = from.Y;
        MoveTo(to, time);
    }

    void CameraSystem::LookAside(Vector3 place)
    {
        constexpr float seconds = 0.5F;

        // Only the TacticMode branch of OnLateFrame heeds this; SetViewMode clears it, even for
        // the same mode.
        BlockTacticalFollowPlayer = true;
        Tweens::Kill(GetTransform());
        Tweens::Move(GetTransform(), place, seconds);
    }

    void CameraSystem::MoveCam(Vector2 direction)
    {
        BlockTacticalFollowPlayer = true;
        const auto way = Camera->DirectionToWorld({direction.X, direction.Y, 0});
        GetTransform().Move(Vector3{way.X, 0, way.Z} * (Clock::FrameSeconds() * PanSpeed));
    }

    void CameraSystem::MoveCam(int direction)
    {
        static constexpr std::array<Vector2, 4> ways{{{-1, 0}, {1, 0}, {0, 1}, {0, -1}}};

        // A negative number turns into a huge index, so -1 and 4 alike fail the test and give no
        // movement.
        const auto index = static_cast<size_t>(direction);
        MoveCam(index < ways.size() ? ways[index] : Vector2{});
    }

    void CameraSystem::ShowHeroWithPrinter(float time)
    {
        constexpr float height = -5;

        // This must come first: it clears ViewFromUp and, on a second call, puts back the yaw from
        // before the page, so that the player's own yaw is remembered and not the page's 0.
        SetViewMode(ECameraMode::ExtraMode);
        yawBeforePrinter_ = wantedYaw_;
        Zoom(height, time);
        ViewFromUp = true;
        TurnTo(0, time);
    }

    Vector3 CameraSystem::GetMovePoint(Vector3 pos, Vector2 move)
    {
        // When IsTurned is set, X runs along the camera's up instead of its right; Y runs forward
        // in both cases.
        const auto way = UIPlayController::IsTurned ? Vector3{0, move.X, move.Y} : Vector3{move.X, 0, move.Y};
        return MainCamera ? pos + MainCamera->GetTransform().DirectionToWorld(way) : pos;
    }
}
