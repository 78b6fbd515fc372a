/*
 * Places a trader at a market and hangs a sign over him that opens the shop. Landing only arranges
 * for him to come once the player has entered; AddTorgovec then spawns him, shows the sign and
 * adjusts the market's own unit. The end of a battle shows the sign again, and the trader goes
 * when the market is destroyed.
 */
#include "client/battle/buildings/TerraMarketController.h"

#include "base/Records.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/holding/PlayerAlly.h"

namespace Trelvane::Client
{
    RECORDS(TerraMarketController)

    void TerraMarketController::OnLanded()
    {
        // The trader is spawned through the player's allies, so it has to wait for the player.
        GameEvents::DoOnPlayerEnter(this, [this] { AddTorgovec(); });
    }

    void TerraMarketController::OnEnable()
    {
        // A battle may end before the trader has come; ShowOpenMarket does nothing then, and
        // AddTorgovec shows the sign later.
        Listen(GameEvents::OnBattleFinish, &TerraMarketController::ShowOpenMarket);
    }

    void TerraMarketController::OnDestroy()
    {
        // The trader is an object of his own, spawned by the allies' system, so the market has to
        // remove him itself.
        if (Marketer)
            Marketer->DestroyObject();
    }

    void TerraMarketController::AddTorgovec()
    {
        constexpr int level = 4;

        // Keeps a second call from spawning another trader while the first is there.
        if (Marketer)
            return;
        const auto trader = MakeRef<PlayerAlly>();
        trader->Id = EMob::Marketer;
        trader->Lvl = level;
        Marketer =
            PlayerLinks::PlayerAllies->SpawnAlly(trader, &GetTransform(), Position(), {}, true, EMoveType::MoveToOwner);
        // Only after Marketer is set, as the sign hangs on his transform and is skipped without
        // him.
        ShowOpenMarket();
        Unit().SetIsShowHealth(EShowHealth::Hide);
        // On nobody's land it would be an enemy: its own trader would fight it, and keep each battle open.
        if (Unit().GetEFraction() != EFraction::Player)
            Unit().SetFraction(EFraction::Neutral);
    }

    void TerraMarketController::ShowOpenMarket()
    {
        if (Marketer && UIImages::I)
            UIImages::I->ShowFloatImage(Marketer->GetTransform(), Sprites::Get(&Sprites::Question), "", &OpenMarket,
                                        true);
    }

    // Needs nothing of this market, so it can be handed to the sign as a plain function.
    void TerraMarketController::OpenMarket()
    {
        UIPlayController::I->ShowShopWithCategory(ESubScreen::OuterMarket);
    }
}
