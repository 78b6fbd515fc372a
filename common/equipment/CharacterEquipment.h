#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "common/equipment/BaseArmor.h"
#include "common/equipment/combat/EPersonTarget.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/protocol/results/WearingResult.h"

namespace Trelvane::Common
{
    struct CombatProfile;

    // What a hero wears: an armour with its modules, a weapon in each hand and a second pair to switch to.
    struct CharacterEquipment
    {
        // The points of all worn complects of one stat against one kind of target.
        struct ComplectBall
        {
            float Add = 0; // the bonus that they reach, in percent
            float Ball = 0;
            EParamType ParamType = EParamType::None;
            EPersonTarget Target = EPersonTarget::None;
        };

        Ref<BaseArmor> Armor;
        Ref<BaseWeapon> RightWeapon;
        Ref<BaseWeapon> LeftWeapon;
        Ref<BaseWeapon> RightWeaponAlt;
        Ref<BaseWeapon> LeftWeaponAlt;

        FIELDS(Armor, RightWeapon, LeftWeapon, RightWeaponAlt, LeftWeaponAlt)

        // ---- wearing ----
        // Puts the item on and answers what came off for it.
        WearingResult PutOn(const Ref<BaseEquipment>& equipment, EEquipmentPlace place);
        // Where the item would go when asked for that place; None when it cannot be worn there.
        EEquipmentPlace CheckWearAvailibility(const BaseEquipment& equipment, EEquipmentPlace place) const;
        std::vector<EEquipmentPlace> WhatNeedTakeOff(const BaseEquipment& equipment, EEquipmentPlace place) const;
        std::vector<Ref<BaseEquipment>> TakeOffEqipmentFromPlaces(const std::vector<EEquipmentPlace>& places);
        Ref<BaseEquipment> TakeOff(EEquipmentPlace place);
        static bool IsRangedAndMagic(const BaseWeaponType& a, const BaseWeaponType& b);
        void SwitchCombination();
        void ReplaceEquipment(const std::string& id, const Ref<BaseEquipment>& newEquipment);

        // ---- finding ----
        Ref<BaseEquipment> GetEquipment(EEquipmentPlace place) const;
        Ref<BaseEquipment> GetEquipment(const std::string& id) const;
        Ref<BaseEquipment> TryGetEquipment(const std::string& id) const { return GetEquipment(id); }
        std::vector<Ref<BaseEquipment>> GetNonModules() const;
        std::vector<std::pair<Ref<BaseEquipment>, Ref<EquipmentComplect>>> GetComplects(bool active) const;
        bool GetHasStuff() const; // a staff in one of the hands
        std::string ToString() const;

        // Kept from their first use on: whoever changes the worn items clears them.
        const std::vector<Ref<BaseModule>>& GetActiveModules() const; // those of parts in action
        const std::vector<Ref<BaseEquipment>>& GetActiveEqipments() const;
        const std::vector<Ref<BaseEquipment>>& GetAllEqipments() const;
        const std::vector<ComplectBall>& GetActiveComplects() const;
        void ClearCache() { cache_ = {}; }

        // ---- totals ----
        float TotalAnomality() const;
        float TotalWeight() const;
        float GetModulesCapacity() const;
        float GetColorDelta() const; // the balance of fire against ice
        std::string GetRangeDps(const Character& character) const;

        // ---- complects ----
        float GetComplectBall(const EquipmentComplect& complect) const;
        float GetComplectBonus(const EquipmentComplect& complect) const;
        std::string GetComplectInfoShort(const EquipmentComplect& complect) const;
        std::string GetComplectInfo(const EquipmentComplect& complect) const;

        // 1.5 when the worn armour is of that class.
        template <class T>
        float GetArmorCoeficient() const
        {
            return std::dynamic_pointer_cast<T>(Armor) ? 1.5f : 1;
        }

        // ---- shares of the combat potential ----
        static float GetWeaponCP(const BaseWeapon& weapon);
        float GetWeaponCP() const;
        float GetArmorCP(const CombatProfile& profile) const;
        float GetModulesCP() const;
        int GetModulesCPForInner() const;
        float GetTriggersCP() const;
        float GetComplectsCP() const;
        float GetAttributesCP() const;
        float GetHunterComplectsCP() const;
        float GetEquipmentCP(const Character& character, const CombatProfile& profile) const;

    private:
        struct Cache
        {
            std::optional<std::vector<Ref<BaseModule>>> ActiveModules;
            std::optional<std::vector<Ref<BaseEquipment>>> ActiveEqipments;
            std::optional<std::vector<Ref<BaseEquipment>>> AllEqipments;
            std::optional<std::vector<ComplectBall>> ActiveComplects;
        };

        mutable Cache cache_;
    };
}
