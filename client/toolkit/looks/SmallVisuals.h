#pragma once

#include <vector>

#include "platform/interface/Image.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Steps the image of its object through a list, round and round.
    struct ChangeImage : Component
    {
        std::vector<Ref<Sprite>> spriteList;

        FIELDS_AFTER(Component, spriteList)
        OPERATIONS(&ChangeImage::Next)

        void Next(); // the first one after a sprite that is not in the list
    };

    // Always looks at the main camera.
    struct SpriteToCameraRotator : Component
    {
        FIELDS_AFTER(Component)

        void OnFrame() override;
    };

    // Two images that turn against each other, also while the game stands still.
    struct AuraRotatorController : Component
    {
        Link<Image> Aura1, Aura2;
        float Aura1Rotate = 50; // degrees a second
        float Aura2Rotate = 90;

        FIELDS_AFTER(Component, Aura1, Aura2, Aura1Rotate, Aura2Rotate)
        OPERATIONS(&AuraRotatorController::ShowAura)

        void OnFrame() override;
        void ShowAura(bool show);
    };
}
