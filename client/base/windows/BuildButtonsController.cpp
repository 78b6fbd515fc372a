/*
 * Connects the buttons of the placing bar to CapsuleManager and fits the bar to the building being
 * placed. The handlers are set once in OnWake and carry no building, so Show can be called again
 * for another one without setting them anew.
 */
#include "client/base/windows/BuildButtonsController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/windows/BuildingSkinsController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/Attention.h"
#include "client/ui/ReplyWait.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(BuildButtonsController)

    void BuildButtonsController::OnWake()
    {
        // Landing runs inside a wait tied to the BuildingAction operation, while the other three
        // buttons call the manager directly.
        SceneComponentsExt::SetOnClick(
            *OkBtn, [this]
            { ReplyWait::During(*OkBtn, OperationCode::BuildingAction, [] { CapsuleManager::I->CapsuleLand(); }); });
        SceneComponentsExt::SetOnClick(*RotBtn, [] { CapsuleManager::I->RotationCapsule(); });
        SceneComponentsExt::SetOnClick(*NextBtn, [] { CapsuleManager::I->OnClickNextForm(); });
        SceneComponentsExt::SetOnClick(*CancelBtn, [] { CapsuleManager::I->Close(); });
    }

    void BuildButtonsController::OnEnable()
    {
        // The list was here: another tap on it would build, or drop what he has chosen.
        for (const auto& button : {OkBtn, RotBtn, NextBtn, CancelBtn})
            button->RestUnderFinger(Attention::Surprise);
    }

    void BuildButtonsController::Show(const Building& building)
    {
        // With a single free form there is nothing to switch to, so the button is hidden.
        NextBtn->SetActive(BuildingExt::FreeFormsCount(building.Id) > 1);
        Skins->SetActive(building.IsUpgrading());
        Title->SetActive(!building.IsUpgrading()); // the looks lie there
        Title->Content = TextLocalExt::Name(building.Id);
        // The looks are hidden for such a building, so there is nothing to fill.
        if (!building.IsUpgrading())
            return;
        Skins->Show(*building.Type(), building.Form,
                    [](const BuildingType& look, int form)
                    {
                        // The chosen look becomes a new building with its own id and form; the one
                        // passed to Show is left unchanged. SetTurret then puts it in place of the
                        // current dummy.
                        const auto other = MakeRef<Building>();
                        other->Id = look.Id;
                        other->Form = form;
                        CapsuleManager::I->SetTurret(other, true);
                    });
    }
}
