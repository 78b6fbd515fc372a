// Daily quests: what counts for them, what the player does with them, and how they end.

#include "server/quests/Dayliks.h"

#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/protocol/requests/DaylikBonusCommand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/DaylikTypeChapter.h"
#include "common/quests/dayliks/DaylikTypeData.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int CompletionPause = 60;    // seconds until the next new one
        constexpr float AlmostDone = 0.8F;     // from here on a quest can be ended early
        constexpr int PointsOfAStoryQuest = 2; // of the goal that counts them

        void Send(Request& request, const Ref<Daylik>& quest, EDaylikAction what)
        {
            request.Send(EventCode::Daylik, DaylikAction{quest, what});
        }

        // The result may be null, and callers have to ask before they use it.
        Ref<Daylik> Find(Request& request, int number)
        {
            return request.Holding().Dayliks->GetDaylik(number);
        }

        // ---- which deed counts for which quest ----

        struct Matter
        {
            // What must have happened. Unless IsAnySubject is set, the kind of the deed must also
            // equal the Type of the task.
            EDeed Deed;
            bool IsAnySubject = false; // whatever the deed was about
        };

        // Translates the kind of a quest into the deed that moves it on. Several kinds may share a
        // deed, so one kill can count for KillMobs and for Hunting at once.
        std::optional<Matter> MatterOf(ETask kind)
        {
            // clang-format off
            switch (kind)
            {
            case ETask::KillMobs:
            case ETask::KillApostate:
            // The three kinds differ only in whom their tasks name; the comparison with the Type
            // of the task tells them apart.
            case ETask::KillBoss:            return Matter{EDeed::Kill};
            case ETask::Hunting:             return Matter{EDeed::Kill, true};
            // Not EDeed::Skill, which belongs to Improvement further down.
            case ETask::Skill:               return Matter{EDeed::Coin};
            case ETask::Destroy:             return Matter{EDeed::Destroy};
            case ETask::DisassembleLand:     return Matter{EDeed::Destroy, true};
            case ETask::DestroyTriggers:     return Matter{EDeed::DestroyTrigger, true};
            // Counts lets two more deeds pass for a Landing, so this kind is wider than its line
            // shows.
            case ETask::Building:            return Matter{EDeed::Landing};
            case ETask::BuildingUpgrade:     return Matter{EDeed::Upgrade};
            case ETask::TechnoLevel:         return Matter{EDeed::Upgrade, true};
            case ETask::BuildingEffect:      return Matter{EDeed::Effectivity};
            case ETask::CaptureTerra:        return Matter{EDeed::Capture, true};
            case ETask::CaptureTerraSpecial: return Matter{EDeed::Capture};
            case ETask::DefendTerra:         return Matter{EDeed::Defence, true};
            case ETask::OpenBox:             return Matter{EDeed::OpenBox, true};
            case ETask::OpenBoxSilver:       return Matter{EDeed::SilverBox, true};
            case ETask::BonusFind:           return Matter{EDeed::Storage};
            case ETask::OpenBoxLoot:         return Matter{EDeed::MeltBox};
            // EDeed::Restore is something else: Counts takes it for a Landing.
            case ETask::Restore:             return Matter{EDeed::Mend, true};
            case ETask::PowerLimit:          return Matter{EDeed::Research};
            case ETask::LevelAlly:           return Matter{EDeed::AllyLevel};
            case ETask::LevelDron:           return Matter{EDeed::DroneLevel};
            case ETask::Improvement:         return Matter{EDeed::Skill, true};
            case ETask::Sale:                return Matter{EDeed::Sale, true};
            case ETask::Gift:                return Matter{EDeed::Gift, true};
            case ETask::Titan:               return Matter{EDeed::TitanPart, true};
            case ETask::Squad:               return Matter{EDeed::Operation, true};
            // No deed moves such a quest. Count by deed passes it over, and IsCounted says no.
            default:                         return std::nullopt;
            }
            // clang-format on
        }

        // Says whether a deed about this kind concerns the task. For a Building quest with a task
        // of Type 7, a Restore of kind 7 counts and one of kind 8 does not.
        bool Counts(const Daylik& quest, const DaylikTask& task, EDeed deed, int kind)
        {
            // Asked by the super id, so that the quests grouped under one id share a line in
            // MatterOf.
            const auto matter = MatterOf(DaylikTypeChapter::GetSuperId(quest.Id));
            if (!matter)
                return false;
            // A capsule is a building too, and so is one that stands again.
            const bool isSame = matter->Deed == deed || (matter->Deed == EDeed::Landing &&
                                                         (deed == EDeed::CapsuleLanding || deed == EDeed::Restore));
            return isSame && (matter->IsAnySubject || task.Type == kind);
        }

        // Whoever hands in one of several quests of a kind leaves the others what he has done beyond it.
        int MostOf(const PlayerDayliks& quests, const Daylik& quest, const DaylikTask& task)
        {
            // The limit up to which Current may grow: the task's own Count plus that of equal
            // tasks in other quests with the same Id. With quests for 10 and for 15, both may
            // reach 25; handing in the first then takes 10 from the second and leaves it its 15.
            int most = task.Count;
            for (const auto& other : quests.Dayliks)
                if (other->Id == quest.Id && !other->IsEqual(quest))
                    for (const auto& same : other->Tasks)
                        most += same.Type == task.Type ? same.Count : 0;
            return most;
        }

        // After something has been counted for it.
        void Advance(Request& request, const Ref<Daylik>& quest)
        {
            // Only a Started quest moves on to Completed. The player is sent the new numbers in
            // either case.
            if (quest->State == EDaylikState::Started && quest->CanComplete(request.ReadParams()))
                quest->State = EDaylikState::Completed;
            Send(request, quest, EDaylikAction::ChangeTask);
        }

        // The story does, and the titan's quest while its ship is on its way or waits to be loaded.
        bool Waits(Request& request, const Daylik& quest)
        {
            // EndOverdue gives such a quest a new End instead of letting it run out.
            return quest.Duration == EDuration::Mission ||
                   (quest.Id == ETask::Titan &&
                    request.ReadParams().GetBuildings()->GetAllBuildingsOfTypeCount(EBuilding::TransportShip) > 0);
        }

        Outcome EndOverdue(Request& request)
        {
            // What he has done already waits until he hands it in, and the end of a story quest until he can see it.
            const auto& session = request.By();
            // Loading, the quiet time and the lobby all count as away: in none of them would he
            // see a story quest end.
            const bool isAway =
                session.IsLoading || session.QuietUntil > Times::Now || session.Place.Screen == EScreen::LobbyUI;
            const auto isOver = [&](const auto& quest)
            {
                // A Completed quest never runs out, nor does a taken or story quest that could be
                // handed in now. While he is away a story quest is held back too, except one that
                // Waits, since that only has its End moved.
                return quest->End <= Times::Now && quest->State != EDaylikState::Completed &&
                       !((quest->IsTaked() || quest->IsMainOrTask()) && quest->CanComplete(request.ReadParams())) &&
                       !(isAway && quest->IsMainOrTask() && !Waits(request, *quest));
            };
            // Looks first without asking for the writable holding. In the usual case nothing is
            // over, and the work below is spared.
            if (std::ranges::none_of(request.ReadHolding().Dayliks->Dayliks, isOver))
                return Done;
            FinishDueWork(request, true); // some may ask for what has ended just now, or while nobody was here
            auto& quests = *request.Holding().Dayliks;
            // Runs over a copy, because DaylikTimeout works on the very collection that owns this
            // list.
            for (const auto& quest : std::vector(quests.Dayliks))
            {
                // Asked again for each quest: the work finished above may have brought one to its
                // goal since the first look.
                if (!isOver(quest))
                    continue;
                if (Waits(request, *quest))
                {
                    // A full term from now on, not from the old End, which may lie far back.
                    quest->End = Times::After(quest->GetMaxTime());
                    continue;
                }
                // Set before the event goes out, so that the player gets the quest in its last
                // state.
                quest->State = EDaylikState::Timeoted;
                Send(request, quest, EDaylikAction::Timeout);
                quests.DaylikTimeout(quest);
            }
            // Also the way he learns of an End that was only moved, for which no event is sent
            // above.
            Quests::SendAll(request); // the fractions' trust
            return Done;
        }

        // ---- what the player does with a quest ----

        Outcome Take(Request& request, const Ref<Daylik>& quest)
        {
            // Taking a quest that is Completed means handing it in.
            if (quest->State == EDaylikState::Completed)
                return Quests::Finish(request, quest);
            // Rewards that are there already stay, so taking a quest twice does not empty them.
            if (!quest->Rewards)
                quest->Rewards.emplace();
            Send(request, quest, EDaylikAction::Take);
            return Done;
        }

        // Now and then the way that is drawn leads nowhere; the player was offered that there is one.
        bool MakeHarder(Request& request, Daylik& quest)
        {
            // A limit on the tries, not on the steps: the first draw that succeeds ends the loop.
            // A quest that may not be harder is not drawn for at all, and the answer is no.
            constexpr int draws = 10;

            auto pp = request.Params();
            bool isHarder = false;
            for (int i = 0; i < draws && !isHarder && quest.MayBeHarder(*pp.Player); ++i)
                isHarder = quest.AddDifficult(pp);
            return isHarder;
        }

        Outcome Change(Request& request, const DaylikAction& wanted)
        {
            // Only the number is used of the quest that the client sends. State, tasks and rewards
            // come from the player's own holding, and a message without a quest is answered like
            // one with an unknown number.
            const auto quest = wanted.Daylik ? Find(request, wanted.Daylik->N) : nullptr;
            if (!quest)
                return Failed("the player has no such quest");
            switch (wanted.Action)
            {
            case EDaylikAction::Take: return Take(request, quest);
            case EDaylikAction::Complete: return Quests::Finish(request, quest);
            case EDaylikAction::AddDifficult:
            {
                if (!MakeHarder(request, *quest))
                    return Failed("this quest does not get harder");
                Send(request, quest, EDaylikAction::AddDifficult);
                return Done;
            }
            // The other actions are messages from the server to the player and are refused in this
            // direction.
            default: return Invalid("a player cannot do this to a quest");
            }
        }

        // Each bonus that a story quest brings along, once.
        Outcome TakeBonus(Request& request, const DaylikBonusCommand& wanted)
        {
            const auto quest = Find(request, wanted.Id);
            if (!quest)
                return Failed("the player has no such quest");
            const auto bonus = std::ranges::find(quest->Bonuses, wanted.Bonus, &PlayerBonus::Id);
            if (bonus == quest->Bonuses.end())
                return Failed("this quest has no such bonus any more");
            // Copied before the bonus is erased, since erasing ends the life of what the iterator
            // points to. What is erased here is also no longer found by GiveBonuses when the quest
            // is finished.
            const AnyItem gift(bonus->Id, bonus->Count);
            quest->Bonuses.erase(bonus);
            Send(request, quest, EDaylikAction::ChangeTask);
            return Receive(request, {gift}, ECurrencySource::Daylik);
        }

        // The scenes of a chapter report what only they can see.
        Outcome AddCount(Request& request, const DaylikAddCountRequest& progress)
        {
            // May be null; that is dealt with only after the check of the place, so that a call
            // from outside a chapter is denied whatever quest it names.
            const auto quest = request.Holding().Dayliks->GetDaylik(progress.Task);
            if (!request.ReadTerra().IsChapter())
                return Denied("this is no quest of a chapter");
            if (!quest || quest->Duration != EDuration::Mission)
                return Done; // it has ended meanwhile
            // One report adds between 0 and 100: a negative number adds nothing, and 500 counts as
            // 100.
            Quests::Count(request, quest, std::clamp(progress.Add, 0, 100));
            return Done;
        }

        // Where the apostate has fallen, his chest can be opened. Only the crocs of a quest share a camp.
        void NoteCamp(Request& request, const Daylik& quest)
        {
            auto& camps = request.Me().Ledger->Camps;
            // For a first task about SpecCroc, a second call with the same quest number adds no
            // camp. For any other task each call adds one.
            if (quest.FirstTask().Type != ToNumber(EMob::SpecCroc) ||
                std::ranges::find(camps, quest.N, &ApostateCamp::Quest) == camps.end())
                camps.push_back({quest.N, quest.RewardsCount()});
        }

        // Fractions have theirs from the list of quests.
        void RaiseTrust(Request& request, const Daylik& done)
        {
            // A quest that is neither main nor task, or whose giver is not in the profile, changes
            // nothing and sends nothing.
            const auto& profile = request.Hero().QuestProfile;
            const auto person = done.IsMainOrTask() ? profile->GetAddQuestPerson(done.Giver) : nullptr;
            if (!person)
                return;
            person->TrustToPlayer += MainConstants::TrastForSessionQuest;
            request.Send(EventCode::QuestProfile, *profile);
        }

        // What one deed has done for several quests of a kind pays only one of them. The lead of the older one was won
        // before the other came.
        void TakeFromOthers(Request& request, const Daylik& done)
        {
            // Settles what MostOf let grow beyond a single quest. Finish calls it when the quest
            // has been completed.
            const auto pp = request.ReadParams();
            for (const auto& other : request.Holding().Dayliks->Dayliks)
            {
                // The exact Id is compared, as in MostOf, not the super id that Counts uses.
                if (other->Id != done.Id)
                    continue;
                for (const auto& paid : done.Tasks)
                    for (auto& task : other->Tasks)
                        if (task.Type == paid.Type)
                        {
                            // The lead is what the paid quest had before the other began to count.
                            // If 10 were asked, the paid one stands at 12 and the other at 9, the
                            // lead is 3; the other loses 10 - 3 = 7 and keeps 2, which is what was
                            // done beyond the 10.
                            const int lead = std::clamp(paid.Current - task.Current, 0, paid.Count);
                            task.Current = std::max(0, task.Current - (paid.Count - lead));
                        }
                // Having lost some of its count, a quest that was ready may fall short again and
                // must not be handed in as it is.
                if (other->State == EDaylikState::Completed && !other->CanComplete(pp))
                    other->State = EDaylikState::Started;
            }
        }

        // Those that a story quest has brought along, and he has not taken before.
        void GiveBonuses(Request& request, const Daylik& done)
        {
            // TakeBonus erases what it gives out, so this holds only the rest. With nothing left,
            // Receive is not called.
            std::vector<AnyItem> left;
            for (const auto& bonus : done.Bonuses)
                left.emplace_back(bonus.Id, bonus.Count);
            if (!left.empty())
                Receive(request, left, ECurrencySource::Daylik);
        }

        // The story goes on with the next quest of its chapter.
        ETask NextMission(ETask done)
        {
            using enum ETask;
            // Several chains in one table, each closed by None: T5Craft leads to T7CaptureTerra,
            // and that leads to None, not on to T8Brutos. The closing None at the very end must
            // stay, because the entry after the one found is read without a check.
            static constexpr std::array chains{T3HealBox,  T4Mobs,    T5Craft,      T7CaptureTerra, None,
                                               T8Brutos,   T9Harvest, T10Loyalists, None,           T11Radar,
                                               T12Defence, T13Energy, None,         T14Refugees,    T15Outpost,
                                               T16Boss,    None};
            const auto* const place = std::ranges::find(chains, done);
            // None stands in the table as well and would be found at the end of the first chain,
            // so it is turned away before anything is read after it.
            return done == None || place == chains.end() ? None : *(place + 1);
        }
    }

    void Quests::SendAll(Request& request)
    {
        request.Send(EventCode::Dayliks, *request.ReadHolding().Dayliks);
    }

    // Tells whether Count by deed can move a quest of this kind at all.
    bool Quests::IsCounted(ETask kind)
    {
        return MatterOf(kind).has_value();
    }

    void Quests::Add(Request& request, const Ref<Daylik>& quest)
    {
        request.Holding().Dayliks->Add(quest);
        Send(request, quest, EDaylikAction::Add);
    }

    // Gives a quest of the story at most once. The answer is false, and nothing has changed, when
    // it is done, still running or cannot be generated.
    bool Quests::GiveMission(Request& request, ETask story, EMob giver)
    {
        const auto& quests = *request.ReadHolding().Dayliks;
        // Stata keeps the ids of quests that were completed, also when they are no longer in the
        // list.
        const bool isDone = std::ranges::find(quests.Stata, story, &DaylikStata::Id) != quests.Stata.end();
        if (isDone || quests.HasDaylik(story, EDuration::Mission)) // somebody may be asked about it once more
            return false;
        const auto quest = DaylikTypeChapter::GenerateMissionQuest(story, giver);
        if (!quest)
            return false;
        // Begun only when there really is a quest; Finish closes it again with EndTask.
        StartTask(request, story, giver);
        Add(request, quest);
        return true;
    }

    void Quests::ContinueMissions(Request& request, ETask first, EMob giver)
    {
        const auto& quests = *request.ReadHolding().Dayliks;
        // One mission at a time: while any is running, the chain is not looked at.
        if (std::ranges::any_of(quests.Dayliks,
                                [](const auto& quest) { return quest->Duration == EDuration::Mission; }))
            return;
        auto due = first;
        // Steps over what is done already. Beginning at T3HealBox, with that and T4Mobs in Stata,
        // it stops at T5Craft. When the whole chain is done it comes to None, and nothing is
        // given.
        while (due != ETask::None && std::ranges::find(quests.Stata, due, &DaylikStata::Id) != quests.Stata.end())
            due = NextMission(due);
        if (due != ETask::None)
            GiveMission(request, due, giver);
    }

    int Quests::CountTrust(Request& request)
    {
        constexpr int step = 10; // citizens' news move it, too: so a goal takes some hours

        int steps = 0;
        // Each fraction is rounded down by itself, and distrust counts as zero: 25, 9 and -30 make
        // 2 + 0 + 0 = 2 steps. Finish uses the difference between two such sums.
        for (const auto& fraction : request.ReadHolding().Dayliks->Fractions)
            steps += std::max(fraction->TrustToPlayer, 0) / step;
        return steps;
    }

    // One deed counts in full for each quest it fits. That it pays only once is settled later, by
    // TakeFromOthers.
    void Quests::Count(Request& request, EDeed deed, int kind, int count)
    {
        // How much the task can still take, up to MostOf and not just its own Count. Zero means
        // that the deed does not concern it.
        const auto roomIn = [&](const Daylik& quest, const DaylikTask& task)
        {
            return Counts(quest, task, deed, kind) ? MostOf(*request.ReadHolding().Dayliks, quest, task) - task.Current
                                                   : 0;
        };
        const auto counts = [&](const Ref<Daylik>& quest)
        { return std::ranges::any_of(quest->Tasks, [&](const auto& task) { return roomIn(*quest, task) > 0; }); };
        // Most deeds may concern no quest, so this is asked before the writable holding is. It
        // also makes sure that count is at least 1, which the clamp below needs for its upper
        // bound.
        if (count < 1 || std::ranges::none_of(request.ReadHolding().Dayliks->Dayliks, counts))
            return;
        for (const auto& quest : std::vector(request.Holding().Dayliks->Dayliks))
        {
            if (!counts(quest))
                continue;
            // With room for 2 and a count of 5, the task gets 2. Should Current stand above the
            // limit, the lower bound keeps it from being reduced.
            for (auto& task : quest->Tasks)
                task.Current += std::clamp(roomIn(*quest, task), 0, count);
            // Once for a call, whatever the count, and before Advance changes the state of the
            // quest.
            if (quest->Id == ETask::KillApostate)
                NoteCamp(request, *quest);
            Advance(request, quest);
        }
    }

    // Adds to every task of this one quest without asking what was done, and stops at each task's
    // own Count. Nothing is saved up here for other quests.
    void Quests::Count(Request& request, const Ref<Daylik>& quest, int count)
    {
        for (auto& task : quest->Tasks)
            task.Current = std::min(task.Current + count, task.Count);
        Advance(request, quest);
    }

    // Hands a quest in, whether the player asks for it, a bonus ends it early or TakeDone does it.
    // The steps depend on their order: first the objects are taken, then the quest is completed
    // and settled with the others, then it is paid, and then the story goes on.
    Outcome Quests::Finish(Request& request, const Ref<Daylik>& quest)
    {
        auto pp = request.Params();
        // The one step that can refuse, so it stands before anything is counted or paid.
        if (!quest->TryTakeObjects(pp))
            return Failed("this quest is not done yet");
        // A reference of its own: the caller's may lie in the list that Complete works on, and the
        // quest is needed down to the end.
        const auto done = quest;
        auto& quests = *request.Holding().Dayliks;
        quests.SessionQuestTimerReset(*done);
        // Taken before Complete, so that the goal is given only the steps which this quest has
        // added.
        const int trust = CountTrust(request);
        quests.Complete(done);
        CountGoal(request, ETask::GoalTrust, CountTrust(request) - trust);
        // A quest outside the story adds 0 points to this goal.
        CountGoal(request, ETask::GoalQuest, done->IsMainOrTask() ? PointsOfAStoryQuest : 0);
        done->State = EDaylikState::Completed; // also one that was ended early
        TakeFromOthers(request, *done);
        RaiseTrust(request, *done); // first: with the next event his panel shows it
        Send(request, done, EDaylikAction::Complete);
        CountDeed(request, request.Me(),
                  done->IsMainOrTask() ? EAchivement::CompleteQuests : EAchivement::PerformTasks);
        // After the Complete event, so the player sees the quest end before its pay arrives.
        Pay(request, done);
        GiveBonuses(request, *done);
        if (done->Id == ETask::Ally)
            request.Send(EventCode::Allies, request.ReadHolding().Allies);
        request.Me().Ledger->NextQuest = Times::After(CompletionPause);
        AddHistory(request, EHistory::DaylikComplete, ToNumber(done->Id));
        if (done->Duration == EDuration::Mission)
        {
            EndTask(request, done->Id, ETaskStatus::End);
            // The next one comes from the same giver. At the end of a chain NextMission says None
            // and the story stops here.
            if (const auto next = NextMission(done->Id); next != ETask::None)
                GiveMission(request, next, done->Giver);
        }
        SendAll(request); // the true counters
        return Done;
    }

    // Hands in what is ready without being asked, except missions.
    void Quests::TakeDone(Request& request)
    {
        const auto isDone = [](const auto& quest)
        { return quest->State == EDaylikState::Completed && quest->Duration != EDuration::Mission; };
        if (std::ranges::none_of(request.ReadHolding().Dayliks->Dayliks, isDone))
            return;
        // Over a copy, since Finish changes the list while this loop is running.
        for (const auto& quest : std::vector(request.Holding().Dayliks->Dayliks))
            if (isDone(quest)) // asked now: the one before may have taken of it
                Finish(request, quest);
    }

    // Takes a quest away without pay. The player gets the same event as for one that has run out,
    // but neither the state nor DaylikTimeout is touched.
    void Quests::Drop(Request& request, const Ref<Daylik>& quest)
    {
        // std::erase compares with its argument while it moves the elements, so a reference into
        // the list could change halfway through.
        const auto dropped = quest; // the caller may have passed the list's own reference
        Send(request, dropped, EDaylikAction::Timeout);
        std::erase(request.Holding().Dayliks->Dayliks, dropped);
    }

    // No value means that the bonus has nothing to do with quests and the caller must deal with
    // it. Any outcome, a refusal too, means that it has been dealt with here.
    std::optional<Outcome> Quests::UseQuestBonus(Request& request, EBonus bonus, int number)
    {
        const bool isEarlyEnd = bonus == EBonus::PDiplomaticPact || bonus == EBonus::PPriestSeal;
        if (!isEarlyEnd && bonus != EBonus::UskorTask && bonus != EBonus::B09QuestScroll)
            return std::nullopt;
        if (auto asker = request.CheckAsker(EAsker::OnMap); !asker.IsDone())
            return asker;
        // The scroll concerns no particular quest, so the number is not looked at.
        if (bonus == EBonus::B09QuestScroll)
        {
            if (!SpendBonus(request, bonus))
                return TooDear;
            request.Holding().AddQuestPersons(1);
            SendAll(request);
            return Done;
        }
        const auto quest = Find(request, number);
        if (!quest)
            return Failed("the player has no such quest");
        const bool isStory = quest->IsMainOrTask();
        // PPriestSeal is for story quests, PDiplomaticPact and UskorTask for the others. No bonus
        // works on a mission.
        if (quest->Duration == EDuration::Mission || isStory != (bonus == EBonus::PPriestSeal))
            return Failed("this bonus is for other quests");
        // It must be more than 0.8: a quest at 0.85 can be ended, one at 0.5 cannot.
        if (isEarlyEnd && quest->GetCompleteCoef(request.ReadParams()) <= AlmostDone)
            return Failed("too much of it is left to do");
        // After the checks, so that a refusal costs him nothing.
        if (!SpendBonus(request, bonus))
            return TooDear;
        if (isEarlyEnd)
        {
            const auto pp = request.ReadParams();
            // Lowers the goal to what is there: of 20 wanted with 17 reached, Count becomes 17,
            // and Finish then asks for that. The smaller number is taken, so a task that is more
            // than done keeps its goal.
            for (auto& task : quest->Tasks) // what is there has to do
                task.Count = std::min(task.Count, quest->Type().GetCurrentCount(pp, task));
            return Finish(request, quest);
        }
        // Only UskorTask comes this far: the quest is dropped and a draw follows in its place.
        Drop(request, quest);
        Draw(request);
        return Done;
    }

    // What the player asks for himself needs him on the map. Counting by deeds and quest bonuses
    // get no code here; they enter through Quests::Count and Quests::UseQuestBonus.
    void AddDaylikRequests(RequestTable& table)
    {
        using Code = OperationCode;
        table.Payload(Code::DaylikAction, EAsker::OnMap, &Change);
        table.Payload(Code::DaylikAddCount, EAsker::OnMap, &AddCount);
        table.Payload(Code::DaylikBonus, EAsker::OnMap, &TakeBonus);
        table.MapChore("ending quests", &EndOverdue);
        Quests::AddGivers(table);
    }
}
