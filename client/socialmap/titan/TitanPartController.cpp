/*
 * Shows one titan part as free, in progress or completed, and lets a player with a ticket claim a
 * free one. SelectPart is static and takes the button, so that the builders' rows can send the
 * same request through it. Tickets are read when the part is shown, so a change in them is seen
 * only after another Show.
 */
#include "client/socialmap/titan/TitanPartController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/TitanPart.h"
#include "common/social/requests/TitanCommand.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    RECORDS(TitanPartController)

    namespace
    {
        // Null both when there is no terra player and when that player has no social data, so
        // callers test one result.
        Ref<PlayerSocialism> Social()
        {
            const auto& holding = PlayerModel::I->TerraPlayer;
            return holding ? holding->Social : nullptr;
        }
    }

    bool TitanPartController::HasTicket()
    {
        const auto social = Social();
        return social && social->TitanBilets > 0;
    }

    void TitanPartController::Show(const Ref<TitanPart>& part, int index)
    {
        Part = part;
        Index = index;
        const bool isFree = part->PlayerId.empty();
        ProgressImage->FillAmount = part->GetProgress();
        PartButton->SetActive(!part->IsCompleted());
        ProgressImage->SetActive(!part->IsCompleted() && !isFree);
        PartButton->IsInteractable = isFree && HasTicket();
        // A view may be shown again for another part, so a taken one has to drop the handler of a
        // free one.
        if (isFree)
            SceneComponentsExt::SetOnClick(*PartButton, [this, index] { SelectPart(*PartButton, index); });
        else
            PartButton->OnClick.Clear();
    }

    void TitanPartController::SelectPart(Button& button, int index)
    {
        // Disabled before anything is sent, so a second tap can't send twice. It stays so until a
        // later Show, even when nothing was sent.
        button.IsInteractable = false;
        const auto social = Social();
        if (!social || social->IsTitanBuild())
            return;
        ServerController::Game->SendSocialTitan(ETitanCommand::SelectPart, index);
        GameEvents::OnTitanBilet(); // it takes the player's ticket
    }
}
