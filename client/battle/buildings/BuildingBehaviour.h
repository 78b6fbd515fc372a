#pragma once

#include "platform/animation/Animator.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct BuildingFrontController;
    struct Person;

    // Beside a building's view: what a building of one kind does besides standing there. It begins once the building
    // has landed, so the ghost of one that is being placed does nothing.
    struct BuildingBehaviour : Component
    {
        FIELDS_AFTER(Component)

        virtual void BuildingOnClick() {}

        void OnFrame() final;

    protected:
        virtual void OnLanded() {}
        virtual void Step() {} // every frame from then on
        virtual void EverySecond() {}

        bool HasLanded() const { return build_; }
        Person& Unit() const;
        Vector3 Position() const;
        void SetFlag(AnimatorName flag, bool isSet) const; // of its animator, if it has one
        void CallHero(Vector3 point) const;                // as a tap on the ground would
        static void LetWalk(Person* person, bool mayWalk);

        Link<BuildingFrontController> build_;
        Link<Animator> animator_;

    private:
        float searchTime_ = 0;
    };
}
