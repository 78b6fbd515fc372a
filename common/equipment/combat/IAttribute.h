#pragma once

#include <string>
#include <string_view>
#include <variant>

#include "common/equipment/combat/EParamType.h"

namespace Trelvane::Common
{
    // What a named field of an attribute holds: nothing, a fraction, or the number of an enumeration member.
    using AttributeField = std::variant<std::monostate, float, int>;

    // One stat of a fighter, read, scaled and printed the same way whatever it holds. Where a stat exists once
    // for each hand or armour part, `hand` says which.
    struct IAttribute
    {
        virtual ~IAttribute() = default;

        virtual AttributeField GetV(std::string_view field) const = 0;
        virtual float GetValue() const = 0; // as it stands in battle
        virtual float GetProfileValue(int hand = 0) const = 0;
        virtual void SetProfileValue(float value, int hand = 0) = 0;
        virtual void SetProfileValueP(float value, int hand = 0) = 0;
        virtual void SetCoef(float value) = 0;
        virtual float GetCoef(int hand = 0) const = 0;
        virtual EParamType GetParamType() const = 0;
        virtual std::string GetInfo(int round) const = 0;
        virtual std::string GetInfoAll(int round) const = 0;
        virtual std::string GetCoefInfo() const = 0;
        virtual void AddProfileValue(float add) = 0;
        virtual void MulProfileValue(float mul) = 0;
        virtual float AddCoef(float add) = 0;
    };
}
