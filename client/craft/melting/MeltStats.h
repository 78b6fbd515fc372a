#pragma once

#include <map>
#include <optional>
#include <span>

#include "common/craft/EStat.h"

namespace Trelvane::Common
{
    struct BaseArmor;
    struct EquipmentComplect;
}

namespace Trelvane::Client
{
    // What the gains of a furnace make of an armour.
    class MeltStats
    {
    public:
        // What the player may choose about them.
        struct Choice
        {
            bool IsDegradeWeight = true; // a gain lowers it
            bool IsDegradeAnomality = true;
            std::optional<EStat> SharedShield; // gives its gain to the other two
        };

        MeltStats(const BaseArmor& armor, std::span<const EStat> gains, const Choice& choice);

        float PrimalValue(EStat stat) const { return primal_.at(stat); }
        float ExtendValue(EStat stat) const { return extended_.at(stat); }

        // Of the armour that it was made from, or a copy of it.
        void RecalculateStatsByParts(BaseArmor& arm, const EquipmentComplect* complect) const;

        static int StarsFor(int gain, int price);

    private:
        void Gain(EStat stat, const Choice& choice);
        void AddModules(BaseArmor& arm) const;

        std::map<EStat, float> primal_, extended_;
        float meltCoeff_ = 0;
    };
}
