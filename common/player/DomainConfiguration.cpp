/*
 * Builds the configuration record and makes equipment by name or by type. The armour and module
 * catalogues are built once, on first use, and then shared, so callers who want a piece of their
 * own get a copy through NewModule or Clone, while weapons are made from their type. A lookup by
 * name tries weapons, then modules, then armour. The experience rule for allies and drones is here
 * too, and works on the caller's own counters.
 */
#include "common/player/DomainConfiguration.h"

#include <algorithm>

#include "base/Records.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    RECORDS(DomainConfiguration)

    namespace
    {
        // Returns a copy of the first pointer in the list whose piece has this name, or null when
        // there is none. It serves plain pointers and Refs alike, so the element type must be
        // constructible from nullptr. The search is linear and the name must match exactly.
        template <class List>
        typename List::value_type FindByName(const List& list, const std::string& name)
        {
            const auto found = std::ranges::find_if(list, [&](const auto& piece) { return piece->Name == name; });
            return found == list.end() ? nullptr : *found;
        }
    }

    // Unlike the default constructor, this gives a fresh id, equal creation and update times from
    // a single reading of the clock, and marks the record as current.
    DomainConfiguration DomainConfiguration::Create()
    {
        DomainConfiguration configuration;
        configuration.NewId();
        configuration.CreateDateTime = configuration.UpdateDateTime = DateTime::UtcNow();
        configuration.Current = true;
        return configuration;
    }

    // Makes one plain piece for each value of EArmorType, differing in type alone. Each call
    // builds new objects; Armors keeps one such set as the catalogue.
    std::vector<Ref<BaseArmor>> DomainConfiguration::GetArmorsData()
    {
        std::vector<Ref<BaseArmor>> all;
        for (const auto type : ValuesOf<EArmorType>())
            all.push_back(MakeRef<BaseArmor>(type, ERarety::Regular, 0, EArmorStructure::Metall, EHeroRace::Admar));
        return all;
    }

    // The list is built by the first call and kept until the program ends. The list is const but
    // its pieces are shared, so a change to one of them would show for every later reader.
    const std::vector<Ref<BaseArmor>>& DomainConfiguration::Armors()
    {
        static const auto armors = GetArmorsData();
        return armors;
    }

    // Built once in the same way as Armors. Pass a module from here through NewModule before
    // handing it out.
    const std::vector<Ref<BaseModule>>& DomainConfiguration::Modules()
    {
        static const auto modules = BaseModuleTypes::GetModulesData();
        return modules;
    }

    // A copy has no effect until its quality is set again.
    Ref<BaseModule> DomainConfiguration::NewModule(const BaseModule& sample)
    {
        const auto module = std::static_pointer_cast<BaseModule>(sample.Clone());
        // The sample's own Prok is set again, so the copy keeps the same quality.
        module->SetProk(sample.Prok);
        return module;
    }

    // Walks the catalogue and not the names, so a type named twice does not give its modules
    // twice, and a type that the catalogue lacks is passed over.
    std::vector<Ref<BaseModule>> DomainConfiguration::GetModules(const std::vector<EModuleType>& names)
    {
        std::vector<Ref<BaseModule>> chosen;
        for (const auto& module : Modules())
            if (std::ranges::find(names, module->Type) != names.end())
                chosen.push_back(NewModule(*module));
        return chosen;
    }

    // The first match wins, so a weapon hides a module or armour of the same name. A name found
    // nowhere gives null, which callers must check.
    Ref<BaseEquipment> DomainConfiguration::GetEquipmentByName(const std::string& equipment, int prok)
    {
        CLOG(Info, fmt::format("GetEquipmentByName: {0} {1}", equipment, prok));
        if (const auto* weapon = FindByName(BaseWeaponTypes::WeaponsList(), equipment))
            return weapon->ToWeapon(ERarety::Regular, prok);
        if (const auto module = FindByName(Modules(), equipment))
            return NewModule(*module);
        // The catalogue piece is shared, so the caller gets a clone of it.
        const auto armor = FindByName(Armors(), equipment);
        return armor ? armor->Clone() : nullptr;
    }

    const std::vector<const BaseElementType*>& DomainConfiguration::GetElements()
    {
        return BaseElementTypes::ElementsTypesList();
    }

    const BaseElementType* DomainConfiguration::GetElementType(const std::string& id)
    {
        return BaseElementTypes::Type(id);
    }

    // The counters are the caller's and change in place. With lvl 1, exp 90, add 20, coef 10 and a
    // table entry of 1000 for level 2, exp becomes 110, the level needs 100, and the result is lvl
    // 2 with exp 10. Experience beyond that stays in exp until a later call, since one call raises
    // one level at most. coef must not be zero.
    bool DomainConfiguration::AddAllyDronExperience(int add, int limit, int& exp, int& lvl, int coef)
    {
        exp += add;
        // Experience is added before this test, so it goes on growing at the limit while the level
        // stays.
        if (lvl >= limit)
            return false;
        // The table is read at the level to be reached. With at(), a limit beyond the end of the
        // table ends in an exception and not in a stray read.
        const int needed = CharacterLevelsExperience.at(static_cast<size_t>(lvl) + 1) / coef;
        if (exp < needed)
            return false;
        ++lvl;
        exp -= needed;
        return true;
    }
}
