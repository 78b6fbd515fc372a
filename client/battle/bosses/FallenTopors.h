#pragma once

#include "platform/objects/Component.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    struct Person;

    // One or both of the Cyborg's axes where they have come down: they explode once, and wait to be fetched.
    struct FallenTopors : Component
    {
        Required<ParticleSystem> Effect;
        Required<Transform> TransformToTake; // where he stands to pull them out
        float Radius = 0;
        Link<Person> Attacker, Target;

        FIELDS_AFTER(Component, Effect, TransformToTake)

        void Hide();

        void OnStart() override;
        void OnFrame() override;

    private:
        void Explode();
    };
}
