/*
 * Lists the player's running operations, one pooled row for each, with the leader's health, the
 * counts of units and the time to the next move. The list controller listens to two events of the
 * server and rebuilds the rows from PlayerModel on either. Each row keeps its operation, so that
 * OnFrame can refresh the time between those events. A row can also start an operation whose party
 * is still in its initial state.
 */
#include "client/socialmap/informers/InfoOperationHeroesController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ReplyWait.h"
#include "common/operations/OperationParty.h"
#include "common/operations/PlayerOperation.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Times.h"

namespace Trelvane::Client
{
    RECORDS(InfoOperationHeroImageController, InfoOperationHeroesController)

    namespace
    {
        // Of drones or of allies: how many there are, and how many could be.
        std::string CountUnits(const OperationParty& party, bool isDron)
        {
            // With two drone members of 3 and 5 units the first number is 8 and the second twice
            // MaxPartySlotSize: slots that hold no member do not add to what could be.
            int count = 0, stacks = 0;
            for (const auto& member : party.Members)
                if (member->IsDron() == isDron)
                {
                    count += member->Count;
                    ++stacks;
                }
            return fmt::format("{}/{}", count, stacks * OperationParty::MaxPartySlotSize);
        }
    }

    void InfoOperationHeroesController::OnWake()
    {
        ServerController::Game->OnOperations.Add(this, &InfoOperationHeroesController::OnOperations);
        ServerController::Game->OnOperationParty.Add(this,
                                                     [this](const Ref<OperationParty>&)
                                                     {
                                                         // A party may be reported before the operations are
                                                         // in the model, and OnOperations reads them without
                                                         // a check of its own.
                                                         if (PlayerModel::I->Operations)
                                                             OnOperations();
                                                     });
    }

    void InfoOperationHeroesController::OnOperations()
    {
        std::vector<Ref<PlayerOperation>> running;
        for (const auto& operation : PlayerModel::I->Operations->Operations)
            if (operation->Party && !operation->Party->IsDisable)
                running.push_back(operation);
        Pool.ShowAll(running, *Prefab, *Root,
                     [](const auto& operation, InfoOperationHeroImageController& row) { row.Show(operation); });
    }

    void InfoOperationHeroImageController::Show(const Ref<PlayerOperation>& operation)
    {
        // Has to be set before ShowTime, which reads it.
        operation_ = operation;
        const auto party = ServerComponentsExt::GetToShow(operation->Party);
        const auto& lider = party->Lider;
        Image->Sprite = ImageHp->Sprite = ImageExt::GetSprite(lider ? lider->Id : EMob::No);
        // A damage coefficient of 0.4 gives a health of 0.6: ImageHp turns red and Image is filled
        // to 0.6. A coefficient of -0.25 gives 1.25: ImageHp turns green and Image is filled to 1
        // / 1.25 = 0.8, which keeps the fill within 1. Without a leader the health is 0, so Image
        // is empty.
        const float health = lider ? 1 - lider->HpDmgCoef() : 0;
        ImageHp->Color = health > 1 ? Color::Green : Color::Red;
        Image->FillAmount = health > 1 ? 1 / health : health;
        DronText->Content = CountUnits(*party, true);
        AllyText->Content = CountUnits(*party, false);
        StateImage->Sprite = ImageExt::GetSpriteState(*party);
        // The picture and counts come from the party that GetToShow returns, but the command below
        // sends operation->Party.
        StartButton->SetActive(party->State == EOperationPartyState::Init);
        SceneComponentsExt::SetOnClick(*StartButton,
                                       [this, operation]
                                       {
                                           ServerController::Game->SendOperationStart(*operation, operation->Party, -1);
                                           // The button is hidden as soon as the command is sent,
                                           // so a second tap cannot send it twice. If the reply
                                           // says it was not done, the callback shows the button
                                           // again.
                                           StartButton->SetActive(false);
                                           ReplyWait::Begin(
                                               *this, OperationCode::OperationCommand, [this](bool isDone)
                                               { StartButton->SetActive(!isDone); }, "OperationLeaderAway");
                                       });
        ShowTime();
    }

    void InfoOperationHeroImageController::OnFrame()
    {
        // A row that has not been shown yet has no operation, and ShowTime would dereference null.
        if (operation_ && tick_.Frame())
            ShowTime();
    }

    void InfoOperationHeroImageController::ShowTime()
    {
        // The time to the next round is the same for all rows; GetMoveTime turns it into that of
        // this operation.
        const int toNextRound = Times::GlobalSecondsFromNow(PlayerModel::I->Operations->NextRound);
        Text->Content = Times::ToTimeStringHS(operation_->GetMoveTime(toNextRound));
    }
}
