/*
 * Chooses the task that the guide names, writes it on the panel and keeps the mark on its target
 * up to date. OnEnable() ties server news and buttons to the methods here, while OnFrame() drives
 * Show(), which renews the outline of the target and, more rarely, the text and the path.
 * ShowTaskInfo() without arguments makes the choice: the story's goal first, then the held
 * ActiveDaylik, then the nearest quest, and at last one of the hero's tasks. ActiveDaylik and
 * ActiveTaskTarget are static and shared with other code, so they may change between two calls.
 */
#include "client/quests/DaylikTaskInformer.h"

#include "base/Records.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/units/Person.h"
#include "client/chat/EventInformerController.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/progress/ETutorialStep.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/DaylikType.h"
#include "common/quests/dayliks/DaylikTypeChapter.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/Info.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextResource.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/world/Renderer.h"
#include "platform/world/Silhouette.h"

namespace Trelvane::Client
{
    RECORDS(DaylikTaskInformer)
    RESETS(Map, DaylikTaskInformer::ActiveTaskTarget, DaylikTaskInformer::ActiveDaylik)
    RESETS(Player, DaylikTaskInformer::NoHelpButtons)
    RESETS(Run, DaylikTaskInformer::I)

    void DaylikTaskInformer::OnWake()
    {
        I = this;
        if (PlayerModel::IsTutorial()) // the story chooses for him
            ActiveDaylik = nullptr;
    }

    // In the story he is sent from place to place, and may tap what names his goal.
    static bool TryGoOn(DaylikTaskInformer& guide)
    {
        constexpr float there = 3;

        // False means that he was not sent off: the story does not lead him, there is no target,
        // or he is within 3 units of it. The click on the panel then opens the task map instead.
        const auto& target = DaylikTaskInformer::ActiveTaskTarget;
        if (!StoryRules::ScenesLeadHim() || !target || PlayerLinks::IsNear(target->Position(), there))
            return false;
        guide.TryGotoTarget();
        return true;
    }

    void DaylikTaskInformer::OnEnable()
    {
        auto& game = *ServerController::Game;
        Listen(game.OnUpdateDaylik, &DaylikTaskInformer::OnUpdateDaylik);
        Listen(game.OnUpdateDayliks, &DaylikTaskInformer::ShowDayliksCount);
        Listen(game.OnTaskChanged, [this](const Ref<Common::Task>&) { ShowTaskInfo(); });
        // The held quest is first looked up again among the player's own; ShowTaskInfo() then has
        // to choose just where none is left.
        ShowDayliksCount();
        ShowTaskInfo();
        const auto open = []
        {
            if (UIPlayController::I)
                UIPlayController::I->OpenTaskMap(MapStatus::Achiver);
        };
        SceneComponentsExt::SetOnClick(*MapButton, open);
        if (auto* panel = InfoPanelBack->GetComponent<Button>())
            SceneComponentsExt::SetOnClick(*panel,
                                           [this, open]
                                           {
                                               // Decided at the moment of the tap: a reward that
                                               // waits goes first, then the walk in the story, then
                                               // the map.
                                               if (UIPlayController::I && IsPaid())
                                                   UIPlayController::I->ShowDialogOrTryFinish(ActiveDaylik);
                                               else if (!TryGoOn(*this))
                                                   open();
                                           });
        SceneComponentsExt::SetOnClick(*TaskButton, [this] { OnClickSimTaskInfo(); });
        SceneComponentsExt::SetOnClick(*PathButton, [this] { OnClickPathToTask(); });
        ShowSimTaskInfoButton();
        ShowPathButton();
    }

    namespace
    {
        // What was last taken as the target, so that its outline can be removed when another takes
        // its place.
        Link<Object> shownThrough;

        // What the hero is sent to is found behind trees and tents, too. A terra is no thing that one could miss.
        void ShowThroughTheLand()
        {
            constexpr size_t mostParts = 30;

            const auto& place = DaylikTaskInformer::ActiveTaskTarget;
            auto* target = place ? &place->GetObject() : nullptr;
            if (const auto& mark = DaylikTaskInformer::I->PathInformer; target && mark && mark->Parent())
                target = mark->Parent(); // the mark has no shape, what it hangs on has
            // Show() comes here again and again; the work below is done on a change of target
            // alone.
            if (shownThrough.Get() == target)
                return;
            // The new target is stored before the tests below, so one that is refused is not
            // tested again until the target changes. The old one is restored first: a person
            // through Outline(), another thing by losing its Silhouette.
            if (const auto before = std::exchange(shownThrough, target))
            {
                if (auto* person = before->GetComponent<Person>())
                    person->Outline();
                else if (auto* shape = before->GetComponent<Silhouette>())
                    shape->DestroyNow();
            }
            if (!target || target->GetComponent<TerraDataBehaviour>())
                return;
            const auto* person = target->GetComponent<Person>();
            if (person && !PlayerLinks::IsFriendOf(*person)) // an enemy hides as well as all others do
                return;
            const auto parts = target->GetComponentsBelow<Renderer>().size();
            // Things without a renderer, or with more than 30 of them, get no outline.
            if (parts == 0 || parts > mostParts)
                return;
            // A person whose outline already has a visible colour keeps it; yellow is for things
            // and for persons with a colour of zero alpha.
            if (auto& shape = target->GetOrAddComponent<Silhouette>(); !person || shape.Color.A == 0)
                shape.Color = Colors::TRYellow;
        }
    }

    void DaylikTaskInformer::OnFrame()
    {
        // step_ is asked first, so it goes on counting outside the game too.
        if (step_.Frame() && UIController::IsInGame())
            Show();
    }

    bool DaylikTaskInformer::IsWar()
    {
        // False as well when there is no guide or no quest is held.
        return I && I->ActiveDaylik && I->ActiveDaylik->Type().Type == EDaylikType::War;
    }

    void DaylikTaskInformer::Follow(const Ref<Daylik>& daylik)
    {
        if (I)
            I->ShowTaskInfo(daylik);
        else
            ActiveDaylik = daylik; // the guide takes it up when he is back
    }

    void DaylikTaskInformer::Show()
    {
        ShowThroughTheLand();
        ShowHelpNearTarget();
        if (AchiverInformer)
            AchiverInformer->OnUpdate();
        // Asked only after step_ has let OnFrame() through, so what follows never runs more often
        // than the outline above.
        if (!refresh_.Frame())
            return;
        ShowTaskInfo();
        ShowPathActiveTask();
    }

    // ---- which task ----

    // Between two quests the story itself says where to go; no errand takes its place.
    static const char* GoalOfScene()
    {
        // Gives the key of a text for LocalText, or null when the scene has no goal of its own and
        // the usual choice applies.
        switch (PlayerModel::TutorialStep())
        {
        case ETutorialStep::T07CaptureTerraFinal: return "TutorBoss";
        case ETutorialStep::T10LoyalistsEnd:
        case ETutorialStep::T10FinalStarted: return "TutorMeeting";
        case ETutorialStep::T13EnergyFinal: return "TutorMage";
        default: return nullptr;
        }
    }

    void DaylikTaskInformer::ShowTaskInfo()
    {
        if (const auto* goal = GoalOfScene())
        {
            // The held quest is let go, so that after the scene a fresh one is chosen by
            // Nearest().
            ActiveDaylik = nullptr;
            return ShowText(LocalText::Get(goal));
        }
        // A held quest is not exchanged for a nearer one; Nearest() is asked when there is none.
        if (!ActiveDaylik)
            ActiveDaylik = Nearest();
        if (ActiveDaylik)
            return ShowTaskInfo(ActiveDaylik);
        // The server's news replace the hero's tasks, so the one that is shown is looked up anew.
        const auto profile = PlayerModel::I->QuestProfile();
        const auto active = profile ? profile->GetActiveTasks() : std::vector<Ref<Common::Task>>();
        const auto same = std::ranges::find_if(active, [this](const auto& task)
                                               { return ActiveTask && task->Type == ActiveTask->Type; });
        // The match goes by Type, since the object held may be an outdated one. Without a match
        // the last of the active tasks is taken, and with no active tasks null, which leads to
        // HideTaskInfo().
        ActiveTask = same != active.end() ? *same : active.empty() ? nullptr : active.back();
        ShowTaskInfo(ActiveTask);
    }

    void DaylikTaskInformer::ShowTaskInfo(const Ref<Daylik>& daylik)
    {
        constexpr float settled = 0.5F;

        if (!daylik)
            return HideTaskInfo();
        // Such a quest gets a line of text in place of the rows, and ActiveDaylik stays as it was.
        if (daylik->State == EDaylikState::Completed && daylik->Giver == EMob::Capitan)
            return ShowText(TextResource::ВернитесьККапитану);
        // Must be set before IsPaid() is asked below, because that looks at ActiveDaylik and not
        // at the argument.
        ActiveDaylik = daylik;
        TaskList->ShowTaskInfo(daylik, true);
        // Switches the parent of each text, and so the whole row: with three rows and one task,
        // rows 1 and 2 vanish.
        for (size_t row = 0; row < TaskList->Texts.size(); ++row) // the others take its room
            TaskList->Texts[row]->GetObject().Parent()->SetActive(row < daylik->Tasks.size());
        // Which beasts or buildings count, the small picture does not tell.
        const auto kind = DaylikTypeChapter::GetSuperId(daylik->Id);
        const bool isOfKind = daylik->Duration != EDuration::Mission &&
                              (kind == ETask::KillMobs || kind == ETask::Building || kind == ETask::Destroy);
        // Only a quest of a single step has room for words behind its number, such as "3/10"
        // followed by two spaces and the name. The list has just written the number afresh, so
        // repeated calls do not pile up names.
        if (daylik->Tasks.size() == 1)
            TaskList->Texts.at(0)->Content += "  " + (IsPaid()   ? LocalText::Get("QuestPay")
                                                      : isOfKind ? daylik->GetTaskName()
                                                                 : TextLocalExt::GetName(*daylik));
        ActivateText(true);
        if (IsActive())
            Delay(settled, [this] { ShowPathActiveTask(); });
    }

    // The story's own are paid by themselves.
    bool DaylikTaskInformer::IsPaid() const
    {
        return ActiveDaylik && ActiveDaylik->Duration != EDuration::Mission &&
               ServerComponentsExt::CanComplete(*ActiveDaylik);
    }

    void DaylikTaskInformer::ShowTaskInfo(const Ref<Common::Task>& task)
    {
        if (task)
            ShowText(TextLocalExt::LoadInfo(*task).GetShortDescription(*task));
        else
            HideTaskInfo();
    }

    void DaylikTaskInformer::HideTaskInfo()
    {
        // The panel does not vanish: it stays with a lone exclamation mark, as ActivateText(false)
        // turns the plain text on.
        InfoPanelText->Content = "       !       ";
        ActivateText(false);
    }

    void DaylikTaskInformer::ShowText(const std::string& text)
    {
        InfoPanelText->Content = "      " + text + "      ";
        ActivateText(false);
    }

    void DaylikTaskInformer::ActivateText(bool isDaylik)
    {
        constexpr float laidOut = 0.01F;
        constexpr float mostWidth = 306; // units, as the steps of a quest have: what is longer takes two lines

        // Plain text and the rows of a quest exclude each other; one of the two is shown at a
        // time.
        InfoPanelText->SetActive(!isDaylik);
        TasksInfoRoot->SetActive(isDaylik);
        // Measured from the present Content, so the text has to be written before this call. A
        // width of 200.4 becomes 202, and one of 400 is cut to 306.
        InfoPanelText->GetComponent<LayoutItem>()->PreferredWidth =
            std::min(std::ceil(InfoPanelText->PreferredSize(0).X) + 1, mostWidth);
        Dock::DoOnOpened(
            this, &InfoPanelBack->GetObject(), [this] { SceneComponentsExt::ForceRebuildLayout(*InfoPanelBack); },
            laidOut);
    }

    // ---- news of the quests ----

    void DaylikTaskInformer::ShowDayliksCount()
    {
        if (!ActiveDaylik)
            return;
        // Replaces the held object by the player's current one, or by null if he no longer has
        // that quest.
        ActiveDaylik = PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(*ActiveDaylik);
        if (ActiveDaylik)
            return ShowTaskInfo(ActiveDaylik);
        // Otherwise the way would still lead to the target of the quest that is gone.
        ActiveTaskTarget = nullptr;
        ShowTaskInfo();
    }

    void DaylikTaskInformer::OnUpdateDaylik(const DaylikAction& action)
    {
        AudioCollection::RewardSmall();
        // A quest just taken becomes the held one, and a new mission makes the choice open again.
        // Other news leave the choice alone and refresh its numbers through ShowDayliksCount().
        if (action.Action == EDaylikAction::Take)
            ActiveDaylik = action.Daylik;
        else if (action.Action == EDaylikAction::Add && action.Daylik->Duration == EDuration::Mission)
            ActiveDaylik = Nearest(); // an errand may have been guided to since the last mission
        ShowDayliksCount();
    }

    // ---- its two switches ----

    void DaylikTaskInformer::ShowSimTaskInfoButton()
    {
        AchiverImage->Color = PlayerOptions::I().SimTaskInfo ? Color::White : Colors::InactiveGray;
    }

    void DaylikTaskInformer::ShowPathButton()
    {
        TaskPathImage->Color = PlayerOptions::I().ShowTarget ? Color::White : Colors::InactiveGray;
    }

    void DaylikTaskInformer::OnClickSimTaskInfo()
    {
        PlayerOptionsExt::SetSimTaskInfo(!PlayerOptions::I().SimTaskInfo);
    }

    void DaylikTaskInformer::OnClickPathToTask()
    {
        // Remembered because the calls below may put another quest in its place; the description
        // is then withheld, as it would belong to the old one.
        const auto quest = ActiveDaylik;
        ShowPath(!PlayerOptions::I().ShowTarget);
        ShowPathActiveTask();

        // Much of what is asked for has no place in the world, and he would just stand there. Without a target his
        // lands have no such stones, and a quest that has just come in place of a done one gets its target in a moment.
        const bool isLed = PlayerLinks::Detector && PlayerLinks::Detector->GetRunTarget();
        // The option is read again here, after ShowPath(), so he hears the description just when
        // the path was switched on and leads nowhere.
        if (PlayerOptions::I().ShowTarget && !isLed && quest && quest == ActiveDaylik &&
            quest->Duration != EDuration::Mission && quest->Id != ETask::Destroy)
            PlayerLinks::ShowReplicaSystem(TextLocalExt::LoadInfo(quest->Id).Description);
    }

    void DaylikTaskInformer::ShowPath(bool show)
    {
        PlayerOptions::I().ShowTarget = show;
        UIPlayController::I->HideUiMode(); // which may switch other options off, too
        PlayerOptions::I().Save();
    }
}
