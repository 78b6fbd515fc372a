/*
 * Pairs a heading with a value, and turns a stat into such a pair from its icon, name and number.
 */
#pragma once

#include <string>

#include "common/equipment/EquipmentStatInfo.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A line of two texts: what, and how much.
    struct Text2Controller : Component
    {
        // Platform:: is needed, as the member Text hides the type.
        Required<Platform::Text> Header, Text;

        FIELDS_AFTER(Component, Header, Text)

        void Show(const EquipmentStatInfo& stat) { Show(stat.Ico + " " + stat.Name, std::to_string(stat.Value)); }
        void Show(std::string header, std::string text);
    };
}
