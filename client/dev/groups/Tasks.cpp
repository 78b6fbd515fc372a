/*
 * Builds the developer column for quests, the tutorial, dialogs and citizens. Tasks() first asks
 * the server for its dialogs and then returns the fixed rows; when the answer comes, ShowEvents
 * sorts the dialogs into groups by the beginnings of their ids and adds them to the console.
 * Groups are given fill functions instead of ready rows, and those of the event families share one
 * copy of the list. Some clicks send requests to the server, others drive citizens, hints and
 * windows on the client.
 */
#include "client/base/citizens/SimulyantProfile.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/actions/Routines.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/dev/console/Groups.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/progress/EHelp.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/results/ListContainer.h"
#include "common/quests/dialogs/Dialog.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "common/terra/EMob.h"
#include "common/util/Util.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        using C = EServerCommand;

        // ---- citizens ----

        Row CitizenRow(const std::string& label, void (SimulyantProfile::*act)())
        {
            // act points to a member function without arguments, so one maker serves different
            // deeds; the citizen who does it is chosen anew at each click.
            return Plain(label, White,
                         [act]
                         {
                             auto& all = SimulyantsSystem::I->Simulyants;
                             // Works on the system's own list, not on a copy, and comes before the
                             // emptiness test: a list that held only dead entries must count as
                             // empty, or Pick would have nothing to choose from.
                             RemoveDead(all);
                             if (!all.empty())
                                 (Util::Rnd.Pick(all).Get()->*act)();
                         });
        }

        // ---- tasks ----

        void AdvanceTask()
        {
            // Without a quest profile there are no tasks to advance, and the click does nothing.
            const auto& profile = PlayerModel::I->QuestProfile();
            if (!profile)
                return;
            Ref<Common::Task> last;
            // The loop runs to the end on purpose of keeping the last unfinished task: for done,
            // open, open, done it is the third. If all are completed, last stays null and nothing
            // is sent.
            for (const auto& task : profile->TasksList)
                if (!task->IsCompleted())
                    last = task;
            // Asks for the status that follows the current one by number, so a task at status 1 is
            // sent with 2. This holds only while ETaskStatus is numbered in the order a task
            // passes through. The local task is not touched here.
            if (last)
                ServerController::Game->SendTaskComplete(last->Type,
                                                         static_cast<ETaskStatus>(ToNumber(last->Status) + 1));
        }

        // Makes a row for each member of E but None, so E must have a None. click is a plain
        // function pointer: a lambda passed for it may capture nothing, and E has to be named at
        // the call, because a lambda is not converted while template arguments are deduced.
        template <class E>
        Rows RowsOf(void (*click)(E))
        {
            Rows rows;
            for (const auto member : ValuesOf<E>())
                if (member != E::None)
                    rows.push_back(Plain(NameOf(member), Blue, [member, click] { click(member); }));
            return rows;
        }

        Rows Replicas()
        {
            // The lambda fixes the other two arguments, so that ShowNotification fits the
            // one-argument click that RowsOf takes.
            return RowsOf<ETutorialExpress>(
                [](ETutorialExpress step)
                { UIObjects::NotificationPerson()->ShowNotification(step, false, EMob::Capitan); });
        }

        Rows Helps()
        {
            // ShowHelpDelay already takes a single EHelp, so it needs no lambda around it.
            return RowsOf<EHelp>(&TutorialHelper::ShowHelpDelay);
        }

        Rows DailyTasks()
        {
            // clang-format off
            return {
                Command("Ускорить главдейлик",    C::DaylikSpeedup),
                Command("Заменить 1 дейлик",      C::DaylikChange),
                Command("Добавить дейлик",        C::DaylikAdd),
                Command("Добавить всех дейликов", C::DaylikAddAll),
                Command("Завершить дейлик",       C::DaylikComplete),
                Command("Улучшить отношения",     C::AddfractionTrast),
                Command("Добавить 1 квест",       C::TaskAdd),
            };
            // clang-format on
        }

        // ---- the tutorial ----

        void TurnTutorial()
        {
            // Any step but Finish counts as unfinished: from the middle of the tutorial a click
            // jumps to Finish, and the next one goes back to T01Start.
            const bool isOver = PlayerModel::TutorialStep() == ETutorialStep::Finish;
            CharacterCreationController::SetTutorialStep(isOver ? ETutorialStep::T01Start : ETutorialStep::Finish,
                                                         false);
            // Comes after the step is set, and is skipped where there is no play interface to
            // update.
            if (UIPlayController::I)
                UIPlayController::I->TutorialHideInterface();
        }

        Rows Steps()
        {
            Rows rows;
            // Unlike RowsOf, this leaves out no member. The step is set through PlayerModel, not
            // through CharacterCreationController as in TurnTutorial, and the interface is not
            // touched.
            for (const auto step : ValuesOf<ETutorialStep>())
                rows.push_back(Plain(NameOf(step), Blue, [step] { PlayerModel::SetTutorialStep(step); }));
            return rows;
        }

        // ---- dialogs ----

        void Start(const std::string& dialog)
        {
            // A dialog is started by sending the server an answer to it. StartDialog and
            // StartDialog2 both end here, while QueueDialog sends nothing itself.
            ServerController::Game->SendDialogAnswer(dialog, true, EMob::No, std::nullopt);
        }

        Row StartDialog(const std::string& dialog)
        {
            // The text is copied into the click: for a literal such as "TestCodex" the parameter
            // refers to a temporary string that is gone by then.
            return Plain(dialog, Blue, [dialog] { Start(dialog); });
        }

        // Keeps the label apart from the id, for rows that show more than the id. Only the id is
        // captured, logged and sent.
        Row StartDialog2(const std::string& name, const std::string& dialog)
        {
            return Plain(name, Blue,
                         [dialog]
                         {
                             EngineLog::Info("LogsDi Вызов:  " + dialog);
                             Start(dialog);
                         });
        }

        void QueueDialog(const std::string& name)
        {
            // Does not start the dialog but sets it as the next one of the first quest person in
            // the list. The emptiness test guards front(), which needs at least one element.
            const auto& profile = PlayerModel::I->QuestProfile();
            if (profile && !profile->QuestPersons.empty())
                profile->QuestPersons.front()->SetNextDialog(name, true);
        }

        Rows Dialogs()
        {
            // These four start at once when clicked, while the rows made from the table below only
            // queue their dialog with a quest person.
            Rows rows{StartDialog(DialogList::Box), StartDialog("TestCodex"), StartDialog("TestEvent"),
                      StartDialog("TutorArmor")};
            for (const auto& [name, dialog] : DialogList::I.Dialogs)
                rows.push_back(Plain(name, Blue, [name = name] { QueueDialog(name); }));
            return rows;
        }

        // ---- the server's events, in families by the beginnings of their names ----

        using Pairs = std::vector<TextPair>;

        // Prefix is matched against the start of a dialog's id, and Title is the label of the
        // group. Both are bare pointers, so the texts must outlive the groups; the string literals
        // in ShowEvents do.
        struct Family
        {
            const char* Prefix;
            const char* Title;
        };

        Row ShowEventsServ(const Ref<Pairs>& dialogs, const Family& family)
        {
            // Captures the shared list and the prefix pointer, not the family itself: ShowEvents
            // also passes families written in place, which are gone before the group is filled.
            const auto fill = [dialogs, prefix = family.Prefix]
            {
                Rows rows;
                // With the prefix "EstDron", an id "EstDron1" with the text "Go" becomes the row
                // "EstDron1: Go", which starts "EstDron1". Case matters, and an id that fits no
                // family gets no row.
                for (const auto& [id, text] : *dialogs)
                    if (id.starts_with(prefix))
                        rows.push_back(StartDialog2(id + ": " + text, id));
                return rows;
            };
            return Group(family.Title, Green, fill);
        }

        Row FamiliesRow(const std::string& title, const Ref<Pairs>& dialogs, const std::vector<Family>& families)
        {
            // The families are copied whole, since the caller's vector is a temporary. Filling
            // this group only makes the inner groups; each of them searches the dialogs when its
            // own fill runs.
            const auto fill = [dialogs, families]
            {
                Rows rows;
                for (const auto& family : families)
                    rows.push_back(ShowEventsServ(dialogs, family));
                return rows;
            };
            return Group(title, Green, fill);
        }

        void ShowEvents(const Pairs& list)
        {
            // One copy for all the groups: list is only a reference to what the event passed, and
            // the groups may be filled after the handler has returned.
            const auto dialogs = MakeRef<Pairs>(list);
            // clang-format off
            DeveloperUIController::I->AddRows({
                FamiliesRow("Евенты-рапорты", dialogs,
                            {{"EstDron", "Дроны"}, {"EstAlly", "Наемники"}, {"EstMaterial", "Материалы"},
                             {"EstArtefact", "Артефакты"}, {"EstBiom", "Биомы"}, {"EstElement", "Элементы"},
                             {"EstExplore", "EstExplore"}, {"EstLair", "EstLair"}, {"EstMain", "EstMain"},
                             {"EstMine", "EstMine"}, {"EstSave", "EstSave"}}),
                FamiliesRow("Евенты-помощи", dialogs,
                            {{"EtrDron", "Дроны"}, {"EtrAlly", "Наемники"}, {"EtrMaterial", "Материалы"},
                             {"EtrGold", "Золото"}}),
                FamiliesRow("Евенты-штрафы", dialogs,
                            {{"EanDron", "Дроны"}, {"EanAlly", "Наемники"}, {"EanGold", "Золото"}}),
                FamiliesRow("Боссовые ивенты", dialogs,
                            {{"BossPirat", "BossPirat"}, {"BossBaron", "BossBaron"}, {"BossCyborg", "BossCyborg"},
                             {"BossIroncon", "BossIroncon"}}),
                ShowEventsServ(dialogs, {"Eex", "Евенты-обмена"}),
                ShowEventsServ(dialogs, {"L1", "Евенты-нарратив по боссам"}),
                ShowEventsServ(dialogs, {"NPC", "Евенты по конкретным персонажам"}),
            });
            // clang-format on
        }

        // The list comes while the column is open, and its families are added below the other rows.
        void AskForEvents()
        {
            auto& answer = ServerController::Game->OnDialogsAdmin;
            // Each opening of the column subscribes again, and a handler left from an earlier one
            // would add the families twice. This drops every handler of the event, so no other
            // code can count on staying subscribed to it.
            answer.Clear();
            answer.Add(DeveloperUIController::I.Get(), [](const Pairs& list) { ShowEvents(list); });
            // Sent after subscribing, so that the answer finds its handler.
            DeveloperUIController::Cmd(C::GetDialogs);
        }

        void AskPlayer()
        {
            UIPlayController::I->ShowDialog([](TaskMapQuestControllerSingle& window) { window.ShowOpros(); });
        }
    }

    Rows Tasks()
    {
        // Building the column has an effect of its own: each call of Tasks() replaces the handler
        // and sends a new GetDialogs request. The Live row below takes a function for its label,
        // as the step it names is changed by its own click.
        AskForEvents();
        // clang-format off
        return {
            Plain  ("Пробежать тутор",          White,  [] { FrameLoop::Hub().Run(RunTutor()); }),
            Plain  ("Опрос",                    White,  &AskPlayer),
            Plain  ("Опрос симуль",             White,  [] { SimulyantsSystem::I->ShowDialogOpros(); }),
            CitizenRow("Симуль: Долбить камни", &SimulyantProfile::GotoDestroy),
            CitizenRow("Симуль: Триггер",       &SimulyantProfile::GotoTrigger),
            Command("Сбросить экспресстутор",   C::DropExpressTutor),
            Command("Выиграть миссию",          C::WinGame),
            Plain  ("К сундуку",                Blue,   [] { FrameLoop::Hub().Run(Go()); }),
            Plain  ("Завершить текущую",        Yellow, &AdvanceTask),
            Command("Завершить цель",           C::GoalComplete),
            Command("Прогресс целей",           C::TargetProgress),
            Live   ("Tutorial",                 [] { return NameOf(PlayerModel::TutorialStep()); }, Blue, &TurnTutorial),
            Group  ("Озвучка реплик",           Blue,   &Replicas),
            Group  ("Дейлики",                  Blue,   &DailyTasks),
            Group  ("Tutorial",                 Blue,   &Steps),
            Group  ("Помощи",                   Blue,   &Helps),
            Command("Очистить евенты",          C::DeleteEvents),
            Group  ("Диалоги",                  Blue,   &Dialogs),
        };
        // clang-format on
    }
}
