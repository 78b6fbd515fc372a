#pragma once

#include <string>
#include <string_view>

namespace Trelvane::Common
{
    struct CurrencyAmmout;

    // What makes one item differ from another of its kind: a complect, trigger, special attack, ability or energy.
    struct IEquipmentFeature
    {
        int X = 0; // level; 0 is blocked, 1 to 11 active

        virtual ~IEquipmentFeature() = default;

        bool IsBlocked() const { return X < 1; }
        bool IsMaxLevel() const { return X > 10; }
        void Upgrade(); // unblocks, then adds a level up to 11
        virtual CurrencyAmmout GetUpgradeCost() const = 0;
        virtual std::string_view GetSymbol() const = 0;
        std::string GetColor() const;
        virtual std::string GetName() const = 0;
        virtual std::string GetNameWithSymbol() const = 0;
        float GetValue() const; // 0 when blocked, then 1 to 2
        virtual std::string ToString() const = 0;
    };
}
