#pragma once

#include <string>
#include <vector>

#include "base/DateTime.h"
#include "base/Ref.h"
#include "common/player/IEntity.h"
#include "common/player/heroes/LevelingSystem.h"

namespace Trelvane::Common
{
    enum class EModuleType : int;
    enum class ETrigger : int;
    struct BaseArmor;
    struct BaseElementType;
    struct BaseEquipment;
    struct BaseModule;

    // The configuration that the server sends, and the catalogues from which equipment is made by name.
    struct DomainConfiguration : IEntity
    {
        DateTime CreateDateTime;
        DateTime UpdateDateTime;
        bool Current = false;

        FIELDS_AFTER(IEntity, CreateDateTime, UpdateDateTime, Current)

        // Experience that takes a hero from the level before to this one.
        static const std::vector<int> CharacterLevelsExperience;
        static const std::vector<int> CharacterCraftLevelsExperience;

        static const std::vector<LevelReward> HeroLevelRewards;
        static const std::vector<LevelReward> CraftLevelRewards;

        DomainConfiguration() = default; // as loaded from the store
        static DomainConfiguration Create();

        // The catalogues are the same for every configuration.
        static const std::vector<Ref<BaseArmor>>& Armors();
        static const std::vector<Ref<BaseModule>>& Modules();
        static Ref<BaseModule> NewModule(const BaseModule& sample); // one that works
        static const std::vector<const BaseElementType*>& GetElements();
        static const BaseElementType* GetElementType(const std::string& id);
        static const BaseElementType* GetElementTypeStatic(const std::string& id) { return GetElementType(id); }
        static std::vector<Ref<BaseArmor>> GetArmorsData(); // a new one of each type

        // New modules of these types, in the order of the catalogue.
        static std::vector<Ref<BaseModule>> GetModules(const std::vector<EModuleType>& names);

        // A new weapon, module or armour of that name; the sharpening is for weapons.
        static Ref<BaseEquipment> GetEquipmentByName(const std::string& equipment, int prok);

        // Gives experience to an ally or a drone; true when that raised its level, by one at most.
        static bool AddAllyDronExperience(int add, int limit, int& exp, int& lvl, int coef);
    };
}
