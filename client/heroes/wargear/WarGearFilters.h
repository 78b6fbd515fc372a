#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "client/heroes/wargear/ComplectFilterController.h"
#include "client/ui/PoolInstancer.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/EEquipmentType.h"
#include "common/equipment/combat/EParamType.h"
#include "platform/interface/Toggle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // What narrows and orders the list of items for a place. An item must pass every switch that is on.
    struct WarGearFilters : Component
    {
        Required<Toggle> FilterMelle, FilterRanged, FilterMagic, FilterShields, FilterOneHand, FilterTwoHand,
            FilterNormal, FilterExotic;
        Required<Toggle> ArmorFilterLight, ArmorFilterMiddle, ArmorFilterHeavy;
        Required<Toggle> OrderCost, OrderDate, OrderCP;
        Required<Object> WeaponFilterRoot, ArmorFilterRoot, ComplectFilterRoot;
        Required<ComplectFilterController> FilterPrefab;

        FIELDS_AFTER(Component, FilterMelle, FilterRanged, FilterMagic, FilterShields, FilterOneHand, FilterTwoHand,
                     FilterNormal, FilterExotic, ArmorFilterLight, ArmorFilterMiddle, ArmorFilterHeavy, OrderCost,
                     OrderDate, OrderCP, WeaponFilterRoot, ArmorFilterRoot, ComplectFilterRoot, FilterPrefab)

        using Items = std::vector<Ref<BaseEquipment>>;

        std::vector<EParamType> SelectedComplects, SelectedModules;
        Event<> OnChange;

        void Open(EEquipmentType kind); // the sets and stats that were chosen are forgotten
        // And offers the sets and stats of what there is. For a merge only the sets count.
        void Narrow(Items& items, bool isForMerge = false);
        void Order(Items& items, EEquipmentPlace place);
        void ForgetPowers() { powers_.clear(); } // the hero has changed

        void OnWake() override;

    private:
        bool AllowItemByFilters(const BaseEquipment& item) const;
        void ApplyFilters();

        PoolInstancer<EParamType, ComplectFilterController> complectFilters_, modulesFilters_;
        std::unordered_map<std::string, int> powers_; // by item: to try one on is dear
    };
}
