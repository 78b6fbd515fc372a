/*
 * A click loads the melting scene, whose own component makes sure of an armour, if it can, before
 * it switches the screen.
 */
#include "client/craft/melting/TempLoadMelt.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/start/LoadingSystem.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/ui/UIController.h"
#include "common/equipment/BaseArmor.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"

namespace Trelvane::Client
{
    RECORDS(TempLoadMelt, CraftMeltRoom)

    void TempLoadMelt::Click()
    {
        LoadingSystem::LoadCraftMeltRoom();
    }

    void CraftMeltRoom::OnStart()
    {
        // A reference to the controller's own field, so the first match ends further choosing.
        // Without a scheme it stays empty, and the melting screen hides itself.
        auto& chosen = PreCraftController::I->Armor;
        for (const auto& armor : PlayerModel::I->Inventory->OfType<BaseArmor>())
            if (!chosen && armor->IsScheme)
                chosen = armor;
        UIController::I->SwitchScreen(EScreen::MeltUI, false, ESubScreen::None, false);
    }
}
