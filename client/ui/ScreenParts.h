/*
 * Switches parts on or off and passes over null ones; the overload for links unwraps them and
 * hands on to one of the pointer overloads.
 */
#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Parts that a template may leave out.
    inline void Show(Object* part, bool isShown)
    {
        if (part)
            part->SetActive(isShown);
    }

    inline void Show(Component* part, bool isShown)
    {
        if (part)
            part->SetActive(isShown);
    }

    template <class T>
    void Show(const Link<T>& part, bool isShown)
    {
        Show(part.Get(), isShown);
    }
}
