#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    // Lays out a screen that has no template yet: everything below it gets a place where a person can see and press
    // it, with its name. Parts that hold others become frames around them.
    class StandInLook final : public Component
    {
    public:
        FIELDS_AFTER(Component, isDone_)

        // Whether there is a widget below, so that the look is wanted.
        static bool Suits(const Object& top);

        void OnWake() override;

    private:
        bool isDone_ = false; // the look is copied with the objects
    };
}
