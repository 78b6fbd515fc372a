#pragma once

#include <array>
#include <span>

#include "common/equipment/combat/Atribute.h"

namespace Trelvane::Common
{
    // The eight primary numbers of a hero.
    struct Primaries
    {
        float MeleeAttack = 0;
        float MagicAttack = 0;
        float RangeAttack = 0;
        float MeleeDefence = 0;
        float MagicDefence = 0;
        float RangeDefence = 0;
        float Mind = 0;
        float Body = 0;

        FIELDS(MeleeAttack, MagicAttack, RangeAttack, MeleeDefence, MagicDefence, RangeDefence, Mind, Body)

        // Attacks and defences alone; other stats are ignored.
        void Set(EParamType param, float value);
        void Add(EParamType param, float add);
        std::array<Atribute, 6> ToArray() const;
        void FromArray(std::span<const Atribute> atributes);
        bool TryDecrease(); // takes 1 from a random one that is above 0

        Primaries GetDelta(const Primaries& minus) const;
        Primaries Sum(const Primaries& add) const;
        void Clamp(float min, float max);

    private:
        float* Find(EParamType param);
    };
}
