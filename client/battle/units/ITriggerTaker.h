#pragma once

namespace Trelvane::Platform
{
    class Animator;
    class NavAgent;
    class Transform;
}

namespace Trelvane::Client
{
    // Whoever walks up to a trigger or a pick-up of a terra and takes it.
    class ITriggerTaker
    {
    public:
        virtual Transform& GetTakerTransform() const = 0;
        virtual Animator* GetAnimator() const = 0;
        virtual NavAgent* GetAgent() const = 0;
        virtual void BlockMove(bool block) = 0;

    protected:
        ~ITriggerTaker() = default;
    };
}
