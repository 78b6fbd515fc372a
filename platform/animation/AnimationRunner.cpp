/*
 * Calls the registered components once per frame, from the frame loop's animation step. Removal
 * only clears an entry and the next step closes the gap, so components may join or leave during
 * the walk.
 */
#include "platform/animation/AnimationRunner.h"

#include "platform/files/EngineLog.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    void AnimationRunner::OnWake()
    {
        FrameLoop::At(EFrameStep::Animation).Add(this, &AnimationRunner::Step);
    }

    AnimationRunner& AnimationRunner::Current()
    {
        return FrameLoop::Hub().GetObject().GetOrAddComponent<AnimationRunner>();
    }

    void AnimationRunner::Add(Component& animated)
    {
        // The cast throws for a component that is not IAnimated, before anything is entered.
        entries_.push_back({&animated, &dynamic_cast<IAnimated&>(animated)});
    }

    void AnimationRunner::Remove(const Component& animated)
    {
        for (auto& entry : entries_)
            if (entry.Who == &animated)
                entry.Who = nullptr; // the list may be in use; it closes with the next step
    }

    void AnimationRunner::Step()
    {
        std::erase_if(entries_, [](const Entry& entry) { return !entry.Who; });
        const size_t count = entries_.size(); // who joins meanwhile moves from the next frame on
        for (size_t i = 0; i < count; ++i)
        {
            // A copy, because an Animate that adds a component may move the list's storage.
            const auto entry = entries_[i];
            if (!entry.Who)
                continue;
            try
            {
                entry.Animated->Animate(Clock::FrameSeconds());
            }
            catch (...)
            {
                // Asked again, since the call may have destroyed the component.
                EngineLog::Exception(entry.Who ? entry.Who->ToText() : "an animation");
            }
        }
    }
}
