#pragma once

#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/equipment/combat/IAttribute.h"

namespace Trelvane::Common
{
    // A stat in numbers. Its value in battle is V x Coef.
    struct Atribute : IAttribute
    {
        EParamType T = EParamType::None;
        float V = 0;    // as the profile calculation leaves it; of what is spent and refilled, the full amount
        float P = 0;    // a second number; of a stake, its chance in percent
        float Coef = 1; // of what is spent and refilled, the filled share; effects add to it and take it back

        FIELDS(T, V, P, Coef)

        Atribute() = default;
        explicit Atribute(EParamType type, float v = 0, float p = 0) : T(type), V(v), P(p) {}

        AttributeField GetV(std::string_view field) const override { return field == "P" ? P : V; }
        float GetValue() const override { return V * Coef; }
        float GetProfileValue(int = 0) const override { return V; }
        void SetProfileValue(float value, int = 0) override { V = value; }
        void SetProfileValueP(float value, int = 0) override { P = value; }
        void SetCoef(float value) override { Coef = value; }
        float GetCoef(int = 0) const override { return Coef; }
        EParamType GetParamType() const override { return T; }
        std::string GetInfo(int round) const override;
        std::string GetInfoAll(int round) const override;
        std::string GetCoefInfo() const override;
        void AddProfileValue(float add) override { V += add; }
        void MulProfileValue(float mul) override { V *= mul; }
        float AddCoef(float add) override { return Coef += add; }

        // These act on the value in battle. A stat without a profile value has none to move.
        float SetValue(float value);    // answers the new Coef
        void AddValue(float add);       // may leave 0..V
        float AddValueClamp(float add); // stays in 0..V; answers the new value

        float AddCoefClamp(float add); // stays in 0..1; answers the new Coef
        void AddProfileValueClamp(float add);

        float GetVP() const { return V * P; }
        bool IsChance() const; // rolls a stake
        bool IsMaxValue() const { return Coef >= 1; }
        void SetMaxValue() { Coef = 1; }
        void Clear() { V = 0; }

        virtual std::string ToString() const;
    };

    // One view over the stats of one kind that a fighter has several times: for the right and the left hand, or
    // for the six armour parts. Changes land in the profile itself.
    struct MultyAtribute : IAttribute
    {
        std::vector<Ref<Atribute>> Atributes;

        MultyAtribute() = default;
        explicit MultyAtribute(std::vector<Ref<Atribute>> atributes) : Atributes(std::move(atributes)) {}

        AttributeField GetV(std::string_view field) const override;
        float GetValue() const override { return At(0).V; }
        float GetProfileValue(int hand = 0) const override { return At(hand).V; }
        void SetProfileValue(float value, int hand = 0) override { At(hand).V = value; }
        void SetProfileValueP(float value, int hand = 0) override { At(hand).P = value; }
        void SetCoef(float value) override;
        float GetCoef(int = 0) const override { return At(0).Coef; }
        EParamType GetParamType() const override { return At(0).T; }
        std::string GetInfo(int round) const override;
        std::string GetInfoAll(int round) const override;
        std::string GetCoefInfo() const override;
        void AddProfileValue(float add) override;
        void MulProfileValue(float mul) override;
        float AddCoef(float add) override;

    private:
        Atribute& At(int index) const { return *Atributes.at(static_cast<size_t>(index)); }
    };
}
