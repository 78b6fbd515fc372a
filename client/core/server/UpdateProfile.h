#pragma once

#include <string>

#include "base/Ref.h"

namespace Trelvane::Common
{
    struct CharacterEquipment;
    struct CombatProfile;
}

namespace Trelvane::Client
{
    // What a hero on the map takes over at once after a change of his equipment.
    struct UpdateProfile
    {
        Ref<CombatProfile> Profile;
        Ref<CharacterEquipment> Equipment;

        std::string ToString() const; // the weapons that he fights with
    };
}
