#pragma once

#include <vector>

#include "base/Ref.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class Collider;
}

namespace Trelvane::Client
{
    struct CalcResult2;
    struct Person;
    struct StBase;

    // What a bullet has touched.
    struct HitEventArgs
    {
        Link<Person> Shoted; // none for a rock or the ground
        Link<Transform> Hited;
        Vector3 TargetCentr;
        bool IsCancel = false; // the kind of shot has dealt with it
    };

    // The bullet of every gun and staff. It flies, lets its weapon settle what it touches, and may go on to further
    // enemies or break into splinters. It feels along each step, so that no speed takes it through anybody. What some
    // kinds of shot do besides is in BulletTargetV2Specials.cpp.
    struct BulletTargetV2 final : Component
    {
        float Radius = 0.12f;
        Vector3 Forward;
        float Velocity = 0;
        float CurrentRange = 0; // that it may still fly
        int RicoshetCount = 0;
        std::vector<Link<Person>> Shoteds; // whom it has touched, and its shooter

        FIELDS_AFTER(Component, Radius)

        void Init(StBase& shotTypeClass, const Transform& fireOut, Person* target); // none: the weapon's main target
        void StartMoveUpdate(Vector3 from, Vector3 to, float attackRange);
        void SetShotTipe(StBase& shotTypeClass);
        void ChangeDirectionTo(Vector3 target);
        void ChangeDirection(Vector3 direction);
        void Impact(const HitEventArgs& e, float force) const;
        void FlyFinish();

        // Where a ray first meets something that is no part of its owner; else its end.
        static Vector3 WhereHitRaycasting(const Transform& owner, Vector3 from, Vector3 to, float maxDistance);

        void OnFrame() override;

    private:
        using OnHitDelegate = void (BulletTargetV2::*)(HitEventArgs&);

        enum class EFlight
        {
            Straight,
            Homing,
            Growing, // it passes through whom it hurts
            Over     // stuck somewhere, or about to be destroyed
        };

        bool IsBarred(Vector3 muzzle, Vector3 aim) const;
        void Advance(Vector3 step);
        void Home(float length);
        void Touch(const Collider& other);
        void TouchInPassing(Person* unit, Vector3 center);
        bool IsNewVictim(Person& unit);
        Ref<CalcResult2> Resolve(Person* unit, Vector3 point);
        bool TryRicochet(CalcResult2* result);
        void GlanceOff(Person& unit, Vector3 center);
        void Land();
        void End();

        void PrepareSpecial();
        void ChooseMembrane();
        void OnDamage(const CalcResult2* result) const;
        void Stick(HitEventArgs& e);
        void Pull(HitEventArgs& e);
        void Poison(HitEventArgs& e);
        void Knock(HitEventArgs& e) { Impact(e, 1); }
        void Freeze(HitEventArgs& e);
        void DrawBlood(HitEventArgs& e);
        void CatchOn(HitEventArgs& e, float seconds);

        Link<StBase> weapon_;
        Link<Person> target_;
        Link<Object> flyObject_;
        EFlight flight_ = EFlight::Straight;
        OnHitDelegate onHit_ = nullptr;
        float accuracy_ = 0;
        bool isClosed_ = false; // it touches nothing more
        bool isSplinter_ = false;
    };
}
