#pragma once

#include <string>
#include <vector>

#include "platform/animation/StateBehaviour.h"

namespace Trelvane::Client
{
    // In a state of an animator: asks its object for a sound or an effect at certain parts of the clip. So figures that
    // share their clips each have their own steps and blows.
    //     + EffectCue  Number = 3  At = [0.25, 0.75]  While = Speed
    struct EffectCue final : StateBehaviour
    {
        int Number = 0;
        std::vector<float> At;
        std::string While; // a parameter that must be above 0; none: always

        FIELDS_AFTER(StateBehaviour, Number, At, While)

        void OnEnter(Animator&, const StateMoment&) override { share_ = -0.001f; }
        void OnUpdate(Animator& animator, const StateMoment& moment) override;

    private:
        float share_ = 0; // up to which it has asked
    };
}
