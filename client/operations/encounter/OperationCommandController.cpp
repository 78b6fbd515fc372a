/*
 * Offers an order that sends one party along a path, with its price if it has one, and gives it
 * when the button is pressed. Show sets the picture and the click, and ShowOffer chooses words and
 * price from the state of the party. GiveOrder changes the party before the server has answered,
 * and the reply handler restores it after a refusal and has the offers drawn anew.
 */
#include "client/operations/encounter/OperationCommandController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/operations/encounter/OperationCommandsController.h"
#include "client/operations/encounter/OperationEncounterImageController.h"
#include "client/operations/encounter/OperationEncounterInfoController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIObjects.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/PlayerOperation.h"
#include "common/player/goods/ECurrency.h"
#include "common/protocol/requests/OperationCommand.h"
#include "common/protocol/results/PartyUserResult.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(OperationCommandController)

    void OperationCommandController::Show(const Ref<PlayerOperation>& operation, const Ref<PartyUserResult>& user,
                                          const OperationPath& path)
    {
        const auto goal = operation->GetEncounter(path.Next).Id;
        // A goal that is still unknown gets a question mark.
        EnImage->Sprite =
            goal == EOperationEncounter::None ? Sprites::Get(&Sprites::NeonQuestionBig) : ImageExt::GetSprite(goal);
        SceneComponentsExt::SetOnClick(*Button, [this, operation, user, path] { GiveOrder(operation, user, path); });
        // Lets a late reply see whether this row still stands for the same user.
        shown_ = user;
        ShowOffer(*operation, *user, path);
    }

    // The list shows the new way at once, and the old one again when the server refuses.
    void OperationCommandController::GiveOrder(const Ref<PlayerOperation>& operation, const Ref<PartyUserResult>& user,
                                               const OperationPath& path)
    {
        // A copy of the party itself, since a second reference would change along with it below.
        const auto before = MakeRef<OperationParty>(*user->Party);
        ServerController::Game->SendOperationCommandToPlayer(*operation, EOperationCommand::CommandToPlayer, user->Id,
                                                             path.Next);
        // No second order can be given from this button while the first one waits for its reply.
        Button->SetInteractable(false);
        // The player's own party takes the target directly; that of another player takes it as a
        // commander's order.
        if (ServerComponentsExt::IsMainPlayer(*user))
            user->Party->SetTarget(path.Next, *operation);
        else
            user->Party->SetTargetByCommander(path.Next);
        UIObjects::EncounterInfo()->ShowOperationParties();
        ReplyWait::Begin(*Button, OperationCode::OperationCommand,
                         [this, operation, user, before](bool isDone)
                         {
                             auto& window = *UIObjects::EncounterInfo();
                             // After a lost connection the new way is left as it is, since that
                             // failure is not a refusal.
                             if (!isDone && ServerController::Game->State() != Network::EClientState::Disconnected)
                             {
                                 // The list is drawn again after the old party is back, or it
                                 // would go on showing the new way.
                                 user->Party = before;
                                 window.ShowOperationParties();
                             }
                             Button->RestFor(1); // it may offer to take the order back by now, for another price
                             // The offers are drawn again just when their list is open and this
                             // row has not passed to another user.
                             if (const auto& orders = window.Encounter->Commands; orders->IsActive() && shown_ == user)
                                 orders->Show(operation, user);
                         });
    }

    void OperationCommandController::ShowOffer(const PlayerOperation& operation, const PartyUserResult& user,
                                               const OperationPath& path)
    {
        const auto& party = *user.Party;
        const bool isOwn = ServerComponentsExt::IsMainPlayer(user);
        // Used for giving an order to another player and for taking one back, in different
        // currencies.
        const int cost = EnumsExtensions::GetMoveCost(user.Zvanie, path.Time);
        // Checked before the target, so while a commander's order stands, each path offers to
        // cancel it.
        if (party.State == EOperationPartyState::ByCommander)
        {
            InfoText->Content = TextResource::ОтменитьПриказ;
            return ShowPrice(ECurrency::Power, cost);
        }
        // The way already chosen is named, but cannot be ordered again.
        if (party.Target == path.Next)
            return ShowFree(TextResource::ВыбранныйМаршрут, false);
        if (!isOwn)
        {
            InfoText->Content = TextResource::ОтдатьПриказ;
            return ShowPrice(ECurrency::Trofey, cost);
        }
        // A target other than Prev means that the party has a way already. Changing it costs one
        // more than the time of the new path: 4 for a time of 3.
        if (party.Target != party.Prev)
        {
            InfoText->Content = TextResource::ИзменитьПриказ;
            return ShowPrice(ECurrency::Power, path.Time + 1);
        }
        // What is left is the player's own party without a chosen way, which pays nothing.
        const auto& encounter = operation.GetEncounter(path.Next);
        // The order matters: an unknown place is named as such before its force is looked at, and
        // a fight comes before an exit or a camp.
        ShowFree(encounter.Id == EOperationEncounter::None ? TextResource::ИсследоватьЛокацию
                 : encounter.Force >= 1                    ? TextResource::ПрисоединитьсяКСражению
                 : operation.GetEncounterPoint(path.Next).Type == EOperationPoint::Exit ? TextResource::ВенутьсяНаБазу
                                                                                        : TextResource::ВенутьсяВЛагерь,
                 true);
    }

    void OperationCommandController::ShowFree(const std::string& info, bool isOpen)
    {
        InfoText->Content = info;
        Button->SetInteractable(isOpen);
        // Clears the price that an earlier offer may have left in this row.
        PriceImage->Sprite = Sprites::Get(&Sprites::Invisible);
        PriceText->Content = "";
    }

    void OperationCommandController::ShowPrice(ECurrency currency, int price)
    {
        PriceImage->Sprite = ImageExt::GetSprite(currency);
        // The price is shown even when the player cannot pay it; the button is then off.
        Button->SetInteractable(PlayerModel::I->CanBuy(currency, price));
        PriceText->Content = std::to_string(price);
    }
}
