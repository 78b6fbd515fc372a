#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // Blood that flies from a victim to the one who drinks it.
    struct SwarmBlood final : Component
    {
        Link<Person> End;

        FIELDS_AFTER(Component)

        static void Create(const Person& start, Person& end);

        void OnFrame() override;
    };
}
