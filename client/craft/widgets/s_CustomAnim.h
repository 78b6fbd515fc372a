#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A fixed timeline for a template: at their times its steps start animators and show objects.
    struct s_CustomAnim : Component
    {
        struct CAnimation
        {
            std::string aName;    // the whole-number parameter that becomes 1
            Link<Object> aObject; // with the animator; may be none
            float aTime = 0;
            std::vector<Link<Object>> appearObj;
            std::vector<Link<Object>> dissapearObj; // the animation hides them; a replay shows them again
            FIELDS(aName, aObject, aTime, appearObj, dissapearObj)

            bool isPlayed = false;
        };

        std::vector<CAnimation> AnimationList; // the last one ends the run
        bool isForever = false;
        bool isPlaying = false;
        FIELDS_AFTER(Component, AnimationList, isForever, isPlaying)
        OPERATIONS(&s_CustomAnim::play, &s_CustomAnim::replay)

        void play(); // steps that have been played stay so
        void replay();
        void PlayAnimNone(float timeTo); // replays in so many seconds

        void OnStart() override;
        void OnFrame() override;

    private:
        float timeE_ = 0; // when the run began
    };
}
