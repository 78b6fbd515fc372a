#pragma once

#include "client/battle/units/IFractionist.h"
#include "common/timers/FrameSkiper.h"
#include "platform/objects/Component.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/physics/SpringJoint.h"

namespace Trelvane::Client
{
    struct Person;

    // A small drone on a spring that circles the hero and shoots stars at his enemies.
    struct DronKing : Component, IFractionist
    {
        static inline Link<DronKing> I;

        Required<RigidBody> Body;
        Required<SpringJoint> Joint;
        Required<Collider> Hull;
        Required<Transform> Rotator; // its gun
        Required<Transform> FierOut;
        float Offset = 1;               // how far above the hero's middle it hangs
        float RoatateAroundeSelf = 500; // degrees a second, of the gun
        float Speed = 10;               // degrees a second around him
        float FindeEnemyRsadius = 5;
        float TeleportDist = 30;
        int NoScreenTime = 15; // seconds out of sight after which it jumps back

        FIELDS_AFTER(Component, Body, Joint, Hull, Rotator, FierOut, Offset, RoatateAroundeSelf, Speed,
                     FindeEnemyRsadius, TeleportDist, NoScreenTime)

        EFraction GetEFraction() const override;
        void SetFraction(EFraction) override; // it is the hero's, and nobody else's

        void OnWake() override { I = this; }
        void OnStart() override;
        void OnFrame() override;
        void OnPhysicsStep() override;
        void OnDestroy() override;

    private:
        void TurnGun();
        void Shot();
        void Teleport();

        Link<Person> owner_, enemy_;
        Link<RigidBody> ancor_;
        FrameSkiper second_;
        int noScreenTimer_ = 0;

        bool stopRotate_ = false; // it is too far behind to circle
    };
}
