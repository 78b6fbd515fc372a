#include "client/craft/melting/MeltResoultWindow.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/DataLoader.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "common/equipment/BaseArmor.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/OperationCode.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(MeltResoultWindow)

    void MeltResoultWindow::Init(int recieptXp, Ref<BaseArmor> armor, int potr, int plus)
    {
        armorBase_ = std::move(armor);
        StarAllow = armorBase_->StarsForMelt;
        FinishPrizeLabel->Content = armorBase_->GetName();
        ArmorNameField->SetContent(armorBase_->GetAutorName());
        // A lock that was won may have brought more than the furnaces took.
        priceMelt->Content = LocalText::Get("MeltSpent", std::max(potr, 0));
        priceArmor->Content = LocalText::Get("MeltGained", plus);
        RecivedXp->Content = fmt::format("{0} {1} {2}", TextResource::СковатьИПолучить, recieptXp, TextResource::Опыта);
        Show(DataLoader::LoadRaceArmor(*armorBase_, 3));
    }

    // After a lost connection he may try again; a refusal would be the same the next time.
    void MeltResoultWindow::On_ClickFinish()
    {
        ShowTable();
        if (std::exchange(isSent_, true))
            return;
        // Where nobody has signed yet, the field shows a word of this player's language for it.
        if (ArmorNameField->Content() != armorBase_->GetAutorName())
            armorBase_->AutorName = ArmorNameField->Content();
        ServerController::Game->SendEndMelting(*armorBase_);
        ReplyWait::Begin(*ExitButton, OperationCode::EndMelting,
                         [this](bool isDone)
                         {
                             isSent_ =
                                 isDone || ServerController::I->CurrentState == Network::EClientState::JoinedLobby;
                             if (isSent_)
                                 CraftCommon::LeaveTo(EScreen::InnerUI, ESubScreen::InnerCraftMelting);
                         });
    }
}
