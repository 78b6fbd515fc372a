/*
 * Rolls the random stats of a new elemental armour piece and gives the limit of its main stat. The
 * constructor derives the part from the type string, draws three different copy stats and converts
 * each to an EStat. GetMaxMainStat then works from the stored part and current stat alone.
 */
#include "common/craft/BaseElementArmor.h"

#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        // Looks for the part's name anywhere in the string, and the first hit in this order wins.
        // A string with none of the three names, or an empty one, gives Back.
        EPartArmor PartOf(std::string_view type)
        {
            for (const auto part : {EPartArmor::Leg, EPartArmor::Hand, EPartArmor::Chest})
                if (type.find(NameOf(part)) != type.npos)
                    return part;
            return EPartArmor::Back;
        }

        // Draws again until a value is not taken, so the range must hold at least one free value
        // or the loop never ends.
        template <class IsTaken>
        ECopyStat DrawStat(int end, IsTaken isTaken)
        {
            while (true)
                if (const auto stat = static_cast<ECopyStat>(Util::Rand(end)); !isTaken(stat))
                    return stat;
        }
    }

    BaseElementArmor::BaseElementArmor(std::string_view type) : PartType(PartOf(type))
    {
        using enum ECopyStat;
        NewId();

        // Weight and Anomality are refused because GetMaxMainStat has no limit above 0 for them.
        const auto current = DrawStat(8, [](auto stat) { return stat == Weight || stat == Anomality; });
        const auto up = DrawStat(6, [&](auto stat) { return stat == current; });
        // Each draw excludes the earlier results, so the order matters: with Red as current and
        // Blue raised, neither can be lowered.
        const auto down = DrawStat(6, [&](auto stat) { return stat == current || stat == up; });
        CurrentStat = SwitchCopyStatInEStat(current);
        UpgradeStat = SwitchCopyStatInEStat(up);
        DegradeStat = SwitchCopyStatInEStat(down);
    }

    EStat BaseElementArmor::SwitchCopyStatInEStat(ECopyStat stat)
    {
        switch (stat)
        {
        case ECopyStat::Durab: return EStat::Durability;
        case ECopyStat::Red: return EStat::Red;
        case ECopyStat::Blue: return EStat::Blue;
        case ECopyStat::Yellow: return EStat::Yellow;
        case ECopyStat::Weight: return EStat::Weight;
        case ECopyStat::Anomality: return EStat::Anomality;
        case ECopyStat::Casin: return EStat::Casin;
        case ECopyStat::Modules: return EStat::Modules;
        }
        // Reached only by a value that has no case above.
        return EStat::Price;
    }

    // Legs and hands get half of what other parts get: Durability is limited to 100 on a leg and
    // 200 on a chest.
    float BaseElementArmor::GetMaxMainStat() const
    {
        const bool isLimb = PartType == EPartArmor::Leg || PartType == EPartArmor::Hand;
        switch (CurrentStat)
        {
        case EStat::Durability:
        case EStat::Red:
        case EStat::Blue:
        case EStat::Yellow: return isLimb ? 100 : 200;
        case EStat::Modules: return isLimb ? 0.5f : 1;
        case EStat::Casin: return isLimb ? 5 : 10;
        default: return 0;
        }
    }
}
