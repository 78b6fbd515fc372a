/*
 * Keeps the button's visibility in step with inventory and bonus updates, and on a press runs the
 * printer routine, whose callback switches the screen.
 */
#include "client/craft/weapons/ButtonEnterCraftWeapon.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"

namespace Trelvane::Client
{
    RECORDS(ButtonEnterCraftWeapon)

    void ButtonEnterCraftWeapon::OnEnable()
    {
        // EnterCraftWeapon sets this and nothing else clears it, so each enabling must.
        isInEnter_ = false;
        Listen(PlayerModel::I->OnUpdateInventory, &ButtonEnterCraftWeapon::Check);
        Listen(ServerController::Game->OnUpdateBonuses, &ButtonEnterCraftWeapon::Check);
        Check();
    }

    void ButtonEnterCraftWeapon::Check()
    {
        // Without a PreCraftController the button is hidden.
        MolotOn->SetActive(PreCraftController::I && !PreCraftController::I->CalcListWeaponForCraft().empty());
    }

    void ButtonEnterCraftWeapon::EnterCraftWeapon()
    {
        // exchange returns the old value, so a second press before the next enabling does nothing.
        if (!std::exchange(isInEnter_, true))
            UIPlayController::I->Run(UIPlayController::I->ShowPrinter(
                [] { UIController::I->SwitchScreen(EScreen::WeaponCraftUI, false, ESubScreen::None, true); }));
    }
}
