#pragma once

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct Character;
    struct OperationParty;

    // Another player's hero and party attack the player's party.
    struct OperationPartyAttack
    {
        Ref<OperationParty> Party;
        Ref<OperationParty> Enemy;
        Ref<Character> EnemyHero;

        FIELDS(Party, Enemy, EnemyHero)
    };
}
