/*
 * Declares the one access point to the weapon kinds, made of static functions over shared tables.
 * The references and pointers handed out lead to data that lives as long as the program, while the
 * two functions that take a span build a new vector on each call.
 */
#pragma once

#include <span>
#include <string_view>

#include "base/OrderedMap.h"
#include "common/equipment/weapons/BaseWeaponType.h"

namespace Trelvane::Common
{
    // All kinds of weapon.
    struct BaseWeaponTypes
    {
        // Same text as the Name in the table row of the bare hand, so TypeByName finds that row
        // with it.
        static constexpr const char* NoWeaponString = "NoWeapon";

        static const OrderedMap<EWeapon, BaseWeaponType>& Weapons();
        static const std::vector<const BaseWeaponType*>& WeaponsList();  // all but the bare hand
        static const std::vector<const BaseWeaponType*>& UsualWeapons(); // common ones without magic and shields
        static const BaseWeaponType* Type(EWeapon weapon);               // nullptr, and a log line, for none
        static const BaseWeaponType* TypeByName(std::string_view name);  // the same

        // This and the next five shortcuts dereference the result of Type() unchecked, so the
        // table must keep a named row for each of these ids.
        static const BaseWeaponType& Goliath() { return *Type(EWeapon::Goliath); }
        static const BaseWeaponType& ResonatorSword() { return *Type(EWeapon::ResonatorSword); }
        static const BaseWeaponType& Leveler() { return *Type(EWeapon::Leveler); }
        static const BaseWeaponType& WavePunch() { return *Type(EWeapon::WavePunch); }
        static const BaseWeaponType& Gladiator() { return *Type(EWeapon::Gladiator); }
        static const BaseWeaponType& NoWeapon() { return *Type(EWeapon::NoWeapon); }

        static std::vector<Ref<BaseWeapon>> GetWeapons(std::span<const EWeapon> names);
        static std::vector<const BaseWeaponType*> GetWeaponsTypes(std::span<const EWeapon> names);

    private:
        // Source rows by value; Weapons() calls it once and keeps its own copies.
        static std::vector<BaseWeaponType> Rows();
    };
}
