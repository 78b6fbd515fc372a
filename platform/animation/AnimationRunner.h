#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    // Something that moves by itself in the animation's step of every frame.
    class IAnimated
    {
    public:
        virtual void Animate(float seconds) = 0;

    protected:
        ~IAnimated() = default;
    };

    // Calls everything that is animated, in the order in which it was switched on. A part of the frame loop's hub.
    class AnimationRunner final : public Component
    {
    public:
        static AnimationRunner& Current();

        void Add(Component& animated); // one that is IAnimated
        void Remove(const Component& animated);

        void OnWake() override;

    private:
        struct Entry
        {
            Link<Component> Who;
            IAnimated* Animated;
        };

        void Step();

        std::vector<Entry> entries_;
    };
}
