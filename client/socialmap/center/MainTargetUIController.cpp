/*
 * Redraws the whole mission window from the player's model whenever the targets are updated. Show
 * reads the current location and its targets, then hands them to three helpers: the finish button,
 * the texts with their two buttons, and the list of tasks. Taps on those buttons change what
 * LocationInfo and LocationTarget display without running Show again. The finish button either
 * ends the mission or, where the story rules allow it, begins it anew.
 */
#include "client/socialmap/center/MainTargetUIController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/NextStep.h"
#include "client/socialmap/ImageInformerController.h"
#include "client/socialmap/center/LocationInfoController.h"
#include "client/socialmap/center/LocationTargetController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/UIController.h"
#include "client/ui/WindowShowHideHelper.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/Serialization.h"
#include "common/quests/dayliks/LocationTask.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/Location.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(MainTargetUIController)

    void MainTargetUIController::OnEnable()
    {
        // Show takes nothing from the event and reads all from PlayerModel, so it can run again
        // for any update of the targets.
        Listen(ServerController::Game->OnUpdateTargets, &MainTargetUIController::Show);
    }

    void MainTargetUIController::Show()
    {
        const auto& location = PlayerModel::Location();
        const auto& targets = *PlayerModel::I->TerraPlayer->Targets;
        const auto task = targets.GetLocationTask();
        const bool isChapter = location.Group == ELocationGroup::Chapter;
        // A chapter counts as having a target even if it is not a map; any other location has to
        // be a map.
        const bool hasTarget = isChapter || location.IsMap();
        Fon->Sprite = ImageExt::GetSprite(location);
        HelpText->Content = LocalText::Get("PlanetMissionHelp");
        LocationInfo->Show(&location, isChapter, hasTarget);
        // The name is worked out now and copied into the lambda, so a change of location during
        // the delay does not alter it. The window is looked up only when the delay has passed;
        // without a helper or a title nothing is written.
        Dock::SetDelay(this, 1,
                       [this, name = TextLocalExt::Name(location.Id)]
                       {
                           if (const auto* window = GetComponent<WindowShowHideHelper>(); window && window->Title)
                               window->Title->Content = name;
                       });
        ShowFinish(location, targets.IsTargetCompleted());
        LocationTarget->SetActive(hasTarget);
        if (hasTarget)
            LocationTarget->Show(location, task, &targets);
        else
        {
            Log::Error("No task for " + NameOf(targets.LocationTask));
            if (targets.GetTargetBonusesOpenCount(*PlayerModel::I->Player) > 0) // nothing here could be tapped for them
                ServerController::Game->SendAddBonus(EServerCommand::TakeLocationBonus);
        }
        ShowTexts(location, *task);
        // Once the target is completed the list is hidden and its views are not refilled; the
        // finish button takes over as the way on.
        TasksRoot->SetActive(!targets.IsTargetCompleted());
        if (!targets.IsTargetCompleted())
            ShowTasks(location, *task);
    }

    // One button serves two ends, and beginning anew comes first: if the rules allow that, the
    // function returns before it looks at completion again. With both true the button restarts the
    // mission and does not pulse; with both false it is hidden.
    void MainTargetUIController::ShowFinish(const Location& location, bool isCompleted)
    {
        constexpr float grown = 1.1F, swing = 0.4F;
        constexpr int pulses = 3;

        FinishButton->SetActive(isCompleted || StoryRules::MissionsBeginAnew());
        ShowAsNextStep(*FinishButton, !StoryRules::MissionsBeginAnew()); // nobody shall begin anew by mistake
        if (StoryRules::MissionsBeginAnew())
        {
            FinishButtonText->Content = TextResource::ПерезапуститьМиссию;
            return SceneComponentsExt::SetOnClick(*FinishButton,
                                                  [id = location.Id]
                                                  {
                                                      // The restart waits for the answer to a message box.
                                                      // Only the id is copied into the lambdas, as the
                                                      // reference to the location may not outlive this
                                                      // call.
                                                      MessageBox::I().Show(
                                                          LocalText::Get("TutorRestart"),
                                                          [id] { UIController::I->GoToNewLocation(id, ETask::None); },
                                                          TextResource::ПерезапуститьМиссию);
                                                  });
        }
        // The button is hidden in this case, so its old text and handler may stay.
        if (!isCompleted)
            return;
        SceneComponentsExt::DOScaleAnimationSaveScale(FinishButton->GetTransform(), pulses, grown, swing);
        FinishButtonText->Content = TextResource::ЗавершитьМиссию;
        SceneComponentsExt::SetOnClick(*FinishButton,
                                       []
                                       {
                                           UIController::I->GoToLobby(ESubScreen::LobbyRegistration, 0.1F);
                                           UIController::I->CloseGame3d(true);
                                       });
    }

    void MainTargetUIController::ShowTexts(const Location& location, const LocationTask& task)
    {
        // A task with an id brings its own description; ETask::None falls back to that of the
        // location.
        const auto text = task.Id != ETask::None ? TextLocalExt::LoadInfo(task.Id).Description
                                                 : TextLocalExt::LoadInfo(location.Id).Description;
        InfoButtonText->Content = TextResource::Информация;
        RewardsButtonText->Content = TextResource::Награды;
        // The first argument chooses the side: false for the rewards, true for the information.
        // The window starts with the rewards, and the two buttons below switch between the sides
        // with the same text.
        LocationInfo->SwichInfo(false, text);
        SceneComponentsExt::SetOnClick(*InfoButton,
                                       [this, text, id = location.Id]
                                       {
                                           LocationInfo->SwichInfo(true, text);
                                           // Other code can react to the opening of the
                                           // information; the rewards button raises no such event.
                                           GameEvents::OnShowInfo(NameOf(id));
                                       });
        SceneComponentsExt::SetOnClick(*RewardsButton, [this, text] { LocationInfo->SwichInfo(false, text); });
    }

    // Fills a view for each task of the location, open or not, so that he sees how many are still
    // to come.
    void MainTargetUIController::ShowTasks(const Location& location, const LocationTask& current)
    {
        Tasks.ShowInExists(
            location.LocationTasks, *TasksRoot,
            [&](const Ref<const LocationTask>& task, ImageInformerController& view)
            {
                // Levels count from the current task: with current.Level 1, the tasks of level 0
                // and 1 are open and that of level 2 is not. The numeral is one higher than the
                // level, so level 0 reads as I.
                const bool isOpen = current.Level >= task->Level;
                auto text = fmt::format("{} {}", TextResource::Миссия, Serialization::ToRim(task->Level + 1));
                // A task that is not open yet shows its numeral without its name.
                if (isOpen)
                    text += "\n" + TextLocalExt::Name(task->Id);
                view.Updates(text);
                view.InfoImage->SetActive(!isOpen);
                SceneComponentsExt::SetOnClick(*view.Button,
                                               [this, task, isOpen]
                                               {
                                                   // A closed task keeps its information back, but its
                                                   // target is still shown. The location is read at the
                                                   // time of the tap, not captured, and nullptr stands
                                                   // where Show passes the player's targets.
                                                   if (isOpen)
                                                       LocationInfo->SwichInfo(true, task->Id);
                                                   LocationTarget->Show(PlayerModel::Location(), task, nullptr);
                                               });
            });
    }
}
