// What developers do to quests from the console.

#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/RequestTable.h"
#include "server/quests/Quests.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // How many draws the command DaylikAddAll makes in one go.
        constexpr int Many = 8;

        // Counts down with a test before the draw, so 3 draws three times and zero or less draws
        // nothing.
        Outcome AddQuests(Request& request, int count)
        {
            while (count-- > 0)
                Quests::Draw(request);
            return Done;
        }

        // Gives null for an empty list, so callers have to test the result before they use it.
        Ref<Daylik> First(Request& request)
        {
            const auto& quests = request.Holding().Dayliks->Dayliks;
            return quests.empty() ? nullptr : quests.front();
        }

        Outcome ReplaceQuest(Request& request)
        {
            // The handle is taken before the quest is dropped, so it does not depend on the list
            // while that changes.
            const auto quest = First(request);
            if (!quest)
                return Failed("there is no quest");
            Quests::Drop(request, quest);
            return AddQuests(request, 1);
        }

        Outcome CompleteQuest(Request& request)
        {
            // Who hurries through the commander's must not wait for what is listed before it.
            const auto main = request.Holding().Dayliks->GetMain();
            // The main quest counts here only while it is started. Otherwise the front of the list
            // is taken, whatever state it is in.
            const auto quest = main && main->State == EDaylikState::Started ? main : First(request);
            if (!quest)
                return Failed("there is no quest");
            // One amount is counted for the whole quest, so it has to be the largest need among
            // its tasks: with 3, 10 and 5 it is 10. A quest without tasks gives 0.
            int most = 0;
            for (const auto& task : quest->Tasks)
                most = std::max(most, task.Count);
            Quests::Count(request, quest, most);
            return Done;
        }

        Outcome CompleteGoal(Request& request)
        {
            auto& goals = request.Holding().Goals->Goals;
            // Takes the first started goal in list order and passes over those in another state.
            const auto open = std::ranges::find(goals, EDaylikState::Started, &Goal::State);
            if (open == goals.end())
                return Failed("there is no open goal");
            (*open)->Complete((*open)->GetNext());
            request.Send(EventCode::Goal, **open);
            return Done;
        }

        Outcome CallCommander(Request& request)
        {
            auto& quests = *request.Holding().Dayliks;
            // Everyone in the list gets the zero, not just the commander, and the whole set is
            // then sent so that the client sees the new times.
            for (auto& person : quests.QuestPersons)
                person.NextQuest = 0;
            request.Send(EventCode::Dayliks, quests);
            return Done;
        }

        // ---- what people and the map think of the player ----

        Outcome WinTrust(Request& request)
        {
            constexpr int some = 10;
            auto& quests = *request.Holding().Dayliks;
            // Adds 10 to what is there, so repeated commands add up: 5 becomes 15, then 25.
            for (const auto& fraction : quests.Fractions)
                fraction->TrustToPlayer += some;
            request.Send(EventCode::Dayliks, quests);
            return Done;
        }

        // Books all steps but one directly and leaves the last to CountTarget, so that reaching
        // the target is noticed in the usual way. With a count of 5, AddProgress gets 4; with 1 it
        // gets 0.
        Outcome AdvanceTarget(Request& request, int count)
        {
            const auto& location = request.ReadTerra().GetLocation();
            // Has to come before the call of front() below, which needs at least one target.
            if (location.Targets.empty())
                return Failed("this map has no target");
            request.Holding().Targets->AddProgress(location.GetTargetGroup(), count - 1);
            CountTarget(request, location.Targets.front()); // also tells that it is reached
            return Done;
        }

        // Asks for the full count of the location and not for what is still open, so progress made
        // before comes on top.
        Outcome Win(Request& request)
        {
            return AdvanceTarget(request,
                                 request.ReadHolding().Targets->GetTargetCount(request.ReadTerra().GetLocation()));
        }

        // Empties two places where a waiting dialog is looked up: the offers in the ledger and the
        // dialogs that wait with the persons of the hero's profile.
        Outcome ForgetOffers(Request& request)
        {
            request.Me().Ledger->Offers.clear();
            auto& profile = *request.Hero().QuestProfile;
            for (const auto& person : profile.QuestPersons)
                person->NextDialogs.clear();
            request.Send(EventCode::QuestProfile, profile);
            return Done;
        }
    }

    void AddQuestDeveloperCommands(RequestTable& table)
    {
        using C = EServerCommand;
        // Wraps a handler so that it runs only for a developer who is on a map. The handlers read
        // the map and the holding without a test of their own, so a command registered past this
        // helper would lose that guard.
        const auto add = [&](C command, Handler run)
        {
            table.Command(command, EAsker::Developer,
                          [run = std::move(run)](Request& request)
                          {
                              const auto asker = request.CheckAsker(EAsker::OnMap);
                              return asker.IsDone() ? run(request) : asker;
                          });
        };
        add(C::DaylikAdd, [](Request& request) { return AddQuests(request, 1); });
        add(C::DaylikAddAll, [](Request& request) { return AddQuests(request, Many); });
        add(C::DaylikChange, &ReplaceQuest);
        add(C::DaylikComplete, &CompleteQuest);
        add(C::GoalComplete, &CompleteGoal);
        add(C::TaskAdd,
            [](Request& request)
            {
                Quests::Draw(request);
                return Done;
            });
        add(C::AddfractionTrast, &WinTrust);
        add(C::TargetProgress, [](Request& request) { return AdvanceTarget(request, 1); });
        add(C::Win, &Win);
        add(C::WinGame, &Win);
        add(C::GetDialogs, &Quests::ListDialogs);
        add(C::DeleteEvents, &ForgetOffers);
        add(C::MainDaylikSpeedup, &CallCommander);
        add(C::SendEventMessages, &Quests::SendNews);
    }
}
