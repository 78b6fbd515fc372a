/*
 * Fills the bars of drones and allies and the rows under them. Each bar is two pictures, one for
 * what the player holds and one for that plus what he has ordered, both measured against the same
 * limit. The server's update events drive ShowDrons and ShowAllies, which read everything afresh
 * from PlayerModel and keep nothing between calls.
 */
#include "client/ui/hud/ResourceInformerController.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/hud/MultyProgressInformerController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    RECORDS(ResourceInformerController)

    void ResourceInformerController::OnWake()
    {
        AddDrones->OnClick.Add(this, [] { UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopDrones); });
        AddAllies->OnClick.Add(this, [] { UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopAllies); });
    }

    void ResourceInformerController::OnEnable()
    {
        // ServerController::Game must exist by the time the panel is enabled.
        auto& game = *ServerController::Game;
        Follow(&ResourceInformerController::ShowDrons, game.OnUpdateCurrency, game.OnUpdateDrons, game.OnUpdateSlots);
        Follow(&ResourceInformerController::ShowAllies, game.OnUpdateAllies, game.OnUpdateSlots);
    }

    void ResourceInformerController::ShowDrons()
    {
        const auto& holding = *PlayerModel::I->TerraPlayer;
        // Drones are counted as a currency. With 6 held, 2 on order and a limit of 10, the count
        // bar gets 6 of 10 and the order bar 8 of 10.
        const int held = PlayerModel::I->GetMoney(ECurrency::Drons),
                  all = held + holding.Slots.GetOrderedCount(EOrderType::Dron);
        DronProgressCount->FillAmount = Share(held, holding.Drons.Limit);
        DronProgressOrder->FillAmount = Share(all, holding.Drons.Limit);
        // The button is judged by held and ordered together, so orders under way already count
        // against the limit.
        MultyProgressInformerController::ActivateAddButton(*AddDrones, all, holding.Drons.Limit);
        // Stops at the shorter of the two lists; rows beyond the drones he has keep what they
        // showed.
        for (size_t i = 0; i < std::min(DronsInfo.size(), holding.Drons.Drons.size()); ++i)
            DronsInfo[i]->Show(holding.Drons.Drons[i]);
    }

    void ResourceInformerController::ShowAllies()
    {
        const auto& holding = *PlayerModel::I->TerraPlayer;
        const auto& allies = holding.Allies;
        const int held = allies.CountAll(), all = held + holding.Slots.GetOrderedCount(EOrderType::Ally);
        AllyProgressCount->FillAmount = Share(held, allies.Limit);
        AllyProgressOrder->FillAmount = Share(all, allies.Limit);
        MultyProgressInformerController::ActivateAddButton(*AddAllies, all, allies.Limit);
        // Unlike the drones, this goes through all the rows: one without an ally has its text
        // cleared, or it would keep the number of an ally who is gone.
        for (size_t i = 0; i < AlliesInfo.size(); ++i)
            if (i < allies.Allies.size())
                AlliesInfo[i]->Show(ImageExt::GetSprite(allies.Allies[i]->Id),
                                    std::to_string(allies.Allies[i]->GetAll()));
            else
                AlliesInfo[i]->Text->Content.clear();
    }
}
