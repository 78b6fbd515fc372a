/*
 * Runs a column of four sections that fold and unfold under their heads. Waking gives each head
 * its texts, its handlers and its first state, and each opening through Show sets the level locks
 * anew. Inside a section IsShow holds the state: a tap flips it, and Click only carries it over to
 * the children, so Click can be repeated without harm, as it is on each enabling.
 */
#include "client/quests/achievements/AchiverController.h"

#include "base/Records.h"
#include "client/quests/achievements/AchiverDayliksController.h"
#include "client/quests/achievements/AchiverGoalsController.h"
#include "client/quests/achievements/AchiverMissionController.h"
#include "client/quests/achievements/AchiverTargetsController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/LockExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "common/protocol/ESubScreen.h"
#include "common/texts/InfoTexts.h"

namespace Trelvane::Client
{
    RECORDS(AchiverController, AchiverSectionController)
    RESETS(Run, AchiverController::I)

    void AchiverController::OnWake()
    {
        I = this;
        MissionTitle->Show(ESubScreen::AchiverMission, false);
        TargetTitle->Show(ESubScreen::AchiverTargets, false);
        GoalsTitle->Show(ESubScreen::AchiverGoals, false);
        // Only the daily quests start unfolded.
        DaylikTitle->Show(ESubScreen::AchiverDayliks, true);
    }

    void AchiverController::Show()
    {
        constexpr int missionLevel = 2, targetsLevel = 3, goalsLevel = 4;

        SetActive(true);
        // The locks are set at each opening because the hero may have gained a level since the
        // last one. The daily section gets no lock.
        LockExt::ShowLockLevel(*MissionTitle->Button, missionLevel);
        LockExt::ShowLockLevel(*TargetTitle->Button, targetsLevel);
        LockExt::ShowLockLevel(*GoalsTitle->Button, goalsLevel);
    }

    // ---- a section ----

    void AchiverSectionController::Show(ESubScreen screen, bool open)
    {
        IsShow = open;
        // The words are kept as a function, since they are needed now and again after each change
        // of language.
        const auto showWords = [this, screen]
        {
            const auto info = TextLocalExt::LoadInfo(screen);
            Title->Content = info.Name;
            InfoText->Content = info.Description;
        };
        showWords();
        PlayerOptionsExt::OnLanguage.Add(this, showWords);
        SceneComponentsExt::SetOnClick(*Button, [this] { OnClick(); });
        SceneComponentsExt::SetOnClick(*InfoButton,
                                       [this, screen]
                                       {
                                           InfoFonButton->SetActive(true);
                                           GameEvents::OnShowInfo(NameOf(screen));
                                       });
        SceneComponentsExt::SetOnClick(*InfoFonButton, [this] { InfoFonButton->SetActive(false); });
        Click();
    }

    void AchiverSectionController::OnClick()
    {
        IsShow = !IsShow;
        Click();
    }

    void AchiverSectionController::Click()
    {
        const auto& container = GetObject();
        // The count starts at 1 to pass over the head. If the head were folded too, nothing would
        // be left to tap to unfold the section.
        for (int i = 1; i < container.ChildCount(); ++i)
            container.Child(i)->SetActive(IsShow);
    }
}
