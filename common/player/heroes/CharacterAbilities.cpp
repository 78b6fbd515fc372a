/*
 * Places, moves, removes and counts a hero's abilities in three groups of six slots. AddAbility
 * checks the points first, then picks the group by energy and the lowest allowed slot by class
 * tier, and changes the slots only when a target has been found. Nothing but the slots is stored:
 * the number of points spent is counted from them each time.
 */
#include "common/player/heroes/CharacterAbilities.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Common
{
    RECORDS(CharacterAbilities)

    namespace
    {
        // The first slot that abilities of a class may take, by its tier.
        int GetFirstSlot(const PlayerAbility& ability)
        {
            // Tier 1 may use slots 0 to 5, tier 2 slots 2 to 5, and other tiers slots 4 and 5. A
            // class that the collection does not know throws.
            const auto* type = PlayerClassCollection::Classes().TryGet(ability.Class);
            if (!type)
                throw std::invalid_argument(
                    fmt::format("No class {0} for {1}", NameOf(ability.Class), NameOf(ability.Id)));
            return type->Tier == 1 ? 0 : type->Tier == 2 ? 2 : 4;
        }
    }

    bool CharacterAbilities::AddAbility(int position, EAbility abiId, int abilityPoints)
    {
        // The count covers all three groups and includes an ability that is only being moved, so a
        // move needs a spare point too.
        if (GetAbilitiesCount() >= abilityPoints)
            return false;
        const auto& ability = PlayerAbilityCollection::Get(abiId);
        // Whatever is neither Rage nor Morale lands in Passive here, whereas GetEnergyAbilyties
        // throws for an unknown energy.
        auto& group = ability.Energy == EAbilityEnergy::Rage     ? Rage
                      : ability.Energy == EAbilityEnergy::Morale ? Morale
                                                                 : Passive;
        const int first = GetFirstSlot(ability);
        const auto begin = group.begin() + first;
        auto slot = group.end();
        if (position == -1) // the slot that the ability leaves is free as well
            slot = std::find_if(begin, group.end(), [abiId](EAbility a) { return a == EAbility::None || a == abiId; });
        else if (position >= first && position < AbiCount)
            slot = group.begin() + position;
        // Also reached with a position out of range: for tier 2, positions 1 and 6 both leave slot
        // at the end.
        if (slot == group.end())
            return false;
        // Must come before the write: removal empties the first match, which could otherwise be
        // the slot just filled. Another ability in the target slot is overwritten.
        RemoveAbility(group, abiId);
        *slot = abiId;
        return true;
    }

    bool CharacterAbilities::RemoveAbility(EAbility abi)
    {
        // Stops at the first group that holds the ability.
        return RemoveAbility(Rage, abi) || RemoveAbility(Morale, abi) || RemoveAbility(Passive, abi);
    }

    bool CharacterAbilities::RemoveAbility(Group& group, EAbility abi)
    {
        const auto slot = std::ranges::find(group, abi);
        if (slot == group.end())
            return false;
        *slot = EAbility::None;
        return true;
    }

    int CharacterAbilities::GetAbilitiesCount() const
    {
        int count = 0;
        for (const auto* group : {&Rage, &Morale, &Passive})
            count += AbiCount - static_cast<int>(std::ranges::count(*group, EAbility::None));
        return count;
    }

    CharacterAbilities::Group& CharacterAbilities::GetEnergyAbilyties(EAbilityEnergy energy)
    {
        switch (energy)
        {
        case EAbilityEnergy::Rage: return Rage;
        case EAbilityEnergy::Morale: return Morale;
        case EAbilityEnergy::Passive: return Passive;
        // Reached when the int overload casts a number that is no energy.
        default: throw std::out_of_range("energy");
        }
    }

    CharacterAbilities::Group& CharacterAbilities::GetEnergyAbilyties(int energy)
    {
        return GetEnergyAbilyties(static_cast<EAbilityEnergy>(energy));
    }

    std::string CharacterAbilities::ToString() const
    {
        return Serialization::ToJsonMin(*this);
    }
}
