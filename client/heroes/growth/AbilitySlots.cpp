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
        return (PlayerClassCollection::GetData(PlayerAbilityCollection::Get(ability).Class).Tier - 1) * 2;
    }

    void AbilitySlots::Place(Component& asker, int position, EAbility ability)
    {
        const auto& hero = *PlayerModel::I->Character;
        if (auto trial = hero.Abilities; !trial.AddAbility(position, ability, hero.GetAbilityPoints()))
            return LobbyMessages::Tell("AbilityNoRoom", hero.GetAbilityPoints());
        PlayerModel::I->AddAbility(position, ability);
        ReplyWait::Begin(asker, OperationCode::AddAbility);
    }
}
