/*
 * Lists the gifts that trophies can buy, either for a player on the social map or for a member of
 * an operation's party. Both forms of Show first store in again_ how to repeat themselves, then
 * fill the pooled buttons and write the number of trophies. A tap sends the gift to the server,
 * starts waiting for the reply and draws the list again. A change of currency also repeats the
 * last Show, so that the buttons open and close with the player's balance.
 */
#include "client/socialmap/menus/MenuTrofeyController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ReplyWait.h"
#include "common/operations/OperationParty.h"
#include "common/operations/PlayerOperation.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/requests/OperationCommand.h"
#include "common/social/SocialPacks.h"
#include "common/social/requests/SocialGiftCommand.h"

namespace Trelvane::Client
{
    RECORDS(MenuTrofeyController)

    namespace
    {
        int Trophies()
        {
            return PlayerModel::I->GetMoney(ECurrency::Trofey);
        }

        // Sets whether the button can be pressed and the opacity of its picture together, so a
        // closed gift is also seen to be closed.
        void Open(ImageInformerController& view, bool isOpen)
        {
            constexpr float dim = 0.35F;
            view.Button->IsInteractable = isOpen;
            view.InfoImage->SetAlpha(isOpen ? 1 : dim);
        }
    }

    void MenuTrofeyController::OnEnable()
    {
        Listen(ServerController::Game->OnUpdateCurrency,
               [this](auto&&...)
               {
                   // The copy is needed because Show assigns again_ while the call is still
                   // running. Run directly, the function would destroy its own captures, and with
                   // them the operation and party that Show received by reference. Before the
                   // first Show it is empty and nothing happens.
                   if (const auto again = again_) // which begins anew
                       again();
               });
    }

    void MenuTrofeyController::Show(const SocialMapPlayerController& player, int count)
    {
        // The player's view is held through a link and tested first, so a currency update that
        // comes after the view has gone draws nothing.
        again_ = [this, to = Link(&player), count]
        {
            if (to)
                Show(*to, count);
        };
        Buttons.ShowAll(
            PacksList::Packs(), *ButtonsPrefab, *ButtonsRoot,
            [&](const Pack& pack, ImageInformerController& view)
            {
                // A count of zero closes the gifts however many trophies there are, unless locks
                // are switched off in the constants, which opens them regardless of both.
                const bool isOpen = (Trophies() > pack->Price && count > 0) || !MainConstants::IsLockEnabled;
                const auto send = [this, pack, count, to = Link(&player), view = Link(&view)]
                {
                    view->LastUseTime = Times::Now;
                    view->Click = true;
                    view->Button->RestFor(1); // each tap is a present, and paid
                    ServerController::Game->SendSocialGift(to->SocMapPl->Id, *pack, ESocialMapGiftCommand::CreateGift);
                    ReplyWait::Begin(*this, OperationCode::SocialGift, {}, "ChatNotGiven");
                    Show(*to, count);
                };
                view.Show(ImageExt::GetSprite(pack->PacksName), std::to_string(pack->Price),
                          std::to_string(pack->Name->Count), isOpen, send);
                Open(view, isOpen);
            });
        CountTrofey->Content = std::to_string(Trophies());
        SetActive(true);
    }

    void MenuTrofeyController::Show(const Ref<PlayerOperation>& operation, const Ref<OperationParty>& party)
    {
        // Operation and party are captured by value, so the redraw needs no test like the one for
        // a player's view.
        again_ = [this, operation, party] { Show(operation, party); };
        // A copy of the list is taken, because the gold pack is removed from it for parties and
        // the shared list must keep that pack for the other Show.
        auto packs = PacksList::Packs();
        std::erase_if(packs, [](const Pack& pack) { return pack->PacksName == ESocialPacks::Gold; });
        Buttons.ShowAll(packs, *ButtonsPrefab, *ButtonsRoot,
                        [&](const Pack& pack, ImageInformerController& view)
                        {
                            const auto send = [this, pack, operation, party, view = Link(&view)]
                            {
                                view->Button->RestFor(1);
                                ServerController::Game->SendOperationCommandToPlayer(
                                    *operation, EOperationCommand::Gift, party->PlayerId, ToNumber(pack->PacksName));
                                ReplyWait::Begin(*this, OperationCode::OperationCommand, {}, "OperationNotGiven");
                                Show(operation, party);
                            };
                            view.Show(ImageExt::GetSprite(pack->PacksName), std::to_string(pack->Price),
                                      std::to_string(pack->Name->Count), true, send);
                            // Show was given true above, so the closed state comes from here.
                            // Trophies alone decide; neither a count nor the lock constant plays a
                            // part.
                            Open(view, Trophies() > pack->Price);
                        });
        CountTrofey->Content = std::to_string(Trophies());
        SetActive(true);
    }
}
