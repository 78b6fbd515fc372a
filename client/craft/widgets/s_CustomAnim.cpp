/*
 * Plays a list of timed steps by comparing the clock with the start of the run in each frame. The
 * played flag of a step keeps it from firing twice, and replay clears these flags before it starts
 * the run again. An endless timeline goes round through a delayed replay.
 */
#include "client/craft/widgets/s_CustomAnim.h"

#include "base/Records.h"
#include "client/ui/ScreenParts.h"
#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    using TimelineStep = s_CustomAnim::CAnimation;

    RECORDS(s_CustomAnim, TimelineStep)

    namespace
    {
        Animator* AnimatorOf(const s_CustomAnim::CAnimation& step)
        {
            return step.aObject ? step.aObject->GetComponent<Animator>() : nullptr;
        }
    }

    void s_CustomAnim::OnStart()
    {
        // Needed when isPlaying is already set by the template, as play has not been called then.
        timeE_ = Clock::Seconds();
    }

    void s_CustomAnim::play()
    {
        timeE_ = Clock::Seconds();
        isPlaying = true;
    }

    void s_CustomAnim::replay()
    {
        for (auto& step : AnimationList)
        {
            if (auto* animator = AnimatorOf(step))
                animator->Reset();
            // Puts the objects back as they were before the run: those that will appear are
            // hidden, those that the animation hides are shown.
            for (const auto& object : step.appearObj)
                Show(object, false);
            for (const auto& object : step.dissapearObj)
                Show(object, true);
            step.isPlayed = false;
        }
        play();
    }

    void s_CustomAnim::OnFrame()
    {
        constexpr float PauseSeconds = 2;
        if (!isPlaying)
            return;
        for (auto& step : AnimationList)
        {
            // The time is tested first, so a step is not marked as played before it is due.
            if (Clock::Seconds() <= timeE_ + step.aTime || std::exchange(step.isPlayed, true))
                continue;
            if (auto* animator = AnimatorOf(step))
                animator->SetInt(step.aName, 1);
            for (const auto& object : step.appearObj)
                Show(object, true);
        }
        // The run stops once the last entry is played, so that entry needs the latest time. An
        // empty list stops at once.
        if (!AnimationList.empty() && !AnimationList.back().isPlayed)
            return;
        isPlaying = false;
        if (isForever)
            PlayAnimNone(PauseSeconds);
    }

    void s_CustomAnim::PlayAnimNone(float timeTo)
    {
        Delay(timeTo, [this] { replay(); });
    }
}
