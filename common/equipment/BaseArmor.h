/*
 * Declares the armour as a kind of BaseEquipment, with its own answers to the virtual calls
 * through which the base prices and enchants an item. Much of the control comes from the base: a
 * forecast asks GetSharpParam for the stat at two sharpenings, and enchanting or a rise in rarity
 * calls SetProk to bring derived values up to date. Parts and shields belong to this type alone,
 * so the base's BeginAnew does not touch them.
 */
#pragma once

#include "common/equipment/ArmorPart.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/combat/IBloodCollect.h"
#include "common/equipment/modules/EElementColor.h"

namespace Trelvane::Common
{
    // An armour of six parts with module slots, and three energy shields.
    struct BaseArmor : BaseEquipment, IBloodCollect
    {
        static constexpr const char* PrisonerArmor = "Prisoner"; // the name of the tutorial's armour

        std::string RecieptId; // the craft recipe
        bool IsScheme = false; // until it is melted
        int StarsForCraft = 0;
        int StarsForMelt = 0;
        int StarsForFiering = 0;
        // Held by reference, so a plain copy of the armour would share its parts with the
        // original; CopyParts gives the copy parts of its own. A default-constructed armour has
        // none.
        std::vector<Ref<ArmorPart>> ArmorParts;
        EArmorType ArmorType = EArmorType::Light;
        EArmorStructure StructureType = EArmorStructure::Metall;
        int FireShield = 0;
        int IceShield = 0;
        int ElectricityShield = 0;
        int Charges = 0;         // times that it may still be melted
        float MeltPriceCoef = 0; // what melting added to the price, as a share

        FIELDS_AFTER(BaseEquipment, RecieptId, IsScheme, StarsForCraft, StarsForMelt, StarsForFiering, ArmorParts,
                     ArmorType, StructureType, FireShield, IceShield, ElectricityShield, Charges, MeltPriceCoef,
                     KillCount)

        BaseArmor() = default;
        // A random armour; a quality below 1 is drawn too.
        BaseArmor(EArmorType type, ERarety rarety, int prok, EArmorStructure structure, EHeroRace race);

        int ModulesCount() const; // slots
        int Casing() const;
        int Durability() const;
        int AttackAngle() const;

        EItemType GetItemType() const override { return EItemType::Armor; }
        Ref<BaseEquipment> Clone() const override;
        int GetComplectZnachimost() const override { return 4; }
        int GetEnergyZnachimost() const override { return 3; }
        int GetSharpProcentPerElement() const override { return 1; }
        std::string GetKillsToNextComplectString() const override;
        void SetRarety(ERarety rarety) override;
        float GetTotalPrice() const override;
        // The forecast calls this for the present and the planned sharpening while the item is
        // still unchanged, so the result must follow `sharp` and not the Sharpening field.
        float GetSharpParam(int sharp, int characterLevel) const override;
        // Callers pass the current Prok after changing Sharpening or Rarety, so an unchanged
        // quality must still lead to a recalculation.
        void SetProk(int prok) override;
        std::vector<EquipmentStatInfo> GetStatInfo(const Character& character) const override;
        std::string GetName() const override;
        int GetBasePrice() const override;
        std::string ToString() const override;
        bool OnKill() override;

        void NewName();
        std::string GetPath() const; // key of its model
        // Rests on the name alone, so renaming the armour also changes what IsHasRecover and
        // IsCanJump answer.
        bool IsPrisoner() const { return Name == PrisonerArmor; }
        bool IsHasRecover() const { return !IsPrisoner(); }
        bool IsCanJump() const { return ArmorType != EArmorType::Heavy && !IsPrisoner(); }

        void UpdateDurability();
        float GetDurabilityCoef(int sharp) const;
        // Takes the factor of the current sharpening out of a durability: 150 at a coefficient of
        // 1.5 gives 100. The coefficient must not be zero.
        float GetAllBase(float durability) const { return durability / GetDurabilityCoef(Sharpening); }
        float GetDurability(const Character& character) const;
        float GetDurabilityDps(const Character& character) const;
        EElementColor GetColor() const;
        int OverallTriggers() const { return static_cast<int>(Triggers.size()); }

        static EBuff GetSpecial(EArmorStructure structure);
        using BaseEquipment::TryAddEnergy;
        // An overload declared here hides those of the base; the using-declaration above keeps
        // TryAddEnergy(EEnergyType) callable on an armour.
        void TryAddEnergy(); // a shield of each colour
        using BaseEquipment::GetEquipmentEnergy;
        Ref<EquipmentEnergy> GetEquipmentEnergy(EEnergy energy) const;

        // For another armour: the modules in them are other modules, too.
        static std::vector<Ref<ArmorPart>> CopyParts(const std::vector<Ref<ArmorPart>>& parts);
        Ref<ArmorPart> GetPart(EArmorPart type) const;
        std::vector<Ref<BaseModule>> GetModules(bool onlyActive) const;
        ModuleInsertRemoveOperationResult InsertModule(EModulePlace place, const Ref<BaseModule>& module);
        ModuleInsertRemoveOperationResult InsertModule(EArmorPart part, const Ref<BaseModule>& module, int index);
        ModuleInsertRemoveOperationResult RemoveModule(const std::string& moduleId);

    private:
        void Init();
        void InitializeArmorParts(int durability, int casing);
        void AddModules(int count);
    };
}
