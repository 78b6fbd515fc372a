/*
 * Shows the player's running bonuses and a timed starter pack offer, both redrawn once a second
 * while the component is enabled. Show refills pooled views from the active bonuses; ShowOffer
 * keeps one offer button under the same Root, creating or destroying it as its conditions change.
 */
#include "client/ui/hud/PlayerActiveBonusesController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/shop/EShopItem.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(PlayerActiveBonusesController)

    void PlayerActiveBonusesController::OnEnable()
    {
        Repeat(0, 1,
               [this]
               {
                   Show();
                   ShowOffer();
               });
    }

    void PlayerActiveBonusesController::Show()
    {
        Pool.ShowAll(PlayerModel::I->Player->Bonuses.ActiveBonuses, *Prefab, *Root,
                     [this](const PlayerActiveBonus& bonus, InfoImageController& view)
                     {
                         // Stop is a remaining count for counted bonuses and a moment in global
                         // seconds for the others, so left has a meaning only for the latter.
                         const int left = Times::GlobalSecondsFromNow(bonus.Stop);
                         if (!bonus.IsCount() && left < 1)
                             ServerController::Game->SendAddBonus(EServerCommand::StopActiveBonus);
                         view.Show(ImageExt::GetSprite(bonus.Id),
                                   bonus.IsCount() ? std::to_string(bonus.Stop) : Times::ToTimeStringHS(left));
                         // Moves the view behind its siblings. Done in list order, this leaves the
                         // bonuses in that order, after the starter pack.
                         view.GetObject().SetSiblingIndex(Root->ChildCount());
                     });
    }

    void PlayerActiveBonusesController::ShowOffer()
    {
        constexpr int offerSeconds = 24 * 3600;
        const auto& player = *PlayerModel::I->Player;
        const auto registered = player.Account.RegistrationDateTime.Ticks / Times::TicksInGlobalSecond; // by its clock
        // Seconds until a day after registration: one hour after it, 86400 - 3600 = 82800 are
        // left. The start constant is subtracted before the cast, so that only the smaller
        // difference has to fit an int.
        const int left =
            Times::GlobalSecondsFromNow(static_cast<int>(registered - Times::GlobalStartConst) + offerSeconds);
        if (left < 0 || player.Features.HasFeature(EShopItem::StarterPack))
        {
            if (starterPack_)
                starterPack_->DestroyObject();
            return;
        }
        if (!starterPack_)
        {
            // Cloned and bound once; later calls only rewrite the time.
            starterPack_ = Clone(StarterPackPrefab, {.Parent = Root});
            starterPack_->Button->OnClick.Add(
                this, [] { UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopStarterPacks); });
        }
        starterPack_->Text->Content = Times::ToTimeStringHMS(left);
    }
}
