#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EAbilityEnergy.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/combat/EParamType.h"

namespace Trelvane::Common
{
    struct PlayerAbility;

    // An ability that helps another one.
    struct PlayerAbilitySynergy
    {
        EAbility AbilityId = EAbility::None;
        EAbilitySynergy SynergyType = EAbilitySynergy::Mechanical;

        const PlayerAbility& GetAbility() const;
        std::string ToString() const { return NameOf(AbilityId); }
    };

    // An ability of a hero class.
    struct PlayerAbility
    {
        EAbility Id = EAbility::None;
        EHeroClass Class = EHeroClass::None;
        EAbilityEnergy Energy = EAbilityEnergy::Rage;
        int Taer = 0; // tier
        EParamType Characteristic = EParamType::None;
        EAbilityEffect Effect = EAbilityEffect::BuffPlus;
        std::vector<PlayerAbilitySynergy> Synergy;

        // At most so many, spread over the types of synergy.
        std::vector<PlayerAbilitySynergy> GetSynergyAbilities(int max) const;
        std::string ToString() const { return NameOf(Id) + " " + NameOf(Class); }
    };

    // All abilities of the hero classes, read from the table of abilities.
    struct PlayerAbilityCollection
    {
        using Table = OrderedMap<EAbility, PlayerAbility>;

        static const Table& Abilities();
        static const PlayerAbility& Get(EAbility id);
        static EAbility GetId(const std::vector<std::string>& row);
        static std::vector<const PlayerAbility*> GetSynergyAbilities(const PlayerAbility& ability);

        // Rows of class, energy, tier, characteristic, effect, ability and six synergy groups.
        static Table Parse(const std::string& text);
    };
}
