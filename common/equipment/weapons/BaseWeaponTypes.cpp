/*
 * Serves the weapon table from data built on first use and then kept for the rest of the run.
 * Rows() is read once into the map of Weapons(), WeaponsList() holds pointers into that map, and
 * UsualWeapons() narrows a copy of that list. Lookups by id or name return pointers into the same
 * map, so callers share these entries and must not free them.
 */
#include "common/equipment/weapons/BaseWeaponTypes.h"

#include <algorithm>

#include "common/equipment/weapons/BaseWeapon.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    const OrderedMap<EWeapon, BaseWeaponType>& BaseWeaponTypes::Weapons()
    {
        // The lambda runs on the first call only; C++ makes that initialisation thread-safe. The
        // map must not change afterwards, since the lists below hold addresses of its values.
        static const auto weapons = []
        {
            OrderedMap<EWeapon, BaseWeaponType> map;
            // Two rows with the same Id would leave only the later one, because the assignment
            // overwrites.
            for (const auto& row : Rows())
                map[row.Id] = row;
            return map;
        }();
        return weapons;
    }

    const std::vector<const BaseWeaponType*>& BaseWeaponTypes::WeaponsList()
    {
        static const auto list = []
        {
            std::vector<const BaseWeaponType*> types;
            // Binding by reference matters here: the address of a copy would dangle after each
            // pass.
            for (const auto& [id, type] : Weapons())
                if (id != EWeapon::NoWeapon)
                    types.push_back(&type);
            return types;
        }();
        return list;
    }

    const std::vector<const BaseWeaponType*>& BaseWeaponTypes::UsualWeapons()
    {
        static const auto list = []
        {
            // Plain auto copies the list, so the erasing below leaves WeaponsList() intact.
            auto types = WeaponsList();
            std::erase_if(types,
                          [](const auto* type)
                          {
                              // For instance, Net and Pointer are Regular in the table but drop
                              // out as Magic, while Pulsar, Regular and Ranged, stays.
                              return type->Chance != ERarety::Regular || type->AttackType == EAttackType::Magic ||
                                     type->IsShield();
                          });
            return types;
        }();
        return list;
    }

    const BaseWeaponType* BaseWeaponTypes::Type(EWeapon weapon)
    {
        const auto& type = CollectionsExtensions::TryGetValueOrDefaultLog(Weapons(), weapon);
        // An empty Name marks the lookup's default value, so a table row without a name would
        // count as not found. NoWeapon has a name and therefore gives a real entry, not nullptr.
        return type.Name.empty() ? nullptr : &type;
    }

    const BaseWeaponType* BaseWeaponTypes::TypeByName(std::string_view name)
    {
        // Walks the whole map, as it is keyed by id; the match is exact, including case.
        for (const auto& [id, type] : Weapons())
            if (type.Name == name)
                return &type;
        CLog::ActualInfo("There is no weapon type " + std::string(name));
        return nullptr;
    }

    // Unknown ids are skipped, so the result can be shorter than names and its indexes need not
    // match. Each weapon is made as Regular, whatever the group of its kind.
    std::vector<Ref<BaseWeapon>> BaseWeaponTypes::GetWeapons(std::span<const EWeapon> names)
    {
        std::vector<Ref<BaseWeapon>> weapons;
        for (const auto* type : GetWeaponsTypes(names))
            if (type)
                weapons.push_back(type->ToWeapon(ERarety::Regular, -1));
        return weapons;
    }

    // Keeps one entry per name in the same order, repeats included, with nullptr for an unknown
    // id; callers must check each pointer.
    std::vector<const BaseWeaponType*> BaseWeaponTypes::GetWeaponsTypes(std::span<const EWeapon> names)
    {
        std::vector<const BaseWeaponType*> types;
        for (const auto name : names)
            types.push_back(Type(name));
        return types;
    }
}
