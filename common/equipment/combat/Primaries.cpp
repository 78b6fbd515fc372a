/*
 * Lets the primary stats be handled by kind, as a list or as a whole, through two parallel tables
 * of member pointers and kinds. Access by kind reaches only the six attacks and defences, while
 * differences, sums and clamping also cover Mind and Body.
 */
#include "common/equipment/combat/Primaries.h"

#include <vector>

#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        // The first six must match the order of the kinds below, since a position found there is
        // used as an index here.
        constexpr std::array Numbers{&Primaries::MeleeAttack,  &Primaries::MagicAttack,  &Primaries::RangeAttack,
                                     &Primaries::MeleeDefence, &Primaries::MagicDefence, &Primaries::RangeDefence,
                                     &Primaries::Mind,         &Primaries::Body};

        // The kinds of the first six.
        constexpr std::array Kinds{EParamType::MeleeAttack,  EParamType::MagicAttack,  EParamType::RangeAttack,
                                   EParamType::MeleeDefence, EParamType::MagicDefence, EParamType::RangeDefence};
    }

    // Gives null for a kind outside the six, Mind and Body included; setting and adding then do
    // nothing. The pointer leads into this object, so writing through it changes the stat.
    float* Primaries::Find(EParamType param)
    {
        const auto kind = std::ranges::find(Kinds, param);
        return kind == Kinds.end() ? nullptr : &(this->*Numbers[static_cast<size_t>(kind - Kinds.begin())]);
    }

    void Primaries::Set(EParamType param, float value)
    {
        if (auto* number = Find(param))
            *number = value;
    }

    void Primaries::Add(EParamType param, float add)
    {
        if (auto* number = Find(param))
            *number += add;
    }

    std::array<Atribute, 6> Primaries::ToArray() const
    {
        std::array<Atribute, 6> atributes;
        for (size_t i = 0; i < Kinds.size(); ++i)
            atributes[i] = Atribute(Kinds[i], this->*Numbers[i]);
        return atributes;
    }

    // Goes by each entry's kind, so order is free. Stats not in the list keep their numbers, other
    // kinds are skipped, and the last of two equal kinds wins.
    void Primaries::FromArray(std::span<const Atribute> atributes)
    {
        for (const auto& atribute : atributes)
            Set(atribute.T, atribute.V);
    }

    // In force: a fallen hero loses no skill.
    bool Primaries::TryDecrease()
    {
        // Only stats above zero are drawn from, each with one entry: with attacks of 2, 0 and 1
        // and no defences, one of two loses a point.
        std::vector<float*> positive;
        for (const auto kind : Kinds)
            if (auto* number = Find(kind); *number > 0)
                positive.push_back(number);
        if (positive.empty())
            return false;
        *MathExtensions::RandomS(positive) -= 1;
        return true;
    }

    // Works on a copy, so neither operand changes, and the result may be negative: 3 minus 5 gives
    // -2.
    Primaries Primaries::GetDelta(const Primaries& minus) const
    {
        auto delta = *this;
        for (const auto number : Numbers)
            delta.*number -= minus.*number;
        return delta;
    }

    Primaries Primaries::Sum(const Primaries& add) const
    {
        auto sum = *this;
        for (const auto number : Numbers)
            sum.*number += add.*number;
        return sum;
    }

    // Changes this object in place, Mind and Body too.
    void Primaries::Clamp(float min, float max)
    {
        for (const auto number : Numbers)
            this->*number = MathExtensions::Clamp(this->*number, min, max);
    }
}
