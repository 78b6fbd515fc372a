#pragma once

#include "platform/maths/Vector2.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    struct Hit;
}

namespace Trelvane::Client
{
    struct ClickPoint;
    struct LifeIndicator;
    struct Person;

    // The marker of the player's taps on the map. A tap selects a unit, or sends the hero to an enemy or a place.
    struct RTSTarget : Component
    {
        static constexpr float JumpDistance = 5;

        static inline Link<RTSTarget> I;
        static inline bool IsControlBlocked = false;
        static inline Link<Person> SelectedTarget; // the last unit that was tapped

        float SurfaceOffset = 0.1f;
        Required<ClickPoint> ClickAnimation;
        Link<Transform> TargetRing;
        Link<LifeIndicator> TargetAllyLife, TargetEnemyLife;
        bool IgnoreCurrentClick = false; // the present press is somebody else's

        FIELDS_AFTER(Component, SurfaceOffset, ClickAnimation, TargetRing)

        static Person* SelectedEnemy();
        void MoveTarget(Vector2 screen);
        void ClickRaycast(Vector2 screen);
        void OnPersonClick(Person& target);
        bool DoubleClick();
        bool TryJump(Person& player, const Hit& hit);
        void ResetTarget();

        void OnWake() override;
        void OnFrame() override;

    private:
        void OnEnemyClick(Person& target);
        void OnGroundClick(const Hit& hit);

        Link<Person> selectedEnemy_;
        bool firstClick_ = false; // a tap waits for its second
        float firstClickTime_ = 0;
        Vector3 viewPlace_, viewSpeed_; // of the camera, as it was last looked at
        float viewTime_ = 0;
    };
}
