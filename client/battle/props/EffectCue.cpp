/*
 * Asks a listener on the animator's object for an effect whenever the clip passes one of the set
 * shares.
 */
#include "client/battle/props/EffectCue.h"

#include <cmath>

#include "base/Records.h"
#include "client/battle/props/IEffectFromAnimation.h"
#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    RECORDS(EffectCue)

    void EffectCue::OnUpdate(Animator& animator, const StateMoment& moment)
    {
        constexpr float least = 0.1f;

        const float before = std::exchange(share_, moment.Share);
        // Later rounds count too: for 0.25, a share going from 1.2 to 1.3 lifts the floor from 0
        // to 1.
        const auto isPassed = [&](float at) { return std::floor(before - at) < std::floor(moment.Share - at); };
        if (std::ranges::none_of(At, isPassed) || (!While.empty() && animator.GetFloat(While) < least))
            return;
        if (auto* listener = animator.GetComponent<IEffectFromAnimation>())
            listener->SpawnEffect(Number);
    }
}
