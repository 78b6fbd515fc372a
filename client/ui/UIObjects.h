#pragma once

#include "client/lobby/DefeatUIController.h"
#include "client/lobby/LootBoxesUIController.h"
#include "client/lobby/LootboxUIController.h"
#include "client/ui/DisconnectController.h"
#include "client/ui/LootgetController.h"

namespace Trelvane::Client
{
    // The windows of the game, each made when it is first asked for.
    struct UIObjects
    {
        static Platform::Link<LootboxUIController> Lootbox();
        static Platform::Link<LootBoxesUIController> Lootboxes();
        static Platform::Link<LootgetController> Lootget();
        static Platform::Link<DisconnectController> Disconnect();
        static Platform::Link<DefeatUIController> Defeat();

        static bool HasDefeat(); // it has been made already
        static bool IsDefeatActive();
    };
}
