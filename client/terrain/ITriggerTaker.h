#pragma once

namespace Trelvane::Platform
{
    class Animator;
    class NavAgent;
}

namespace Trelvane::Client
{
    // Who can take a trigger: the hero and the citizens. It is always a component, whose transform is the taker's
    // place.
    class ITriggerTaker
    {
    public:
        virtual Animator* GetAnimator() = 0;
        virtual NavAgent* GetAgent() = 0;
        virtual void BlockMove(bool block) = 0;

    protected:
        ~ITriggerTaker() = default;
    };
}
