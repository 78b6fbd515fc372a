#pragma once

#include "common/protocol/people/ERatingOrder.h"
#include "platform/interface/Button.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Client
{
    struct ChatPageController;

    // Orders a list of players, or looks for one by name.
    struct ChatSortController : Component
    {
        static inline ERatingOrder CurrentSortOrder = ERatingOrder::CP; // of all lists

        Link<Button> Cp, Days, Zwaniya, Social; // none where only names are looked for
        Required<TextInput> InputField;

        FIELDS_AFTER(Component, Cp, Days, Zwaniya, Social, InputField)

        void Init(ChatPageController& pc);
    };
}
