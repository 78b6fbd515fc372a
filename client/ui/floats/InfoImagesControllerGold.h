#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct SimpleAnimator;
    struct TerraTriggerController;

    // The badge over something that can be harvested: the seconds while it grows, its picture when it is ripe.
    struct InfoImagesControllerGold : Component
    {
        Required<Platform::Image> Image;
        Required<Platform::Button> Button;
        Required<Platform::Text> Text;
        Required<SimpleAnimator> Animator;

        FIELDS_AFTER(Component, Image, Button, Text, Animator)

        Link<TerraTriggerController> Trigger;
        bool Gold = false;  // it is ripe
        float GrowTime = 0; // when it will be, in seconds since the start

        void OnFrame() override;

        void Init(TerraTriggerController& trigger, const Transform* alterPos);
        void AnimateClick(); // flies away and is gone

    private:
        void Explain() const;

        bool isTaken_ = false;
    };
}
