#pragma once

#include <functional>

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Lets a control of a template call what code has put here.
    struct Clicker : Component
    {
        std::function<void()> DoOnClick;

        FIELDS_AFTER(Component)
        OPERATIONS(&Clicker::OnClick)

        void OnClick()
        {
            if (DoOnClick)
                DoOnClick();
        }
    };
}
