#pragma once

#include <span>

#include "base/Fields.h"
#include "common/equipment/IEquipmentFeature.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/combat/EEnergy.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/combat/EPersonTarget.h"
#include "common/equipment/combat/ETrigger.h"

namespace Trelvane::Common
{
    enum class ECurrency : int;
    struct BaseEquipment;

    // A feature that an enumeration member names.
    template <class T>
    struct EquipmentFeature : IEquipmentFeature
    {
        static constexpr int UpCount = 10;

        T Id{};

        EquipmentFeature() = default;
        explicit EquipmentFeature(T id) : Id(id) {}

        static ECurrency GetHardCurrency(); // unblocks
        static ECurrency GetSoftCurrency(); // raises the level
        CurrencyAmmout GetUpgradeCost() const override;
        std::string ToString() const override;
    };

    // A set bonus: the points of all worn items with the same stat and target add up.
    struct EquipmentComplect : EquipmentFeature<EParamType>
    {
        EPersonTarget Target = EPersonTarget::None; // only for the bonuses on damage and armour

        FIELDS(Id, X, Target)

        static std::span<const EPersonTarget> Targets();
        static std::span<const EParamType> ComplectsList();

        EquipmentComplect() = default;
        explicit EquipmentComplect(EParamType id); // draws its target

        void Randomize();
        std::string_view GetSymbol() const override;
        std::string GetName() const override;
        std::string GetComplectName() const;
        std::string GetNameWithSymbol() const override;
        std::string GetComplectNameWhithSymbol() const;

        using IEquipmentFeature::GetValue;
        float GetValue(const BaseEquipment& item) const; // the points that it gives on that item
    };

    struct EquipmentTrigger : EquipmentFeature<ETrigger>
    {
        FIELDS(Id, X)

        using EquipmentFeature::EquipmentFeature;

        std::string_view GetSymbol() const override;
        std::string GetName() const override;
        std::string GetNameWithSymbol() const override;
    };

    // A special attack or an ability.
    struct EquipmentSpecAttack : EquipmentFeature<EBuff>
    {
        FIELDS(Id, X)

        using EquipmentFeature::EquipmentFeature;

        std::string_view GetSymbol() const override;
        std::string GetName() const override;
        std::string GetNameWithSymbol() const override;
    };

    struct EquipmentEnergy : EquipmentFeature<EEnergyType>
    {
        EEnergy Energy = EEnergy::None;

        FIELDS(Id, X, Energy)

        using EquipmentFeature::EquipmentFeature;

        std::string_view GetSymbol() const override;
        std::string GetName() const override;
        std::string GetNameWithSymbol() const override;
    };
}
