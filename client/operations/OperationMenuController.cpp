/*
 * Fills the menu with a button for each pack of the shared list; a click sends that pack as a gift
 * to the player for whom the menu was opened. The trophies are counted once per opening and decide
 * for all the buttons alike whether they can be pressed.
 */
#include "client/operations/OperationMenuController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialPacks.h"

namespace Trelvane::Client
{
    RECORDS(OperationMenuController)

    void OperationMenuController::Show(const SocialMapPlayerController& player)
    {
        const bool canGive = PlayerModel::I->GetMoney(ECurrency::Trofey) > 1;
        // The id and the pack are captured by value, because a click comes long after Show and its
        // references are gone.
        Buttons.ShowAll(PacksList::Packs(), *ButtonsPrefab, *ButtonsRoot,
                        [canGive, id = player.SocMapPl->Id](const Pack& pack, ImageInformerController& view)
                        {
                            view.Show("1", ImageExt::GetSprite(*pack->Name),
                                      [id, pack] { ServerController::Game->SendGift(id, pack->PacksName); });
                            view.Button->SetInteractable(canGive);
                        });
        SetActive(true);
    }
}
