/*
 * Ties dayliks, dialogs, tasks, the quest profile and day reports to their handlers, and decides
 * where the player gets to see them. The handlers that keep state update the model before they
 * tell the game client. What is shown depends on which controllers exist at that moment: an open
 * window is used directly, and what has to wait goes to Attention as a callback. Some messages
 * replace a whole set and others change one entry in it, as Dayliks and Daylik do, or QuestProfile
 * and Task.
 */
#include <numeric>

#include "base/Flags.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerEvents.h"
#include "client/quests/NotificationController.h"
#include "client/quests/ReportUIController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/dialog/DialogWords.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/ui/Attention.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/protocol/results/ListContainer.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/reports/DayReport.h"
#include "common/quests/tasks/Task.h"
#include "common/social/SocialPerson.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"

namespace Trelvane::Client
{
    namespace
    {
        // Adds up Quests over all persons, so persons with 3 and 2 give 5. Null counts as 0, which
        // lets the first set to arrive be compared like any later one.
        int CountQuests(const Ref<PlayerDayliks>& dayliks)
        {
            if (!dayliks)
                return 0;
            return std::accumulate(dayliks->QuestPersons.begin(), dayliks->QuestPersons.end(), 0,
                                   [](int sum, const auto& person) { return sum + person.Quests; });
        }

        void TakeDayliks(const ServerEvent& e, const Ref<PlayerDayliks>& dayliks)
        {
            // A reference into the model: the assignment below replaces the stored set itself.
            auto& known = e.Model.TerraPlayer->Dayliks;
            // The difference has to be taken before the old set is overwritten. With 5 quests
            // known and 7 received, 2 is reported; a drop is reported as a negative number, and an
            // equal sum is silent.
            if (const int add = CountQuests(dayliks) - CountQuests(known); add != 0)
                GameEvents::OnAchiverPersons(EAchiverPersons::PersonQuest, add);
            known = dayliks;
            e.Game.OnUpdateDayliks();
        }

        void TakeDaylik(const ServerEvent& e, const DaylikAction& action)
        {
            // Without a daylik there is nothing to apply or show, so the action is only logged and
            // the game is not told.
            if (!action.Daylik)
                return CLog::Error("Change Daylik == null: " + action.ToString());
            MadeSure(e.Model.TerraPlayer->Dayliks).Change(action);
            if (UIPlayController::I)
                UIPlayController::I->OpenDaylik(action);
            else if (const auto& quest = action.Daylik;
                     (quest->Duration == EDuration::Main || quest->Duration == EDuration::Task) &&
                     (action.Action == EDaylikAction::Complete || action.Action == EDaylikAction::Timeout))
                Attention::Await(EGuest::Window, // he is in a menu
                                 [quest] { UIPlayController::I->ShowDialog(quest, false); });
            e.Game.OnUpdateDaylik(action);
        }

        // Compares by GetDialog alone, so a later line of the same dialog matches too. With no
        // dialog logic set, nothing is on show.
        bool IsOnShow(const DialogCommand& dialog)
        {
            const auto& logic = DialogLogicExt::I().DialogLogic;
            return logic && logic->Current.GetDialog() == dialog.GetDialog();
        }

        // To the open dialog window when it belongs there, else to a new one or to a citizen who waits with it.
        void TakeDialog(const ServerEvent& e, const DialogCommand& told)
        {
            const auto dialog = InOwnLanguage(told);
            const bool isMessenger = dialog.Replica && !dialog.ImmidiateShow; // his line has no words yet
            // This return also skips OnDialog at the end, so the game does not hear of the line a
            // second time.
            if (isMessenger && TaskMapQuestControllerSingle::IsDialogShown() && IsOnShow(dialog))
                return; // the player reads it already
            // The order of the branches matters. An immediate dialog takes over a window that is
            // already open, even from another dialog; one that is not immediate gets in only if it
            // belongs to the dialog on show, and by now it has no Replica. With no window open, an
            // immediate one waits its turn in Attention if the world interface exists, and
            // otherwise falls through to the citizens if it has a Replica. What fits no branch is
            // still passed to OnDialog.
            if (TaskMapQuestControllerSingle::IsDialogShown() && (dialog.ImmidiateShow || IsOnShow(dialog)))
                TaskMapQuestControllerSingle::I->ShowDialog(dialog);
            else if (dialog.ImmidiateShow && UIPlayController::I)
                Attention::Await(EGuest::Talk, [dialog] { UIPlayController::I->ShowDialog(dialog); });
            else if (dialog.Replica && SimulyantsSystem::I) // the end of one that he has closed says nothing
                SimulyantsSystem::I->ShowDialogEvent(dialog);
            e.Game.OnDialog(dialog);
        }

        void TakeTask(const ServerEvent& e, const Ref<Task>& task)
        {
            // Without a quest profile the task is not stored, but the sound and the call to the
            // game still follow.
            if (e.Model.QuestProfile())
                e.Model.QuestProfile()->ReplaceOrAdd(task);
            if (task->IsCompleted())
                AudioCollection::UiCongratulation();
            e.Game.OnTaskChanged(task);
        }

        void TakeDayReport(const ServerEvent& e, const DayReport& report)
        {
            auto& player = *e.Model.Player;
            // The reference lets the assignment reach the model. Records that are already there
            // are left alone by later reports.
            if (auto& records = e.Model.TerraPlayer->Records; !records) // the first day sets them
                records = MakeRef<ReportStats>(report.Stats);
            // The player's rating is given the day number from the report, the character's is
            // given one more day. For a report of day 12 the first receives 12 and the second 1,
            // as a character need not have lived through all the player's days.
            player.Rating.Days.Set(report.Day);
            e.Model.Character->Rating.Days.Add(1);
            // Kept regardless of the tutorial check below, so the report can be read from here
            // even when no notification comes up.
            ReportUIController::Last = report;
            // Until the Armor flag is set in the tutorial, the report raises no notification.
            if (HasAll(player.Tutorial.Addition, ETutorialExpress::Armor))
                NotificationController::ShowDelayed(report);
            e.Game.OnDayReport(report);
        }
    }

    EventRows ServerEvents::Quests()
    {
        // clang-format off
        return {
            {EventCode::Dayliks,      With<Ref<PlayerDayliks>>(TakeDayliks)},
            {EventCode::Daylik,       With<DaylikAction>(TakeDaylik)},
            {EventCode::Dialog,       With<DialogCommand>(TakeDialog)},
            {EventCode::DialogEffect, With<DialogEffect>([](auto&, auto& effect) { DialogLogicExt::I().AddEffect(effect); })},
            {EventCode::DialogsAdmin, With<ListContainer<TextPair>>([](auto& e, auto& dialogs) { e.Game.OnDialogsAdmin(dialogs.List); })},
            {EventCode::Task,         With<Ref<Task>>(TakeTask)},
            {EventCode::QuestProfile, With<Ref<QuestProfile>>([](auto& e, auto& profile) { e.Model.UpdateQuestProfile(profile); })},
            {EventCode::DayReport,    With<DayReport>(TakeDayReport)},
        };
        // clang-format on
    }
}
