#pragma once

#include "client/lobby/DefeatUIController.h"
#include "client/lobby/LootboxUIController.h"
#include "client/ui/LootgetController.h"

namespace Trelvane::Client
{
    // The windows of the game, each made when it is first asked for.
    struct UIObjects
    {
        static LootboxUIController* Lootbox();
        static LootgetController* Lootget();
        static DefeatUIController* Defeat();

        static bool HasDefeat(); // it has been made already
        static bool IsDefeatActive();
    };
}
