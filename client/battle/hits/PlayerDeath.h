#pragma once

#include "base/Ref.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class Animator;
    class Material;
}

namespace Trelvane::Client
{
    struct Person;

    // What is seen of a hero whose energy has run out: his armour dissolves, and the bare figure under it collapses.
    struct PlayerDeath : Component
    {
        Required<Animator> SkeletAnimator;
        Ref<Material> DisolveMat;

        FIELDS_AFTER(Component, SkeletAnimator, DisolveMat)

        static void Create(const Person& person);
    };
}
