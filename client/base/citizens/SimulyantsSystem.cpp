/*
 * Keeps the number of citizens at the base in step with the player's counters and buildings, and
 * hands tasks and events to them. Init waits for room for tents, then Settle creates the first
 * inhabitants and sets IsInit, without which the frame rounds and the task updates do nothing.
 * After that OnFrame adds or dismisses one citizen a round, lets each of them act and now and then
 * compares the tasks as a whole, while server events change single tasks in between. Simulyants
 * holds links that may go dead, so its users either test them or call RemoveDead first.
 */
#include "client/base/citizens/SimulyantsSystem.h"

#include "base/Records.h"
#include "client/base/citizens/AmbientLife.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/texts/Dialogs.h"
#include "common/texts/Info.h"
#include "common/texts/InfoTexts.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    RECORDS(PalatkaProfile, SimulyantsSystem)
    RESETS(Map, SimulyantsSystem::BoxesBebug)

    namespace
    {
        int CountOf(const std::vector<Link<SimulyantProfile>>& citizens)
        {
            // The cast keeps the comparisons with the needed numbers, which are int, free of mixed
            // signs.
            return static_cast<int>(citizens.size());
        }

        bool IsFree(const SimulyantProfile* citizen)
        {
            // Free means neither task nor event. Only such a citizen may be given a task or sent
            // away, and a dead link counts as not free.
            return citizen && !citizen->Daylik && !citizen->IsEvent();
        }
    }

    void SimulyantsSystem::OnWake()
    {
        // The walks and errands reach the system through this pointer, and a waiting AnyFreeGoto
        // ends once it is empty.
        I = this;
        // Events can arrive before the base is settled; the handlers for tasks and captured land
        // check IsInit themselves.
        ServerController::Game->OnUpdateDaylik.Add(this, &SimulyantsSystem::UpdateDaylik);
        ServerController::Game->OnUpdateDayliks.Add(this, &SimulyantsSystem::UpdateDayliks);
        ServerController::Game->OnBuildingTemplate.Add(this, [this](const auto&) { LeaveRuins(); });
        GameEvents::OnTerraCaptured.Add(this, &SimulyantsSystem::OnTerraCaptured);
    }

    void SimulyantsSystem::OnEnable()
    {
        // Tasks may have changed while the system was disabled. Before Settle has finished this
        // does nothing.
        UpdateDayliks();
    }

    int SimulyantsSystem::GetNeedSimCount()
    {
        constexpr int inTheOpen = 8, underARoof = 2;

        const auto& own = *PlayerModel::I->GetBuildings();
        const int roofs = own.GetAllBuildingsOfTypeCount(EBuilding::ZBox) + own.GetCapsulesCount();
        // The housing sets an upper limit on the counter. Three stores and one capsule make four
        // roofs and room for 16, so of 20 citizens 16 are shown, and of 10 all 10.
        return std::min(PlayerModel::I->Counters().Citizens, inTheOpen + underARoof * roofs);
    }

    EMob SimulyantsSystem::GetFraction()
    {
        const auto& allowed = PlayerModel::Location().AllowFractions;
        // An empty list has nothing to pick from, so refugees are the default.
        return allowed.empty() ? EMob::FractionRefugee : Chance::Source().Pick(allowed);
    }

    EMob SimulyantsSystem::GetFemale(EMob fraction)
    {
        // Any fraction other than the two named gets the refugee woman.
        return fraction == EMob::FractionLegat           ? EMob::FractionLegatF
               : fraction == EMob::FractionContrabandist ? EMob::FractionContrabandistF
                                                         : EMob::FractionRefugeeF;
    }

    SimulyantProfile* SimulyantsSystem::GetInRange(Vector3 center, float radius) const
    {
        // The first one in range is returned, not the nearest; callers only need to know whether
        // the place is occupied.
        for (const auto& citizen : Simulyants)
            if (citizen && ClientPositionExt::IsEqualXZ(citizen->GetTransform().Position(), center, radius))
                return citizen;
        return nullptr;
    }

    // ---- new citizens ----

    SimulyantProfile* SimulyantsSystem::SymulyantAddExternal(SimulyantPos pos, Object* parent,
                                                             const Ref<PlayerBuildings>& buildings,
                                                             ESimulyantState state)
    {
        OnSimulyantPreCreate(pos);
        // The draw decides only which figure is built. Init also receives the original fraction,
        // by which tasks and greetings are matched, so a woman is not taken for a stranger.
        const auto kind = Chance::Source().Next(2) == 0 ? GetFemale(pos.Fraction) : pos.Fraction;
        auto* citizen = Clone(PrefabExt::GetSimulyantPrefab(kind), {.Parent = parent, .Position = pos.Pos});
        citizen->Init(kind, state, pos.Fraction, buildings);
        // He is not entered in Simulyants here; SymulyantAdd does that for the system's own
        // citizens.
        return citizen;
    }

    SimulyantProfile* SimulyantsSystem::SymulyantAdd(EMob fraction, Vector3 position)
    {
        // The list may be reallocated by this, so iterators into Simulyants must not be used after
        // a call, nor may a citizen be added while the list is being walked by iterators.
        return Simulyants.emplace_back(SymulyantAddExternal({fraction, position}, &GetObject(),
                                                            PlayerModel::I->GetBuildings(), ESimulyantState::None));
    }

    // He steps out of it: nobody can walk where it stands.
    SimulyantProfile* SimulyantsSystem::SimulyantAdd(EMob fraction)
    {
        const auto capsule = PlayerModel::I->Landing();
        // The circle lies one beyond the size of the capsule: size 3 gives a reach of 4. The same
        // reach then limits the search for walkable ground.
        const auto reach = static_cast<float>(capsule->GetSize() + 1);
        const auto door = ClientPositionExt::OnUnitCircle(ServerComponentsExt::GetPosition(*capsule), reach);
        return SymulyantAdd(fraction, GlobalGridController::GetNavMeshHit(door, reach));
    }

    void SimulyantsSystem::StartInit()
    {
        FrameLoop::Hub().Run(Init(this));
    }

    Routine SimulyantsSystem::Init(Link<SimulyantsSystem> self)
    {
        constexpr int tries = 100;
        constexpr float pause = 0.5F;

        const auto landing = PlayerModel::I->Landing();
        // The base may not be ready at once, so up to 100 tries are made 0.5 apart, about 50
        // seconds in all. The system can vanish during a wait, hence the Link and its test on each
        // pass.
        for (int i = 0; self && i < tries; ++i)
        {
            if (const auto* terra = ServerComponentsExt::GetTerra(*landing))
                GlobalGridController::ShowGridPoints(*terra, std::nullopt);
            if (!GetCellsForPalatkins(landing).empty())
                break;
            co_await Seconds{pause};
        }
        // This runs even if the tries ran out without a free cell, since otherwise IsInit would
        // never be set.
        if (self)
            self->Settle(landing);
    }

    void SimulyantsSystem::Settle(const Ref<Building>& landing)
    {
        const int need = GetNeedSimCount(), tents = GetPalatkinsNeed(need);
        // One fraction is drawn for all ordinary citizens of this first settling; only task givers
        // bring their own.
        const auto fraction = GetFraction();
        const auto lodge = [&](EMob who, const Ref<Building>& capsule)
        {
            // The cells are asked for anew each time, because the tent just placed has used some
            // of them.
            auto cells = GetCellsForPalatkins(capsule);
            return AddSimulyantWithPalatka(who, cells);
        };

        // Task givers come first, so they count towards both numbers below. With a need of 10 and
        // 2 givers, 8 others are added; with 12 givers, none.
        for (const auto& task : PlayerModel::I->TerraPlayer->Dayliks->Dayliks)
            if (task->Giver == EMob::No)
                Log::Error("Daylik giver == No: " + task->ToString());
            else if (task->IsNeedSimulyant())
                lodge(task->Giver, landing)->ShowDaylik(task);
        // Two passes over the capsules spread the citizens evenly: each capsule gets its first
        // before any gets a second.
        for (int pass = 0; pass < 2; ++pass)
            for (const auto& capsule : PlayerModel::I->GetBuildings()->GetCapsules())
                if (CountOf(Simulyants) <= tents && CountOf(Simulyants) < need)
                    lodge(fraction, capsule);
        // These loops end only because each call adds a citizen to Simulyants.
        while (CountOf(Simulyants) < tents)
            lodge(fraction, landing);
        // The remaining ones have no tent, so they are placed about the base instead of all
        // standing at the landing.
        while (CountOf(Simulyants) < need)
            PlaceAtOnce(*SimulyantAdd(fraction));
        // This must come last: it opens the way for OnFrame and the task handlers, which would
        // otherwise meet a half-filled list and create givers twice.
        IsInit = true;
    }

    // As if he had been on his way for a while.
    void SimulyantsSystem::PlaceAtOnce(SimulyantProfile& citizen)
    {
        constexpr float behind = 2;

        switch (Chance::Source().Next(3))
        {
        case 0: citizen.GotoRandomPoint(); break;
        case 1: citizen.GotoNearCapsule(); break;
        default: citizen.GotoOtherSymulyant();
        }
        // If the walk was accepted, he is moved straight to its end. Only the third choice has a
        // Target, and there he lands 2 behind the other's back: a goal of (10, 0, 5) with the
        // other facing +Z becomes (10, 0, 3). A refused walk leaves him at the landing.
        if (auto* agent = citizen.GetAgent(); agent->HasPath())
            agent->Warp(citizen.TargetPoint - (citizen.Target ? citizen.Target->Forward() * behind : Vector3()));
    }

    void SimulyantsSystem::OnTerraCaptured(const Ref<TerrainDataDescription>& terra)
    {
        constexpr int most = 3;

        // Only land of the player himself counts, and only once the base is settled. One to three
        // citizens then appear one after another.
        if (IsInit && IsActive() && terra->Owner == PlayerModel::Id() && !terra->ITCL() &&
            !PlayerModel::Location().NoSimulyants)
            Run(CreateSimulyantsOnTerra(ServerComponentsExt::GetTerra(*terra), Chance::Source().Next(most) + 1, 1));
    }

    Routine SimulyantsSystem::CreateSimulyantsOnTerra(Link<TerraDataBehaviour> terra, int count, float delay)
    {
        constexpr float glow = 3;

        const auto fraction = GetFraction();
        for (int i = 0; i < count; ++i)
        {
            co_await Seconds{delay};
            // The land is tested after the wait, because it may have been unloaded meanwhile.
            if (!terra)
                break;
            const auto place = terra->GetRandomPointForMob();
            // The needed number is not consulted here; if this makes too many, SimulyantsAddRemove
            // sends the surplus away later.
            SymulyantAdd(fraction, place);
            PrefabExt::ShowEffect(EVisualEffect::SacredGround, place, glow);
        }
    }

    void SimulyantsSystem::ShowDialogOpros()
    {
        // The name Poll is what ShowEventSign recognises to open the poll window instead of
        // answering the server.
        SimulyantAdd(EMob::FractionLegat)->ShowEvent(SimulyantProfile::Poll);
    }

    void SimulyantsSystem::ShowDialogEvent(const DialogCommand& dc)
    {
        if (!dc.Replica)
            return Log::Error("ShowDialogEvent: " + dc.ToString());
        const auto& story = dc.Replica->Quest;
        // A story that is still waiting above somebody's head must not bring a second messenger.
        if (std::ranges::any_of(Simulyants,
                                [&](const auto& citizen) { return citizen && citizen->EventDialog == story; }))
            return; // what he has not heard yet is sent again
        // The person comes as text. Anyone other than the two named here is played by a legate.
        const auto fraction = dc.Replica->Person == NameOf(EMob::FractionRefugee)         ? EMob::FractionRefugee
                              : dc.Replica->Person == NameOf(EMob::FractionContrabandist) ? EMob::FractionContrabandist
                                                                                          : EMob::FractionLegat;
        SimulyantAdd(fraction)->ShowEvent(story);
    }

    // ---- every two seconds ----

    void SimulyantsSystem::OnFrame()
    {
        constexpr int round = 10, tentsTurn = 0, tasksTurn = 1, animalsTurn = 3;

        if (!IsInit || !_fs.Frame())
            return;
        TrySendAddSimulyants();
        // The number is corrected before the citizens act, so a newcomer takes part in the same
        // round.
        SimulyantsAddRemove();
        SimulyantsActivity();
        AmbientLife::DronSimulyation();
        // The rarer jobs are spread over a cycle of ten rounds so that they do not coincide: tents
        // at 10 and 20, tasks at 11 and 21, animals at 13 and 23.
        switch (++Changes % round)
        {
        case tentsTurn: return Palatkinson(GetPalatkinsNeed(CountOf(Simulyants)), true);
        case tasksTurn: return UpdateDayliks();
        case animalsTurn: return AmbientLife::AnimalSimulyation();
        default: break;
        }
    }

    void SimulyantsSystem::TrySendAddSimulyants()
    {
        const auto& counters = PlayerModel::I->Counters();
        // The client only asks; the counters decide. The request is repeated each round until they
        // show a later time or full progress.
        if (!PlayerModel::Location().NoSimulyants && counters.NextAddCitizen < Times::Now &&
            counters.CitizensProgress() < 1)
            ServerController::Game->SendAddBonus(EServerCommand::AddCitizen);
    }

    void SimulyantsSystem::SimulyantsAddRemove()
    {
        RemoveDead(Simulyants);
        const int need = GetNeedSimCount();
        // One citizen a round, so a shortage of five takes five rounds to fill.
        if (need > CountOf(Simulyants))
            SimulyantAdd(GetFraction());
        else if (need < CountOf(Simulyants))
            if (const auto spare = std::ranges::find_if(Simulyants, IsFree); spare != Simulyants.end())
                (*spare)->GoToRemove();
    }

    void SimulyantsSystem::SimulyantsActivity()
    {
        constexpr int moods = 30;
        constexpr float notice = 6, busiest = 35, aloud = 0.2F;

        // The index and the size read anew on each step keep this walk valid if the list changes
        // while somebody acts.
        for (size_t i = 0; i < Simulyants.size(); ++i)
            if (Simulyants[i])
                Simulyants[i]->DoSomethig();
        // Some may have disappeared during their turn, and the code below uses the links without
        // testing them.
        RemoveDead(Simulyants);

        auto& dice = Chance::Source();
        const int mood = dice.Next(moods);
        // One round in thirty lets a random citizen speak; moods 2 to 4, one round in ten, are for
        // greeting the player.
        if (mood == 0 && !Simulyants.empty())
            dice.Pick(Simulyants)->ShowReplica();
        if (mood < 2 || mood > 4 || !PlayerLinks::PlayerTransform)
            return;
        for (const auto& citizen : Simulyants)
            if (PlayerLinks::GetDistance(*citizen) < dice.NextDouble() * notice &&
                citizen->GetFreeDistance(PlayerLinks::PlayerPosition) < busiest)
                citizen->Salute(*PlayerLinks::PlayerTransform,
                                dice.NextDouble() < aloud ? std::nullopt : std::optional(std::string()));
    }

    // ---- who gives which task ----

    void SimulyantsSystem::UpdateDayliks()
    {
        if (!IsInit)
            return;
        // A copy, from which the tasks that already have a giver are struck out.
        auto open = PlayerModel::I->TerraPlayer->Dayliks->Dayliks;
        for (const auto& citizen : Simulyants)
        {
            if (!citizen || !citizen->Daylik)
                continue;
            // Matching is by N. If citizens hold 4 and 7 and the list has 7 and 9, the giver of 4
            // is closed, that of 7 is refreshed, and 9 is left for AddDaylik.
            const auto same = std::ranges::find(open, citizen->Daylik->N, &Daylik::N);
            if (same == open.end())
                citizen->CloseDaylik1();
            else
            {
                // The task is handed over before the erasure, which makes the iterator invalid.
                citizen->ShowDaylik(*same);
                open.erase(same);
            }
        }
        // This waits until the walk over Simulyants has ended, because AddDaylik may append to
        // that list.
        for (const auto& task : open)
            AddDaylik(task);
    }

    void SimulyantsSystem::AddDaylik(const Ref<Daylik>& task)
    {
        if (!task->IsNeedSimulyant() || task->Giver == EMob::No)
            return;
        // The giver must be free and of the right fraction. If nobody fits, a new one comes from
        // the landing, even if that exceeds the needed number for a while.
        const auto giver = std::ranges::find_if(Simulyants, [&](const auto& citizen)
                                                { return IsFree(citizen) && citizen->Fraction == task->Giver; });
        (giver == Simulyants.end() ? SimulyantAdd(task->Giver) : giver->Get())->ShowDaylik(task);
    }

    void SimulyantsSystem::UpdateDaylik(const DaylikAction& da)
    {
        // Changes that arrive before the settling need no handling, since Settle reads the whole
        // list itself.
        if (!IsInit || !da.Daylik || !da.Daylik->IsNeedSimulyant())
            return;
        const auto giver =
            std::ranges::find_if(Simulyants, [&](const auto& citizen)
                                 { return citizen && citizen->Daylik && citizen->Daylik->IsEqual(*da.Daylik); });
        // Whatever does not end the task either refreshes its giver or finds one. Only completion
        // and timeout go on to the closing below.
        if (da.Action != EDaylikAction::Complete && da.Action != EDaylikAction::Timeout)
            return giver == Simulyants.end() ? AddDaylik(da.Daylik) : (*giver)->ShowDaylik(da.Daylik);
        if (giver == Simulyants.end())
            return Log::Error("No simulyant for remove daylik");
        (*giver)->CloseDaylik1();
        // The farewell is taken from the action's own task, as the citizen has already let go of
        // his.
        if (da.Action == EDaylikAction::Complete)
            (*giver)->ShowReplica(Dialogs::GetDialog(*da.Daylik).End);
        else if (da.Daylik->State == EDaylikState::Timeoted) // else the player has had it replaced
            (*giver)->ShowReplica(TextLocalExt::LoadInfo(da.Daylik->Id).GetDescription(ETaskStatus::Failed));
    }
}
