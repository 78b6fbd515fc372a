#pragma once

#include "common/equipment/BaseEquipment.h"
#include "common/equipment/modules/EModuleType.h"

namespace Trelvane::Common
{
    struct BaseModuleType;

    // A module for an armour part: it raises one stat of the wearer, in points or in percent.
    struct BaseModule : BaseEquipment
    {
        EModuleType Type = EModuleType::None;
        float Value = 0;
        bool Sealed = false; // leaves its slot only for a module of another type
        ESpecModule Spec = ESpecModule::None;
        EModuleInsertTo InsertTo = EModuleInsertTo::Hands;

        FIELDS_AFTER(BaseEquipment, Type, Value, Sealed, Spec, InsertTo)

        BaseModule() = default;
        BaseModule(const BaseModuleType& type, ERarety rarety, int prok); // a quality below 1 is drawn
        BaseModule(ERarety rarety, ERarety luck);                         // of a random type

        static const BaseModuleType& RandomizeImpactProperty(ERarety luck, ERarety rarety);
        const BaseModuleType* GetModuleType() const;
        ERarety Chance() const;
        int ModuleAnomality() const;
        int ModuleCapacity() const;

        EItemType GetItemType() const override { return EItemType::Module; }
        Ref<BaseEquipment> Clone() const override;
        int GetComplectZnachimost() const override { return 1; }
        int GetEnergyZnachimost() const override { return 1; }
        int GetSharpProcentPerElement() const override { return 4; }
        void SetRarety(ERarety rarety) override;
        float GetTotalPrice() const override;
        float GetSharpParam(int sharp, int characterLevel) const override;
        void SetProk(int prok) override;
        std::vector<EquipmentStatInfo> GetStatInfo(const Character& character) const override;
        std::string GetFeaturesIcosString(EIcoGroup group, const std::string& separator) const override;
        std::string GetName() const override;
        int GetBasePrice() const override { return 300; }
        std::string ToString() const override;

        float GetValue() const; // at full quality, not sharpened
        float GetModuleEffect(float baseValue) const;
        float GetTotalAnomality() const;
        std::string GetValueText(int round) const;
        std::string GetComplName() const { return GetComplectName(); }

        // Defiles the module: twice the value, sealed for good.
        void Oskvernitj();

    private:
        mutable const BaseModuleType* moduleType_ = nullptr;
    };
}
