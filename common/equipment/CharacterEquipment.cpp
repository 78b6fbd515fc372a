/*
 * Puts items on and off a hero, switches weapon pairs, finds worn items and adds up their totals.
 * PutOn first lets CheckWearAvailibility settle the real place, then empties the places that
 * WhatNeedTakeOff lists and stores the item last. The searches and totals read the slots directly
 * or through lists kept in cache_. None of the changing methods here clears that cache, so a
 * caller does it after a change and before asking for lists or totals. The alternate pair takes
 * part in SwitchCombination alone.
 */
#include "common/equipment/CharacterEquipment.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>

#include "common/equipment/weapons/BaseWeaponType.h"

namespace Trelvane::Common
{
    namespace
    {
        // Puts the item where that one is, if it is of the same kind.
        template <class Item>
        void Replace(Ref<Item>& worn, const Ref<BaseEquipment>& newItem)
        {
            // The cast also gives null for an empty newItem, so a slot cannot be cleared this way.
            // The check comes before the assignment, which leaves the worn item in place when it
            // throws.
            auto same = std::dynamic_pointer_cast<Item>(newItem);
            if (!same)
                throw std::invalid_argument("an item can only be replaced by one of its kind");
            worn = std::move(same);
        }
    }

    // ---- wearing ----

    bool CharacterEquipment::IsRangedAndMagic(const BaseWeaponType& a, const BaseWeaponType& b)
    {
        // Both orders are tested, so callers may pass the two weapons either way round. A melee
        // weapon goes with either sort.
        return (a.AttackType == EAttackType::Ranged && b.AttackType == EAttackType::Magic) ||
               (a.AttackType == EAttackType::Magic && b.AttackType == EAttackType::Ranged);
    }

    // The place asked for is a wish, and the answer may be the other hand. A one-handed weapon
    // asked for the left hand goes to the right one while that is empty, and a shield asked for
    // the right hand goes to the left. Callers must go on with the answer, as PutOn does.
    EEquipmentPlace CharacterEquipment::CheckWearAvailibility(const BaseEquipment& equipment,
                                                              EEquipmentPlace place) const
    {
        using enum EEquipmentPlace;
        if (place == EEquipmentPlace::Armor)
            return dynamic_cast<const BaseArmor*>(&equipment) ? place : None;
        const auto* weapon = dynamic_cast<const BaseWeapon*>(&equipment);
        const auto* type = weapon ? weapon->Type() : nullptr;
        if (!type || (place != LeftHand && place != RightHand))
            return None;
        // A right weapon for which IsKulak holds counts as an empty hand, so it stands in the way
        // of nothing.
        const auto* right = RightWeapon && !RightWeapon->IsKulak() ? RightWeapon->Type() : nullptr;
        // A shield is refused beside a two-handed weapon instead of pushing it out.
        // WhatNeedTakeOff relies on this, since for a shield it empties just the left hand.
        if (type->IsShield())
            return right && right->IsTwoHand() ? None : LeftHand;
        // In these cases the new weapon must take the place of the right one. With a gun in the
        // right hand, a staff asked for the left is sent right, so the gun comes off and the two
        // are not worn together.
        if (!right || type->IsTwoHand() || right->IsTwoHand() || IsRangedAndMagic(*type, *right))
            return RightHand;
        // The wish counts from here on: the right hand is taken, both weapons are one-handed and
        // they do not clash.
        return place;
    }

    // Expects the place that CheckWearAvailibility answered, as it does not test again whether the
    // item may go there. The places listed may already be empty.
    std::vector<EEquipmentPlace> CharacterEquipment::WhatNeedTakeOff(const BaseEquipment& equipment,
                                                                     EEquipmentPlace place) const
    {
        using enum EEquipmentPlace;
        // PutOn has turned None away before it gets here, so this meets direct callers.
        if (place == None || place == Inventary)
            throw std::out_of_range("place");
        if (place == EEquipmentPlace::Armor)
            return dynamic_cast<const BaseArmor*>(&equipment) ? std::vector{place} : std::vector<EEquipmentPlace>{};
        const auto* weapon = dynamic_cast<const BaseWeapon*>(&equipment);
        const auto* type = weapon ? weapon->Type() : nullptr;
        if (!type)
            return {};
        // A two-handed weapon is stored in the right hand alone, yet both hands have to be free
        // for it.
        if (type->IsTwoHand())
            return {LeftHand, RightHand};
        if (type->IsShield())
            return {LeftHand};

        // The other hand is emptied when the two would be a gun and a staff.
        const auto other = place == RightHand ? LeftHand : RightHand;
        // Coming from PutOn, a clash can be found in the left hand only, because one with the
        // right weapon has already moved the target to RightHand. With a gun on the left, a staff
        // for the right hand gives both places.
        const auto& otherWeapon = place == RightHand ? LeftWeapon : RightWeapon;
        const auto* otherType = otherWeapon ? otherWeapon->Type() : nullptr;
        return otherType && IsRangedAndMagic(*type, *otherType) ? std::vector{place, other} : std::vector{place};
    }

    // Empties the slot and hands its reference to the caller in one step. An empty slot and a
    // place that is not worn both give nullptr.
    Ref<BaseEquipment> CharacterEquipment::TakeOff(EEquipmentPlace place)
    {
        switch (place)
        {
        case EEquipmentPlace::Armor: return std::exchange(Armor, nullptr);
        case EEquipmentPlace::LeftHand: return std::exchange(LeftWeapon, nullptr);
        case EEquipmentPlace::RightHand: return std::exchange(RightWeapon, nullptr);
        default: return nullptr;
        }
    }

    // Empty places add nothing, so the result can be shorter than the list of places.
    std::vector<Ref<BaseEquipment>> CharacterEquipment::TakeOffEqipmentFromPlaces(
        const std::vector<EEquipmentPlace>& places)
    {
        std::vector<Ref<BaseEquipment>> removed;
        for (const auto place : places)
            if (auto item = TakeOff(place))
                removed.push_back(std::move(item));
        return removed;
    }

    // The item must not be null. When it cannot be worn, nothing changes and the result goes back
    // as it was made. Putting a two-handed weapon on over a sword and a shield targets the right
    // hand and returns the shield, then the sword.
    WearingResult CharacterEquipment::PutOn(const Ref<BaseEquipment>& equipment, EEquipmentPlace place)
    {
        WearingResult result;
        const auto target = CheckWearAvailibility(*equipment, place);
        if (target == EEquipmentPlace::None)
            return result;
        result.Success = true;
        // The old items must come off before the new one is stored, or the new one would be taken
        // out of its slot and returned with them.
        result.TakeOffEquipments = TakeOffEqipmentFromPlaces(WhatNeedTakeOff(*equipment, target));
        // The unchecked casts hold because CheckWearAvailibility answers Armor just for a
        // BaseArmor and a hand just for a BaseWeapon.
        if (target == EEquipmentPlace::Armor)
            Armor = std::static_pointer_cast<BaseArmor>(equipment);
        else
            (target == EEquipmentPlace::LeftHand ? LeftWeapon : RightWeapon) =
                std::static_pointer_cast<BaseWeapon>(equipment);
        return result;
    }

    // A second right weapon is required, and the test precedes both swaps so that a throw leaves
    // the pairs whole. The second left hand may be empty; the left hand is then empty after the
    // switch.
    void CharacterEquipment::SwitchCombination()
    {
        if (!RightWeaponAlt)
            throw std::logic_error("No alt weapon");
        std::swap(RightWeapon, RightWeaponAlt);
        std::swap(LeftWeapon, LeftWeaponAlt);
    }

    // Looks through the right hand, the left hand, the armour and then its modules, and stops at
    // the first match. An unknown id changes nothing and raises no error.
    void CharacterEquipment::ReplaceEquipment(const std::string& id, const Ref<BaseEquipment>& newEquipment)
    {
        const auto isIt = [&](const auto& item) { return item && item->_id == id; };
        if (isIt(RightWeapon))
            return Replace(RightWeapon, newEquipment);
        if (isIt(LeftWeapon))
            return Replace(LeftWeapon, newEquipment);
        if (!Armor)
            return;
        if (isIt(Armor))
            return Replace(Armor, newEquipment);
        // The modules are taken by reference from the parts themselves, so that Replace writes
        // into the slot of the part and not into a copied list.
        for (const auto& part : Armor->ArmorParts)
            for (auto& module : part->Modules)
                if (isIt(module))
                    return Replace(module, newEquipment);
    }

    // ---- finding ----

    Ref<BaseEquipment> CharacterEquipment::GetEquipment(EEquipmentPlace place) const
    {
        // An empty slot gives nullptr, but a place that is not worn throws, unlike in TakeOff.
        switch (place)
        {
        case EEquipmentPlace::Armor: return Armor;
        case EEquipmentPlace::LeftHand: return LeftWeapon;
        case EEquipmentPlace::RightHand: return RightWeapon;
        default: throw std::invalid_argument("GetEquipment from " + NameOf(place));
        }
    }

    // Collects the items anew instead of using GetAllEqipments, so it finds the right item even
    // when the cache has not been cleared after a change. Modules of parts out of action are
    // searched too.
    Ref<BaseEquipment> CharacterEquipment::GetEquipment(const std::string& id) const
    {
        auto items = GetNonModules();
        if (Armor)
            std::ranges::copy(Armor->GetModules(false), std::back_inserter(items));
        const auto found = std::ranges::find_if(items, [&](const auto& item) { return item && item->_id == id; });
        return found == items.end() ? nullptr : *found;
    }

    // The order is armour, right weapon, left weapon. Empty slots are left out, so callers may use
    // each entry without a null test.
    std::vector<Ref<BaseEquipment>> CharacterEquipment::GetNonModules() const
    {
        std::vector<Ref<BaseEquipment>> items;
        for (const Ref<BaseEquipment>& item :
             {Ref<BaseEquipment>(Armor), Ref<BaseEquipment>(RightWeapon), Ref<BaseEquipment>(LeftWeapon)})
            if (item)
                items.push_back(item);
        return items;
    }

    // The optional tells a list not yet built from an empty one, so a hero without armour is not
    // worked out again. The reference holds until the cache is cleared.
    const std::vector<Ref<BaseModule>>& CharacterEquipment::GetActiveModules() const
    {
        if (!cache_.ActiveModules)
            cache_.ActiveModules = Armor ? Armor->GetModules(true) : std::vector<Ref<BaseModule>>();
        return *cache_.ActiveModules;
    }

    const std::vector<Ref<BaseEquipment>>& CharacterEquipment::GetActiveEqipments() const
    {
        if (!cache_.ActiveEqipments)
        {
            auto items = GetNonModules();
            std::ranges::copy(GetActiveModules(), std::back_inserter(items));
            cache_.ActiveEqipments = std::move(items);
        }
        return *cache_.ActiveEqipments;
    }

    const std::vector<Ref<BaseEquipment>>& CharacterEquipment::GetAllEqipments() const
    {
        if (!cache_.AllEqipments)
        {
            auto items = GetNonModules();
            if (Armor)
                std::ranges::copy(Armor->GetModules(false), std::back_inserter(items));
            cache_.AllEqipments = std::move(items);
        }
        return *cache_.AllEqipments;
    }

    // Each complect is paired with the item that carries it, because its value is asked for with
    // that item. One item appears as often as it has complects.
    std::vector<std::pair<Ref<BaseEquipment>, Ref<EquipmentComplect>>> CharacterEquipment::GetComplects(
        bool active) const
    {
        std::vector<std::pair<Ref<BaseEquipment>, Ref<EquipmentComplect>>> complects;
        for (const auto& item : active ? GetActiveEqipments() : GetAllEqipments())
            for (const auto& complect : item->Complects)
                complects.emplace_back(item, complect);
        return complects;
    }

    bool CharacterEquipment::GetHasStuff() const
    {
        const auto isStaff = [](const Ref<BaseWeapon>& weapon)
        { return weapon && weapon->Type() && weapon->Type()->AttackType == EAttackType::Magic; };
        return isStaff(RightWeapon) || isStaff(LeftWeapon);
    }

    std::string CharacterEquipment::ToString() const
    {
        const auto name = [](const auto& item) { return item ? item->Name : ""; };
        return fmt::format("Armor={0}, RW={1}, LW={2}", name(Armor), name(RightWeapon), name(LeftWeapon));
    }

    // ---- totals ----

    float CharacterEquipment::TotalAnomality() const
    {
        // A mean of up to three means. Weapons of 10 and 20 give 15; with an armour of 30 and no
        // modules the answer is 22.5, and modules of 12 and 18 make it (15 + 30 + 15) / 3 = 20. An
        // empty right hand counts as 0 beside a left weapon, which halves it.
        float weapons = RightWeapon ? RightWeapon->Anomality : 0;
        if (LeftWeapon)
            weapons = (weapons + LeftWeapon->Anomality) * 0.5f;
        if (!Armor)
            return weapons;
        // The parts are walked directly, so modules of parts out of action count here, unlike in
        // the weight and the capacity.
        int count = 0, sum = 0;
        for (const auto& part : Armor->ArmorParts)
            for (const auto& module : part->Modules)
                if (module)
                {
                    ++count;
                    sum += module->ModuleAnomality();
                }
        if (count == 0)
            return (weapons + Armor->Anomality) / 2;
        // The whole sum is turned to float before dividing, or 29 over 2 modules would give 14
        // instead of 14.5.
        return (weapons + Armor->Anomality + static_cast<float>(sum) / static_cast<float>(count)) / 3;
    }

    // Modules of parts out of action and the second pair of weapons add no weight.
    float CharacterEquipment::TotalWeight() const
    {
        float weight = 0;
        for (const auto& item : GetActiveEqipments())
            weight += item->Weight;
        return weight;
    }

    float CharacterEquipment::GetModulesCapacity() const
    {
        int capacity = 0;
        for (const auto& module : GetActiveModules())
            capacity += module->ModuleCapacity();
        return static_cast<float>(capacity);
    }

    // Positive means fire, negative means ice, and electro pushes the result further to the side
    // it is already on. An armour with fire 10, ice 2 and electro 5 gives 4 + 15 = 19; with ice 5
    // it gives -5 - 15 = -20.
    float CharacterEquipment::GetColorDelta() const
    {
        const auto shield = [this](EEnergy energy)
        {
            const auto feature = Armor ? Armor->GetEquipmentEnergy(energy) : nullptr;
            return feature ? feature->GetValue() : 0;
        };
        float energo = shield(EEnergy::Fire) - 3 * shield(EEnergy::Ice);
        float electro = 3 * shield(EEnergy::Electro);
        const auto add = [&](const BaseEquipment& item, float weight)
        {
            const auto feature = item.GetEquipmentEnergy();
            if (!feature)
                return;
            const float value = feature->GetValue() * weight;
            energo += feature->Energy == EEnergy::Fire ? value : feature->Energy == EEnergy::Ice ? -value : 0;
            electro += feature->Energy == EEnergy::Electro ? value : 0;
        };
        // A two-handed weapon weighs 8, as much as two one-handed ones, and a module weighs 1.
        if (RightWeapon)
            add(*RightWeapon, RightWeapon->Type()->IsTwoHand() ? 8 : 4);
        if (LeftWeapon)
            add(*LeftWeapon, 4);
        for (const auto& module : GetActiveModules())
            add(*module, 1);
        // At exact balance electro has no side to strengthen, so the answer is 0 however much of
        // it there is.
        return energo > 0 ? energo + electro : energo < 0 ? energo - electro : 0;
    }

    // Gives whole numbers, right hand first, such as 120/95. Melee weapons are skipped, and the
    // slash appears just between two numbers, so a single ranged weapon gives 120 and none gives
    // an empty text.
    std::string CharacterEquipment::GetRangeDps(const Character& character) const
    {
        std::string text;
        for (const auto& weapon : {RightWeapon, LeftWeapon})
            if (weapon && weapon->Type()->AttackType != EAttackType::Melee)
                text += fmt::format("{0}{1:.0f}", text.empty() ? "" : "/", weapon->GetDps(character));
        return text;
    }
}
