#pragma once

#include <array>
#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    enum class EAbility : int;
    enum class EAbilityEnergy : int;

    // The abilities that a hero has placed: three groups by energy, with six slots each. EAbility::None is an
    // empty slot.
    struct CharacterAbilities
    {
        static constexpr int AbiCount = 6;
        using Group = std::array<EAbility, AbiCount>;

        Group Rage{};
        Group Morale{};
        Group Passive{};

        FIELDS(Rage, Morale, Passive)

        // Puts an ability into its energy's group, moving it when it is there already; position -1 takes the
        // first free slot that its class may use. False, and nothing changed, when the points are used up, the
        // position is not for this class or no slot is free.
        bool AddAbility(int position, EAbility abiId, int abilityPoints);

        // Empties the first slot that holds the ability.
        bool RemoveAbility(EAbility abi);
        static bool RemoveAbility(Group& group, EAbility abi);

        int GetAbilitiesCount() const;
        Group& GetEnergyAbilyties(EAbilityEnergy energy);
        Group& GetEnergyAbilyties(int energy);

        std::string ToString() const;
    };
}
