/*
 * Shows the current hero's alternative weapons and asks the server to switch to them. The button
 * only sends the request; the pictures follow when OnUpdateEquipment is raised and Show reads the
 * equipment again.
 */
#include "client/heroes/outfit/WeaponSwitcherController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ReplyWait.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/OperationCode.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(WeaponSwitcherController)

    void WeaponSwitcherController::OnWake()
    {
        SwitchButton->OnClick.Add(this,
                                  [this]
                                  {
                                      // Sent as an AddBonus request, so the button waits for the
                                      // reply with that code.
                                      ServerController::Game->SendAddBonus(EServerCommand::WeaponSwitch);
                                      ReplyWait::Begin(*SwitchButton, OperationCode::AddBonus);
                                  });
    }

    void WeaponSwitcherController::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdateEquipment, &WeaponSwitcherController::Show);
        // Draws the present pair at once, without waiting for the first update.
        Show();
    }

    void WeaponSwitcherController::Show()
    {
        const auto& gear = *PlayerModel::I->Character->Equipment;
        for (const auto& [image, weapon] :
             {std::pair{RightWeaponImage, gear.RightWeaponAlt}, {LeftWeaponImage, gear.LeftWeaponAlt}})
        {
            image->Sprite = weapon ? ImageExt::GetSprite(*weapon) : nullptr;
            // An image without a sprite is switched off, whether the weapon is absent or no
            // picture was found for it.
            image->SetEnabled(image->Sprite != nullptr);
        }
        // The right weapon alone decides: with only a left one the text is still shown.
        InfoText->SetEnabled(!gear.RightWeaponAlt); // the button hides and shows it while it waits
        InfoText->Content = TextResource::Альтернативнаякомбинацияоружий;
    }
}
