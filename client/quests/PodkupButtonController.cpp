/*
 * Fills the bribe panel for one boss: the waiting time, the price against what the player owns,
 * and a button that sends the command. The values are computed once per Show, so a later change
 * needs another call.
 */
#include "client/quests/PodkupButtonController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/requests/BossComand.h"
#include "common/terra/TerraBoss.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(PodkupButtonController)

    void PodkupButtonController::Show(const Ref<TerraBoss>& boss)
    {
        // With 600 until the bribe and 200 until the action, 400 remain and are added to the text
        // as the wait.
        const int wait = boss->GetTimeToPodkup() - boss->TimeToAction; // he attacks at the end of his last step
        const int cost = boss->GetPodkupCost();
        const int have = PlayerModel::I->Player->Collections.GetCollectionCount(boss->Podkup);
        PodkupText->Content = TextResource::НаправитьПереговорщиковСЦельюОтложитьНападение;
        if (wait > 0)
            PodkupText->Content += " " + LocalText::Get("HudBribeLater", Times::ToTimeStringHM(wait));
        PodkupCost->Content = fmt::format("{0}/{1}", have, cost);
        PodkupCollection->Sprite = ImageExt::GetSprite(boss->Podkup);
        // Both conditions must hold: owning 3 of 5 shows "3/5" and leaves the button off even when
        // the time has come.
        PodkupButton->SetInteractable(wait < 0 && have >= cost);
        // The handler keeps its own reference to the boss, so the command goes to the one shown
        // here.
        SceneComponentsExt::SetOnClick(*PodkupButton,
                                       [this, boss]
                                       {
                                           ServerController::Game->SendBossCommand(boss, EBossComand::Podkup);
                                           ReplyWait::Begin(*PodkupButton, OperationCode::BossAction);
                                       });
    }
}
