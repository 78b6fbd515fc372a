#pragma once

#include "platform/maths/Gradient.h"
#include "platform/objects/Component.h"
#include "platform/world/Renderer.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    struct Person;

    // The ring under the chosen unit, coloured by his health.
    struct LifeIndicator : Component
    {
        Required<Renderer> LifeIndicatorImage;
        Required<LineRenderer> LifeRingImage;
        Gradient LifeColors;
        Link<Person> Target;

        FIELDS_AFTER(Component, LifeIndicatorImage, LifeRingImage, LifeColors)

        void SetSelector(Person* mob); // a building has none
        void UnsetSelector();
        void ShowHealth();

        void OnWake() override;
        void OnLateFrame() override;
    };
}
