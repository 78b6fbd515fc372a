/*
 * Holds the widgets of one selectable characteristic, together with which characteristic it stands
 * for.
 */
#pragma once

#include <functional>

#include "common/equipment/combat/EParamType.h"
#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // A characteristic that may grow.
    struct ParamSelectController : Component
    {
        Required<Platform::Button> Button;
        Required<Platform::Image> Image, Selector;
        Required<Text> Title, Count;
        Required<Platform::Button> InfoButton;

        FIELDS_AFTER(Component, Button, Image, Selector, Title, Count, InfoButton)

        EParamType Param{};

        // The callback gets no argument, so the caller captures whatever tells him which
        // characteristic was chosen.
        void Show(EParamType p, std::function<void()> onSelect);
        void Select(bool on); // with what it would become
        float GetParam() const;
    };
}
