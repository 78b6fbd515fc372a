/*
 * Keeps the last received items and redraws their rows when the items, the buildings data or the
 * bonuses change. The last two matter because each row chooses its buttons by them.
 */
#include "client/lobby/shop/MarketUIController.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "common/protocol/EServerCommand.h"

namespace Trelvane::Client
{
    RECORDS(MarketUIController)

    void MarketUIController::OnEnable()
    {
        // Listening starts before GetMarket is sent, so the answer finds its handler; until then
        // the kept items are shown.
        Listen(ServerController::Game->OnMarket, [this](const Market& market) { Show(market); });
        Listen(ServerController::Game->OnBuildingsData, [this] { Show(); });
        Listen(ServerController::Game->OnUpdateBonuses, [this] { Show(); });
        Show();
        ServerController::Game->SendAddBonus(EServerCommand::GetMarket);
    }

    void MarketUIController::Show(const Market& market)
    {
        prize_ = market.Items;
        Show();
    }

    void MarketUIController::Show()
    {
        Items.ShowInExists(prize_, *LootRoot,
                           [](const MarketItem& item, MarketItemController& row) { row.Show(item); });
    }
}
