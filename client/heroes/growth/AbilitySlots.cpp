/*
 * Holds the rules for ability slots that several pages need: the colour of an energy, the first
 * slot for a class, and the placing of an ability. Place tries the whole change on a copy of the
 * hero's abilities and repeats it on PlayerModel only if the copy accepts it.
 */
#include "client/heroes/growth/AbilitySlots.h"

#include "client/core/player/PlayerModel.h"
#include "client/heroes/widgets/Verdict.h"
#include "client/lobby/LobbyMessages.h"
#include "client/toolkit/looks/Colors.h"
#include "client/ui/ReplyWait.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/OperationCode.h"

namespace Trelvane::Client
{
    Color AbilitySlots::ColorOf(EAbilityEnergy energy)
    {
        constexpr Color Morale{0.35f, 0.65f, 1, 1};
        return energy == EAbilityEnergy::Rage     ? Verdict::Worse()
               : energy == EAbilityEnergy::Morale ? Morale
                                                  : Colors::TRYellow;
    }

    int AbilitySlots::GetFirstSlot(EAbility ability)
    {
        // Tiers count from 1 and each skips two slots: tier 1 starts at 0, tier 2 at 2, tier 3 at
        // 4.
        return (PlayerClassCollection::GetData(PlayerAbilityCollection::Get(ability).Class).Tier - 1) * 2;
    }

    void AbilitySlots::Place(Component& asker, int position, EAbility ability)
    {
        const auto& hero = *PlayerModel::I->Character;
        auto trial = hero.Abilities;

        // Without a free point it takes the place of the one that stands there, or only moves.
        std::vector<EAbility> leaving;
        if (trial.GetAbilitiesCount() >= hero.GetAbilityPoints())
        {
            const auto& group = trial.GetEnergyAbilyties(PlayerAbilityCollection::Get(ability).Energy);
            const auto present = position < 0 ? EAbility::None : group.at(static_cast<size_t>(position));
            // It already stands there, so nothing is asked of the server.
            if (present == ability)
                return;
            // Only what the copy really held is noted, so an ability that is new to the hero is
            // not removed later.
            for (const auto held : {present, ability})
                if (held != EAbility::None && trial.RemoveAbility(held))
                    leaving.push_back(held);
        }
        if (!trial.AddAbility(position, ability, hero.GetAbilityPoints()))
            return LobbyMessages::Tell("AbilityNoRoom", hero.GetAbilityPoints());
        // Removals go first, as in the trial, because they free the point that the addition needs.
        for (const auto held : leaving)
            PlayerModel::I->RemoveAbility(held);
        PlayerModel::I->AddAbility(position, ability);
        ReplyWait::Begin(asker, OperationCode::AddAbility);
    }
}
