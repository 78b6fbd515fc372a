#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class Animator;
}

namespace Trelvane::Client
{
    // What turns a gun, a torso or hands towards something. None of it changes a fight.

    // Turns a gun about the vertical.
    struct GunAim : Component
    {
        Required<Transform> Angle;

        FIELDS_AFTER(Component, Angle)

        void SetTarget(Transform* target); // none: straight ahead
        void OnLateFrame() override;

    private:
        Link<Transform> target_;
    };

    // Lays the hands of the figure on this object on two handles.
    struct xWeaponIK : Component
    {
        Link<Object> LeftHandle, RightHandle;

        FIELDS_AFTER(Component, LeftHandle, RightHandle)

        void OnStart() override;

    protected:
        static constexpr int ArmsLayer = 1;

        virtual void Reach(Animator& animator, int layer);
        void Grip(Animator& animator, float weight) const;
    };

    struct ArcherHands : xWeaponIK
    {
        float Aim = 1; // how firmly

        FIELDS_AFTER(xWeaponIK, Aim)

    protected:
        void Reach(Animator& animator, int layer) override;
    };

    // Takes up the gun and looks along it while it is loaded, and lets go gently.
    struct GunIK : xWeaponIK
    {
        Link<Transform> Target;
        bool Load = false;

        FIELDS_AFTER(xWeaponIK, Target, Load)

        void OnFrame() override;

    protected:
        void Reach(Animator& animator, int layer) override;
    };

    // Swings a torso round to a new target in half a second, and then keeps it there. Its owner calls it every frame.
    struct PlayerLook : Component
    {
        Required<Transform> Torso, Body;
        float Popravka = 0; // added to the torso's heading

        FIELDS_AFTER(Component, Torso, Body, Popravka)

        void SetTarget(Transform* target);
        void RotateTorso();
        void RotateBody();

    private:
        Link<Transform> target_;
        float turned_ = 1; // the share of the swing
        float startHeading_ = 0;
    };

    // Stays at the chest of a target.
    struct PlayerAimController : Component
    {
        Link<Transform> RealTarget;

        FIELDS_AFTER(Component, RealTarget)

        void OnLateFrame() override;
    };

    // Keeps a muzzle level and lets it follow a heading; a pistol's sits fast in the hand.
    struct SetFirePos : Component
    {
        Link<Transform> Rot;
        float Speed = 0, OffsetY = 0;
        bool Pistol = false;

        FIELDS_AFTER(Component, Rot, Speed, OffsetY, Pistol)

        void OnFrame() override;
    };
}
