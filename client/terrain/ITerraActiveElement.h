#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    struct Person;

    ENUM(ETerraActiveElement, int, None, Usual, Storage, Once, Special)

    // Something on the ground that acts on who stands on it; every person asks once a second.
    class ITerraActiveElement
    {
    public:
        virtual ETerraActiveElement TriggerGroup() const = 0;
        virtual void OnPersonNear(Person& person) = 0;

    protected:
        ~ITerraActiveElement() = default;
    };
}
