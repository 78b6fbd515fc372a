#pragma once

#include <string>

#include "common/texts/Info.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The label beside a part of a page: a tap puts its tip on the advisor's desk.
    struct SmallUiTyp : Component
    {
        Required<Text> Label;

        FIELDS_AFTER(Component, Label)
        OPERATIONS(&SmallUiTyp::OnPointerUp)

        Info Tip;
        std::string TipName;
        Link<Transform> Parent; // what it speaks of

        void Init(const std::string& tipname);
        void OnPointerUp();
    };
}
