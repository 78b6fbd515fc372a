#pragma once

#include <functional>

#include "base/Event.h"
#include "common/equipment/EArmorPart.h"
#include "common/equipment/combat/Atribute.h"

namespace Trelvane::Common
{
    struct ArmorPart;

    // A member that stays behind when its owner is copied: the copy starts with an empty one.
    template <class T>
    struct Uncopied : T
    {
        using T::operator=;

        Uncopied() = default;
        Uncopied(const Uncopied&) : T() {}
        Uncopied& operator=(const Uncopied&) { return *this; }
    };

    // One armour part of a fighter in battle. V is its full hit points, Coef the filled share and P its casing:
    // the modules of the part fail once it has lost P percent.
    struct ArmorPartCombat : Atribute
    {
        Ref<ArmorPart> Part; // the part of the worn armour; none for a fighter without items
        bool IsDamaged = false;
        bool IsModulesDamaged = false;
        EArmorPart PartName = EArmorPart::Chest;

        FIELDS_AFTER(Atribute, Part, IsDamaged, IsModulesDamaged, PartName)

        // The profile's own reactions come first, then those of the subscribers.
        Uncopied<std::function<void(ArmorPartCombat&)>> OnInnerDamage;
        Uncopied<std::function<void(ArmorPartCombat&)>> OnInnerDamageModules;
        Uncopied<Event<ArmorPartCombat&>> OnDamage;
        Uncopied<Event<ArmorPartCombat&>> OnDamageModules;

        ArmorPartCombat() = default;
        ArmorPartCombat(EParamType type, EArmorPart part) : Atribute(type), PartName(part) {}

        float ProfileHp() const { return V; }
        float Hp() const { return V * Coef; }
        void SetHp(float hp) { SetValue(hp); }

        // Lets the modules fail or recover, and the part break or mend.
        void CheckDamaged();

        std::string GetModulesDamagedColor() const { return IsModulesDamaged ? "f50" : "5f0"; }
        std::string GetDamagedColor() const { return IsModulesDamaged ? "f00" : "0f0"; }
        std::string ToString() const override;
    };
}
