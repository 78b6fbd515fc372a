#pragma once

#include <functional>

#include "client/terrain/IClick.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Lets a control of a template, or a tap on a thing in the world, call what code has put here.
    struct Clicker final : Component, IClick
    {
        std::function<void()> DoOnClick;

        FIELDS_AFTER(Component)
        OPERATIONS(&Clicker::OnClick)

        void OnClick() override
        {
            if (DoOnClick)
                DoOnClick();
        }
    };
}
