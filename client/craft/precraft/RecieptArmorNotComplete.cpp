/*
 * Shows how far a saved board has come and lets the player choose or delete it. A tap on a board
 * that isn't chosen asks the server for it; a tap on the chosen one opens the question on the
 * parent card. The answer yes deletes it there and here. SetRecieptID must come first, as the
 * other steps use its id and card.
 */
#include "client/craft/precraft/RecieptArmorNotComplete.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "common/craft/BaseReciept.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Client
{
    RECORDS(RecieptArmorNotComplete)

    void RecieptArmorNotComplete::SetRecieptID(const ReceptPreview& rec, ElementBoard& card)
    {
        id_ = rec.Id;
        parentBoard_ = &card;
        receptOn->SetActive(true);
        receptOff->SetActive(false);
        // Progres counts what is left: 0.25 left fills 0.75 and reads 75%. The clamp keeps values
        // outside 0 to 1 from spoiling bar and text.
        fill->FillAmount = std::clamp(1 - rec.Progres, 0.0f, 1.0f);
        progressText->Content = fmt::format("{}%", MathExtensions::Round(fill->FillAmount * 100));
        s_UIPreCraft::I->OnInitRec.Add(this, &RecieptArmorNotComplete::ChangeText);
        // The event tells only of later changes, so the present state is set by hand.
        ChangeText();
    }

    bool RecieptArmorNotComplete::IsChosen() const
    {
        const auto& chosen = s_UIPreCraft::I->ChooseRecept;
        return chosen && chosen->_id == id_;
    }

    void RecieptArmorNotComplete::ChangeText()
    {
        delText->SetActive(IsChosen());
        fill->SetActive(!IsChosen());
    }

    void RecieptArmorNotComplete::Selected()
    {
        if (IsChosen())
            DeleteYesNo();
        else if (!id_.empty())
            ServerController::Game->SendGetReciept(id_); // the screen takes the answer
    }

    void RecieptArmorNotComplete::DeleteYesNo()
    {
        SelectNo(); // the question may still stand for another place
        parentBoard_->DeleteYesNo->SetActive(true);
        parentBoard_->buttonYes->OnClick.Add(this, &RecieptArmorNotComplete::DeleteThisRecept);
        parentBoard_->buttonNo->OnClick.Add(this, &RecieptArmorNotComplete::SelectNo);
    }

    void RecieptArmorNotComplete::SelectNo()
    {
        // Both buttons belong to the card, so the handlers go each time; otherwise a later yes
        // would also run the earlier ones.
        parentBoard_->buttonYes->OnClick.Clear();
        parentBoard_->buttonNo->OnClick.Clear();
        parentBoard_->DeleteYesNo->SetActive(false);
    }

    void RecieptArmorNotComplete::DeleteThisRecept()
    {
        // The question closes first. ForgetSaved puts off the rebuilding of the cards, so the
        // parent card can still be used on the last line.
        SelectNo();
        ServerController::Game->SendDeleteRecept(id_);
        s_UIPreCraft::I->ForgetSaved(id_);
        parentBoard_->Selected();
    }
}
