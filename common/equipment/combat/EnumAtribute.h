#pragma once

#include "base/Fields.h"
#include "common/equipment/combat/IAttribute.h"

namespace Trelvane::Common
{
    // What every stat without a number answers, and how it refuses to be reckoned with.
    struct NamedAtribute : IAttribute
    {
        EParamType T = EParamType::None;
        float P = 0;
        float M = 0; // stored, but read by no rule

        AttributeField GetV(std::string_view field) const override;
        float GetValue() const override { return 0; }
        float GetProfileValue(int = 0) const override { return 0; }
        void SetProfileValue(float, int = 0) override {}
        void SetProfileValueP(float value, int = 0) override { P = value; }
        void SetCoef(float) override { Refuse("SetCoef"); }
        float GetCoef(int = 0) const override { return 0; }
        EParamType GetParamType() const override { return T; }
        std::string GetInfo(int) const override { return ValueText(); }
        std::string GetInfoAll(int) const override { return ValueText(); }
        std::string GetCoefInfo() const override { return "-"; }
        void AddProfileValue(float) override { Refuse("AddProfileValue"); }
        void MulProfileValue(float) override { Refuse("MulProfileValue"); }
        float AddCoef(float) override;

        std::string ToString() const { return NameOf(T) + ": " + ValueText(); }

    protected:
        virtual std::string ValueText() const = 0;
        virtual int ValueNumber() const = 0;

    private:
        void Refuse(const char* operation) const;
    };

    // A stat whose value is a member of an enumeration: the energy of a hand, the structure of an armour.
    template <class T0>
    struct EnumAtribute : NamedAtribute
    {
        T0 V{};

        FIELDS(T, V, P, M)

        EnumAtribute() = default;
        explicit EnumAtribute(EParamType type) { T = type; }

        void Clear() { V = T0{}; }

    protected:
        std::string ValueText() const override { return NameOf(V); }
        int ValueNumber() const override { return static_cast<int>(V); }
    };
}
