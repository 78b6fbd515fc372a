/*
 * Moves the hero's drone and fires for it. OnStart ties it by a spring to an anchor under the
 * hero; each physics step then turns it around him, and each frame turns its gun. Once a second
 * OnFrame looks for an enemy, shoots, and decides whether the drone may circle or must jump back.
 * Without a hero at the start, the physics steps and the checks do nothing.
 */
#include "client/battle/allies/DronKing.h"

#include "base/Records.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/turrets/projectiles/StaffStars.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/RigidbodyExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Blast.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "platform/objects/Clone.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(DronKing)

    EFraction DronKing::GetEFraction() const
    {
        return PlayerLinks::Fraction;
    }

    void DronKing::SetFraction(EFraction)
    {
        throw std::logic_error("the hero's drone can't change sides");
    }

    void DronKing::OnStart()
    {
        second_ = FrameSkiper(1);
        owner_ = PlayerLinks::PlayerPerson;
        if (!owner_)
            return;
        ancor_ = Clone(PrefabExt::GetPrefab<RigidBody>(EEnviroment::DronAncor),
                       {.Parent = &owner_->GetObject(), .Position = owner_->GetCenter(), .Rotation = Quaternion{}});
        Joint->Body = ancor_;
        Joint->OtherAnchor = {0, Offset, 0};
        Joint->SetEnabled(true);
        owner_->OnDie.Add(this,
                          [this](Person&, Person*)
                          {
                              Blast::Show(EVisualEffect::DronExpl, GetTransform().Position(), 1);
                              DestroyObject();
                          });
    }

    void DronKing::OnDestroy()
    {
        // The anchor is a child of the hero and not of the drone, so it would stay behind on him
        // if it were not destroyed here.
        if (ancor_)
            ancor_->DestroyObject();
    }

    void DronKing::OnPhysicsStep()
    {
        if (stopRotate_ || !owner_)
            return;
        // Speed has two uses, as a cap on the velocity and as the degrees turned in a second, so a
        // change to it affects both. At 10, a velocity of length 25 keeps its direction and is cut
        // to 10.
        if (const auto velocity = Body->Velocity(); velocity.Length() > Speed)
            Body->SetVelocity(velocity.Unit() * Speed);
        RigidbodyExt::rotateRigidBodyAroundPointBy(*Body, owner_->Position(), Vector3::Up, Speed * Clock::PhysicsStep,
                                                   !enemy_);
    }

    void DronKing::TurnGun()
    {
        constexpr Vector3 atRest{0, -70, 0};

        if (enemy_)
            SceneComponentsExt::RotateSmooth(*Rotator, enemy_->GetTransform(), RoatateAroundeSelf);
        else
            Rotator->SetLocalAngles(atRest);
    }

    void DronKing::OnFrame()
    {
        constexpr float leash = 10;

        if (!stopRotate_)
            TurnGun();
        if (!second_.Frame() || !owner_)
            return;
        const auto here = GetTransform().Position();
        // It has had a second to turn to the one whom it found last.
        const Link<Person> aimedAt =
            std::exchange(enemy_, PersonList::I().GetEnemyInRange(here, GetEFraction(), FindeEnemyRsadius));
        // An enemy found for the first time is only aimed at; a shot needs one at the last check
        // and one now, and goes to the new one even if they differ.
        if (enemy_ && aimedAt)
            Shot();

        const float distance = owner_->GetDistance(here);
        stopRotate_ = distance > leash;
        Hull->SetEnabled(!stopRotate_);
        // Counts checks in a row out of sight, one a second. With NoScreenTime at 15 the sixteenth
        // makes it jump.
        noScreenTimer_ = CameraSystem::IsInScreen(here, 0) ? 0 : noScreenTimer_ + 1;
        if (distance >= TeleportDist || noScreenTimer_ > NoScreenTime)
            Teleport();
    }

    void DronKing::Shot()
    {
        Clone(EffectsDb::I->BulletStar,
              {.Parent = EffectsDb::Bullets(), .Position = FierOut->Position(), .Rotation = Quaternion{}})
            ->Init(*enemy_, *owner_, EStarsDirect::Forward, 0);
    }

    void DronKing::Teleport()
    {
        // Without the reset, a drone still out of sight would jump again at the next check. Its
        // velocity goes too, or it would fly on from the new place.
        noScreenTimer_ = 0;
        Body->SetVelocity({});
        Body->MoveTo(owner_->GetCenter() + Vector3{1, Offset, 0});
    }
}
