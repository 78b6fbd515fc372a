#pragma once

#include <string>
#include <string_view>

namespace Trelvane::Common
{
    struct ArmorPartCombat;
    struct BaseModule;
}

namespace Trelvane::Client
{
    // The signs of the icon font that hit texts and the combat log use.
    struct HitSigns
    {
        static constexpr std::string_view Critical = "\uE9C0";
        static constexpr std::string_view KineticEvasion = "\uE948";
        static constexpr std::string_view AbilityEvasion = "\uE949";
        static constexpr std::string_view DeathEvasion = "\uE94A";
        static constexpr std::string_view Initiator = "\uE946";
        static constexpr std::string_view Charged = "\uE987";
        static constexpr std::string_view EnergyDrained = "\uE9F4";
        static constexpr std::string_view ShieldDrained = "\uE9F5";
        static constexpr std::string_view EnergyDamage = "\uE9F6";
        static constexpr std::string_view Attack = "⤧";
        static constexpr std::string_view Defence = "◊";

        static std::string_view Of(const BaseModule& module);
        static std::string ColorOf(const ArmorPartCombat& part); // red when it is broken, green when it has mended
    };
}
