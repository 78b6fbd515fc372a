#pragma once

#include <optional>
#include <string>

#include "common/equipment/combat/IAttribute.h"
#include "platform/interface/Text.h"
#include "platform/interface/TextInput.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // One attribute of a fighter, with fields in which a developer overwrites it.
    struct AttributeSlot : Component
    {
        Required<Text> Title;
        Required<TextInput> First, Second; // the value, and the chance of a stake

        FIELDS_AFTER(Component, Title, First, Second)

        Ref<IAttribute> Atr;

        void Show(const Ref<IAttribute>& attribute);
        const Ref<IAttribute>& ChangeData(); // a field that holds no number changes nothing

        // As a cashier may write it: " 1,200.5 ", "3-", "(3)".
        static std::optional<float> Parse(std::string text);
    };
}
