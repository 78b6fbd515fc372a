/*
 * Draws the row of hero places from the player's data. Each place takes the hero at its own index,
 * or a state worked out from the number of owned slots. The row is drawn again when the player's
 * features change and when a disabled party is reported.
 */
#include "client/heroes/creation/CharactersListControler.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "common/operations/OperationParty.h"
#include "common/player/Player.h"

namespace Trelvane::Client
{
    RECORDS(CharactersListControler)

    void CharactersListControler::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdatePlayerFeatures, &CharactersListControler::OnFeatures);
        Listen(ServerController::Game->OnOperationParty,
               [this](const Ref<OperationParty>& party)
               {
                   if (party->IsDisable) // who has led it is back
                       ShowHeroes();
               });
    }

    void CharactersListControler::ShowHeroes()
    {
        ShowHeroes(*PlayerModel::I->Player);
    }

    void CharactersListControler::ShowHeroes(const Player& player)
    {
        const auto owned = static_cast<size_t>(player.GetFeatureValue(EShopItem::HeroSlots));
        for (size_t i = 0; i < HeroList.size(); ++i)
        {
            auto& slot = *HeroList[i];
            // With 2 heroes and 3 owned slots, places 0 and 1 show heroes, 2 is Open, 3 is ForSell
            // and the later ones are Block.
            if (i < player.Characters.size())
                slot.Show(player.Characters[i]);
            else
                slot.SetState(i < owned ? ESlotState::Open : i == owned ? ESlotState::ForSell : ESlotState::Block);
            slot.Show();
        }
    }
}
