/*
 * Draws the tile of one form of a research line. Show asks whether the form before leads on to
 * this one, whether the player's unlocks reach it and whether his league does, and derives the
 * lock, the colours and the buttons from the answers. When all three are met it hands over to
 * ShowCount, which fills the bar and wires the bonus button. Show also stores the type and the
 * form that the click handler reads, so it has to run before a tap.
 */
#include "client/base/windows/BuildingProgressImageController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/lobby/LobbyMessages.h"
#include "client/toolkit/LockExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/MainConstants.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "platform/interface/Theme.h"

namespace Trelvane::Client
{
    RECORDS(BuildingProgressImageController)

    void BuildingProgressImageController::Show(ResearchLine& line, int form, const Research& research,
                                               const PlayerProgress<EBuilding>* progress)
    {
        _level = form;
        _buildingType = line.GetBuildingType();
        // The first form is open from the start; a later one asks the form below it, so form 3
        // asks form 2 whether it can lead on.
        const bool isOpen = form == 0 || line.GetForm(form - 1)->CanNextForm(form - 1);
        const bool isOfHigherLeague =
            MainConstants::IsLockEnabled &&
            Construction::LeagueOf(*PlayerModel::I->Player, *PlayerModel::I->TerraPlayer) < _buildingType->League;
        // Without a progress record no limit applies: the bound becomes MaxForm.
        const bool isUnlocked = form <= (progress ? progress->Form : Construction::MaxForm);
        const bool isAvailable = isOpen && isUnlocked && !isOfHigherLeague;

        SetActive(true);
        // The two locks exclude each other, as one needs isUnlocked and the other its opposite. A
        // higher league raises neither and shows by the colours instead.
        LockExt::ShowLock(GetObject(), !isOpen && isUnlocked && !isOfHigherLeague, "");
        LockExt::ShowLock(GetObject(), !isUnlocked && !isOfHigherLeague, progress ? progress->GetProgress(form) : 0.0F);
        BuildingImage->Sprite = ImageExt::GetSprite(line.Id, form);
        LockExt::ShowLockColor(*BuildingImage, isOpen, isOfHigherLeague);
        BackImage->Color = isOfHigherLeague ? Color{0.6F, 0.6F, 0.6F} : Color::White; // what he can have is brighter
        LineImage->SetActive(form > 0);
        LineImage->Color = isAvailable ? Colors::ActiveGeen : Colors::InactiveGray;
        BuildingButton->IsInteractable = isAvailable;
        ProgressText->SetActive(isAvailable);
        ProgressImage->FillAmount = 1;
        ProgressImage->Color = Theme::Current().ColorOf(isAvailable ? "Live" : "LineOff"); // full, but not done
        UskorButton->SetActive(false);
        if (isAvailable)
            ShowCount(research, !progress || progress->Form > form);
    }

    void BuildingProgressImageController::ShowCount(const Research& research, bool isNextUnlocked)
    {
        const int need = MainConstants::BuildingsForLevelCount(_level);
        const bool isLast = _level >= Construction::MaxForm;
        // The casts keep the fraction: 3 of 12 fill a quarter and read 3/12. The last form has no
        // next one to count towards, so its text is the bare number.
        ProgressImage->FillAmount = static_cast<float>(research.Count) / static_cast<float>(need);
        ProgressText->Content = isLast ? std::to_string(research.Count) : fmt::format("{0}/{1}", research.Count, need);
        UskorButton->SetActive(!isLast && research.Count < need);
        // The id is copied into the handler, so it doesn't depend on what _buildingType points to
        // when the tap comes.
        SceneComponentsExt::SetOnClick(
            *UskorButton,
            [this, id = ToNumber(_buildingType->Id), isNextUnlocked]
            {
                if (isNextUnlocked)
                    ReplyWait::During(*UskorButton, OperationCode::UseBonus, [id]
                                      { UIPlayController::I->DoUskor(EBonus::UskorXpBuilding, id, nullptr, true); });
                else // he would pay for a form that stays locked
                    LobbyMessages::Tell("BaseFormLocked");
            });
    }

    void BuildingProgressImageController::OnBuildingButtonClick()
    {
        OnNeedOpenInfo(*_buildingType, _level);
    }
}
