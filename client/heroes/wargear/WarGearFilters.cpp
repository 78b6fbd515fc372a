/*
 * Narrows a list of equipment to what the player's filters let through, and sorts it. Narrow and
 * Order both change the caller's list in place; running Narrow first spares Order the power of
 * items that are dropped. Changes to the toggles and the chips go through ApplyFilters, which only
 * clicks and calls OnChange, so making the list anew is up to whoever set that. Open starts a kind
 * of equipment with no chips chosen.
 */
#include "client/heroes/wargear/WarGearFilters.h"

#include <algorithm>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/heroes/widgets/Verdict.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/player/goods/EItemType.h"

namespace Trelvane::Client
{
    RECORDS(WarGearFilters)

    namespace
    {
        // Keeps each kind once, in the order of first appearance, which is also the order of the
        // chips.
        void Note(std::vector<EParamType>& kinds, EParamType kind)
        {
            if (std::ranges::count(kinds, kind) == 0)
                kinds.push_back(kind);
        }

        EParamType ImpactOf(const BaseEquipment& item)
        {
            const auto* module = dynamic_cast<const BaseModule*>(&item);
            return module ? module->GetModuleType()->ImpactType : EParamType::None;
        }
    }

    void WarGearFilters::OnWake()
    {
        for (const auto& root : {WeaponFilterRoot, ArmorFilterRoot})
            for (auto* toggle : root->GetComponentsBelow<Toggle>(true))
                toggle->OnChange.Add(this, [this](bool) { ApplyFilters(); });
        // The three orders act as one choice: whichever was touched ends up on and the others off.
        // Clicking the active one switches it off, and the loop puts it on again. SetSilently
        // matters here, since a write that raised OnChange would run this handler anew.
        for (const auto& order : {OrderCost, OrderDate, OrderCP})
            order->OnChange.Add(this,
                                [this, order](bool)
                                {
                                    for (const auto& other : {OrderCost, OrderDate, OrderCP})
                                        other->SetSilently(other.Get() == order.Get());
                                    ApplyFilters();
                                });
    }

    void WarGearFilters::ApplyFilters()
    {
        AudioCollection::UiClick();
        OnChange();
    }

    // Drops the chosen sets and impacts along with the remembered powers; the toggles themselves
    // keep their state.
    void WarGearFilters::Open(EEquipmentType kind)
    {
        WeaponFilterRoot->SetActive(kind == EEquipmentType::Weapon);
        ArmorFilterRoot->SetActive(kind == EEquipmentType::Armor);
        SelectedComplects.clear();
        SelectedModules.clear();
        ForgetPowers();
    }

    bool WarGearFilters::AllowItemByFilters(const BaseEquipment& item) const
    {
        // A filter that is off lets everything pass, and those that are on must all be met: with
        // one-hand and melee both on, only one-handed melee weapons remain.
        const auto passes = [](const Link<Toggle>& filter, bool isMet) { return isMet || !filter->IsOn(); };
        if (const auto* armor = dynamic_cast<const BaseArmor*>(&item))
            return passes(ArmorFilterLight, armor->ArmorType == EArmorType::Light) &&
                   passes(ArmorFilterMiddle, armor->ArmorType == EArmorType::Medium) &&
                   passes(ArmorFilterHeavy, armor->ArmorType == EArmorType::Heavy);

        const auto* weapon = dynamic_cast<const BaseWeapon*>(&item);
        const auto* type = weapon ? weapon->Type() : nullptr;
        // What is neither armor nor a weapon with a type is judged by its impact alone, and an
        // empty choice lets it through.
        if (!type)
            return SelectedModules.empty() || std::ranges::count(SelectedModules, ImpactOf(item)) > 0;
        // Shields answer only to their own filter and not to the two for hands, so a one-handed
        // shield fails FilterOneHand.
        return passes(FilterShields, type->IsShield()) &&
               passes(FilterOneHand, type->WeaponHands == EWeaponHands::OneHand && !type->IsShield()) &&
               passes(FilterTwoHand, type->IsTwoHand() && !type->IsShield()) &&
               passes(FilterMelle, type->AttackType == EAttackType::Melee) &&
               passes(FilterRanged, type->AttackType == EAttackType::Ranged) &&
               passes(FilterMagic, type->AttackType == EAttackType::Magic) &&
               passes(FilterNormal, type->WeaponSize == EWeaponSize::None) &&
               passes(FilterExotic, type->WeaponSize == EWeaponSize::Small);
    }

    // What is chosen stays on offer, so that it can be switched off when nothing is left.
    void WarGearFilters::Narrow(Items& items, bool isForMerge)
    {
        // Impacts are gathered before anything is dropped and sets only afterwards. With impacts A
        // and B present and A chosen, B is still offered, while a set found only on dropped items
        // is not, unless it is chosen.
        std::vector<EParamType> impacts, sets;
        for (const auto& item : items)
            if (item->GetItemType() == EItemType::Module)
                Note(impacts, ImpactOf(*item));
        const auto isChosen = [this](const auto& set) { return std::ranges::count(SelectedComplects, set->Id) > 0; };
        std::erase_if(items,
                      [&](const auto& item)
                      {
                          // A merge ignores the toggles and the impacts but still heeds the sets.
                          // The check for an empty choice is needed because none_of would
                          // otherwise drop every item.
                          return (!isForMerge && !AllowItemByFilters(*item)) ||
                                 (!SelectedComplects.empty() && std::ranges::none_of(item->Complects, isChosen));
                      });
        for (const auto& item : items)
            for (const auto& set : item->Complects)
                Note(sets, set->Id);
        for (const auto kind : SelectedModules)
            Note(impacts, kind);
        for (const auto kind : SelectedComplects)
            Note(sets, kind);

        const auto apply = [this] { ApplyFilters(); };
        // Both pools put their chips under the same root, so the colour tells impacts from sets.
        modulesFilters_.ShowAll(impacts, *FilterPrefab, *ComplectFilterRoot, [&](EParamType kind, auto& chip)
                                { chip.Init(kind, SelectedModules, apply, Verdict::Better()); });
        complectFilters_.ShowAll(sets, *FilterPrefab, *ComplectFilterRoot, [&](EParamType kind, auto& chip)
                                 { chip.Init(kind, SelectedComplects, apply, Verdict::Plain()); });
    }

    void WarGearFilters::Order(Items& items, EEquipmentPlace place)
    {
        // Each power is worked out once and kept by item id, as the sort asks for it many times.
        // The id says nothing of the place, so the kept values must be forgotten before another
        // place is sorted.
        if (OrderCP->IsOn())
            for (const auto& item : items)
                if (!powers_.contains(item->_id))
                    powers_[item->_id] = PlayerModel::GetBattlePotentialDelta(item, place);
        // Highest first, and equals keep their order. at() relies on the loop above having filled
        // in each item.
        std::ranges::stable_sort(
            items, std::greater(), [this](const auto& item)
            { return OrderCP->IsOn()     ? powers_.at(item->_id)
                     : OrderDate->IsOn() ? item->Date
                                         : item->Price; });
    }
}
