/*
 * Shows the CrystalGold sum and uses EBonus::Kristall in two steps: a first click brings up the
 * accept panel, a second sends the request and waits for the reply. A refusal returns to the first
 * step; success announces the sum and closes the window.
 */
#include "client/lobby/shop/KristallBoxController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EBonus.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/OperationCode.h"
#include "common/terra/EMob.h"

namespace Trelvane::Client
{
    RECORDS(KristallBoxController)

    void KristallBoxController::OnEnable()
    {
        // The window may have been closed with the panel up, so it starts from the first step. The
        // known sum is shown at once, and listening begins before GetNds is sent so that its
        // answer is not missed.
        Ask(false);
        OnUpdateCurrencyNds();
        Listen(ServerController::Game->OnCurrencyNds, &KristallBoxController::OnUpdateCurrencyNds);
        ServerController::Game->SendAddBonus(EServerCommand::GetNds);
    }

    void KristallBoxController::OnUpdateCurrencyNds()
    {
        SumTxt->Content = std::to_string(PlayerModel::I->Player->CurrenciesNds.GetCrystalGold());
    }

    void KristallBoxController::Ask(bool isAsking)
    {
        AcceptPanel->SetActive(isAsking);
        Button->SetActive(!isAsking);
    }

    void KristallBoxController::AcceptClick()
    {
        ServerController::Game->SendUsePyramid(EBonus::Kristall);
        // The sum is copied at the click, because OnUpdateCurrencyNds may change the label before
        // the reply comes.
        ReplyWait::Begin(*AcceptBtn, OperationCode::UsePyramid,
                         [this, sum = SumTxt->Content](bool isDone)
                         {
                             if (!isDone)
                                 return Ask(false);
                             UIPlayController::ShowNotification(LocalText::Get("ВыАктивировалиКристалл") + " " + sum,
                                                                EMob::No);
                             UIImages::ShowUIFloatUpTakeAnimation(*AcceptBtn);
                             // Button stays hidden here; the next OnEnable brings it back.
                             AcceptPanel->SetActive(false);
                             UIPlayController::I->CloseCurrentUI();
                         });
    }
}
