#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Enum.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/combat/EParamType.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Client
{
    // SameType: the items' figures can be set against each other. OtherType: only the selected item's mean anything.
    ENUM(ECompareCount, int, SameType, OtherType)

    // One figure of an item beside that of the worn one.
    struct ComparedFigure
    {
        EParamType Stat = EParamType::None;
        std::string Title; // empty: the stat's own name
        float Worn = 0, Selected = 0;
        float Difference = 0;    // in percent
        bool Counts = false;     // for the total
        bool IsExtended = false; // shown only in the extended view
    };

    // What speaks for and against wearing an item in place of another.
    struct ItemComparison
    {
        ECompareCount Mode = ECompareCount::OtherType;
        std::vector<ComparedFigure> Figures; // without those that are 0 on both
        float Total = 0;                     // of the differences that count, extended ones too

        // The best anomaly and weight are not the least, but those nearest to a normal value.
        struct Nearness
        {
            EParamType Stat;
            float Worn, Selected;
            std::optional<float> Gain; // none when they lie on different sides of it
        };
        std::vector<Nearness> Normals;

        // The items are of one kind; none may be worn.
        static ItemComparison Of(const BaseEquipment& selected, const BaseEquipment* worn, const Character& hero);
    };
}
