/*
 * Runs the chapter in which refugees settle in a camp, an outpost is built and the castle boss is
 * met. Init sets the scene to fit the current tutorial step; afterwards RareUpdate brings in
 * refugees and UpdateTask sends each of the three tasks to its own method. The tutorial step in
 * PlayerModel is the state they share: some methods move it on and others compare it with < and >,
 * so ETutorialStep must keep its story order. InitCamp has to come before the refugees, as each of
 * them is handed its building list.
 */
#include "client/tutorial/chapters/T4BossController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/allies/NpcSpawnPointController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/BossEventController.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/requests/ETutorialCommand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/goals/ECodex.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    RECORDS(T4BossController)

    namespace
    {
        using enum ETutorialStep;

        // What a model of the camp shows; its name tells.
        Ref<Building> Standing(const BuildingFrontController& view)
        {
            // The model's name is the only source of the kind, so renaming a model changes or
            // breaks its building. The throw is caught for each model in InitCamp: that one is
            // left out with a log line and the others still stand.
            const auto kind = ParseEnum<EBuilding>(view.Name());
            if (!kind)
                throw std::invalid_argument("no building is called " + view.Name());
            auto building = MakeRef<Building>();
            building->Id = *kind;
            building->HP = Building::MaxHP;
            building->Owner = T4BossController::RefugeesOwner;
            ServerComponentsExt::SetPosition(*building, view.GetTransform());
            return building;
        }
    }

    // ---- its life ----

    void T4BossController::OnEnable()
    {
        I = this;
        CapitanPosition->CapitanDoing();
    }

    void T4BossController::OnDestroy()
    {
        if (SimulyantsSystem::I) // this handler has no owner with whom it would fall silent
            SimulyantsSystem::I->OnSimulyantPreCreate.Remove(
                Handler<SimulyantPos&>(&T4BossController::OnSimulyantPreCreate));
        // Init may have stopped the timer, and if the chapter ends before UpdateBoss has freed it,
        // nothing else here would start it again.
        BossEventController::I().IsBossTimerStop = false;
    }

    void T4BossController::Init()
    {
        CapitanPosition->InitCap();
        if (SimulyantsSystem::I)
            SimulyantsSystem::I->OnSimulyantPreCreate.Add(
                Handler<SimulyantPos&>(&T4BossController::OnSimulyantPreCreate));
        // Up to and including T16BossBegin the boss has to wait, so his timer stands still until
        // UpdateBoss or OnDestroy frees it. At a later step the way is already open, and the block
        // is removed at once.
        if (PlayerModel::TutorialStep() <= T16BossBegin)
            BossEventController::I().IsBossTimerStop = true;
        else if (MostBlock)
            MostBlock->DestroyObject();
        InitCamp();
        if (PlayerModel::TutorialStep() > T14RefugeesBegin)
            return;
        constexpr float untilRead = 11;
        Dock::DoWhen3dGame(this, 0, [] { TutorialHelper::HoldBack(untilRead); }); // where to go he is told first
        TutorialHelper::ShowHelpDelay(EHelp::UsePanel);                           // the bar is new to him
    }

    void T4BossController::InitCamp()
    {
        std::vector<Ref<Building>> buildings;
        for (auto* view : RefugeesBuilds->GetComponentsBelow<BuildingFrontController>(true))
            try
            {
                if (!view->Building)
                    view->Init(Standing(*view));
                // Listed before the fraction is set, so a throw from SetFraction costs the
                // building its neutral side but not its place in the camp.
                buildings.push_back(view->Building);
                view->Person->SetFraction(EFraction::Neutral);
            }
            catch (const std::exception& error)
            {
                Log::Error(fmt::format("Init build {0} error: {1}", view->ToText(), error.what()), EColor::Tutorial);
            }
        RefugeesBuildings = MakeRef<PlayerBuildings>(RefugeesOwner, buildings);
    }

    // ---- the refugees ----

    void T4BossController::OnSimulyantPreCreate(SimulyantPos& sim)
    {
        constexpr float refugeesLand = -100;

        // The position comes by reference before the simulyant is created, so its fraction can
        // still be changed. Until the refugees are found this touches those above -100 on Z: one
        // at -40 is changed, one at -100 or -250 keeps its own.
        if (PlayerModel::TutorialStep() < T14RefugeesFound && sim.Pos.Z > refugeesLand)
            sim.Fraction = EMob::FractionLegat;
    }

    void T4BossController::RareUpdate()
    {
        AddRefugees();
        RepeatFarewell();
        for (const auto& boss : PersonList::I().Boss())
            if (boss && EnumsExtensions::GetGroup(boss->Id) == EPersonGoup::CastleBoss)
                KeepLosses(*boss);
    }

    // The server has begun it. Asked for again, it counts as closed, and the next land comes; so not while it is on the
    // screen, or has just been, or waits behind prizes.
    void T4BossController::RepeatFarewell()
    {
        // Any of these sets the wait back to a full interval, so T16End is asked for only after
        // the quiet has lasted that long without a break.
        if (PlayerModel::TutorialStep() != T16BossEnd || !ActiveTasks.empty() || !Attention::MayCome(EGuest::Talk))
            farewell_.SetNextAfter(farewell_.Interval);
        else if (farewell_.Frame())
            Ask("T16End");
    }

    // Adds at most one refugee a call, so the camp fills gradually through RareUpdate. A full list
    // is only cleared of its dead, and a newcomer can take the place at a later call.
    void T4BossController::AddRefugees()
    {
        constexpr size_t most = 6;
        constexpr float intoCamp = 5;

        if (Refugees.size() > most)
        {
            RemoveDead(Refugees);
            return;
        }
        if (!SimulyantsSystem::I)
            return;
        auto* refugee = SimulyantsSystem::I->SymulyantAddExternal({EMob::FractionRefugee, RefugeesPos->Position()},
                                                                  &RefugeesPos->GetObject(), RefugeesBuildings,
                                                                  ESimulyantState::External);
        if (!refugee)
            return;
        Refugees.emplace_back(refugee);
        const auto free = std::ranges::find_if(Palatkas, [](const auto& tent) { return tent && !tent->Owner; });
        if (free == Palatkas.end())
            return;
        // He is put 5 units further along Z before he is sent to the tent, and the agent is warped
        // to the same point so that the two agree when the walk begins.
        const auto place = refugee->GetTransform().Position() + Vector3{0, 0, intoCamp};
        refugee->GetTransform().SetPosition(place);
        if (auto* agent = refugee->GetAgent())
            agent->Warp(place);
        refugee->GotoPalatka(**free);
    }

    // ---- tasks ----

    void T4BossController::OnUpdateDaylik(const DaylikAction& daylikAction)
    {
        if (daylikAction.Daylik->Id != ETask::T16Boss)
            return;
        // T16BossEnd is what lets RepeatFarewell begin, so it waits until the task can be
        // completed. The codex entry below is tried at each update of the boss task, finished or
        // not.
        if (ServerComponentsExt::CanComplete(*daylikAction.Daylik))
            PlayerModel::SetTutorialStep(T16BossEnd);
        TaskMapQuestControllerSingle::TryAddToCodex(ECodex::TutorBoss, ECodexNotify::Delay);
    }

    void T4BossController::UpdateTask(const Ref<Daylik>& task)
    {
        switch (task->Id)
        {
        case ETask::T16Boss: return UpdateBoss(task);
        case ETask::T15Outpost: return UpdateOutpost(task);
        case ETask::T14Refugees: return UpdateRefugees(*task);
        default: return;
        }
    }

    void T4BossController::UpdateBoss(const Ref<Daylik>& task)
    {
        CapitanPosition->GotoHero();
        BossEventController::I().IsBossTimerStop = false;
        if (!MostBlock)
            return;
        // An inactive block is the sign that it has been broken, and only then does the step move
        // on. While it stands, each call points at it again.
        if (!MostBlock->IsActive())
        {
            MostBlock->DestroyObject();
            if (DaylikTaskInformer::I) // an errand may have been taken meanwhile
                DaylikTaskInformer::I->ShowTaskInfo(task);
            return PlayerModel::TrySetTutorialStep(T16BossStoneDestroyed);
        }
        PointAtBlock(ETask::T16Boss, *MostBlock);
    }

    void T4BossController::UpdateOutpost(const Ref<Daylik>& task)
    {
        constexpr int tasks = 5;

        if (PlayerModel::TutorialStep() < T15OutpostBegin) // he may have left in the middle of the talk
            TutorialHelper::ShowHelpDelay(EHelp::ProgressTree);
        else if (PlayerModel::I->Counters().AdditionCapsulesPoints > 0 &&
                 PlayerModel::I->GetBuildings(EBuilding::TacticOutpost).empty() &&
                 TakesCapsule(PlayerLinks::GetTerraUnderPlayer()) && Attention::MayCome(EGuest::Lesson) &&
                 TutorialHelper::NextHelps.empty()) // the task may end while it waits
            TutorialHelper::ShowHelpDelay(EHelp::Outpost);
        // The task's count can lag behind the real allies: with Current at 1 and two allies the
        // target is closed, with 2 and two it is left alone.
        if (task->FirstTask().Current < PlayerModel::I->TerraPlayer->Allies.CountAll())
            CompleteTarget(ETask::T15Outpost);
        ExplainAllies();
        TryAddDaylik(ETutorialCommand::T15Outpost, tasks);
    }

    // Only the first one is shown. And who has spent his loyal people on drones has to win others.
    void T4BossController::ExplainAllies()
    {
        // advice_ is asked last, so its turn is not used up while the step or the screen forbids
        // advice.
        if (PlayerModel::TutorialStep() < T15OutpostBegin || !Attention::MayCome(EGuest::Advice) || !advice_.Frame())
            return;
        const bool hasLoyal = PlayerModel::I->Counters().Loyalists > 0;
        Say(LocalText::Get(hasLoyal ? "TutorAllies" : "TutorLoyalists"));
    }

    void T4BossController::UpdateRefugees(const Daylik& task)
    {
        constexpr float near = 12;

        // Past T14RefugeesBegin the meeting is over and only the count is renewed. Raising the
        // step below therefore makes the arrival a single event, and it also ends the change of
        // fractions in OnSimulyantPreCreate.
        if (PlayerModel::TutorialStep() > T14RefugeesBegin)
            return CountAgain(task);
        if (!PlayerLinks::IsNear(RefugeesPos->Position(), near))
            return SetTarget(ETask::T14Refugees, *RefugeesPos);
        PlayerModel::TrySetTutorialStep(T14RefugeesFound);
        Ask("T14RefugeesEvent");
        CompleteTarget(ETask::T14Refugees);
        ClearTargets(true);
        if (HasUpgradedItem())
            Log::Info("Has good item", EColor::Tutorial);
        else
            TutorialHelper::ShowHelpDelay(EHelp::UpgradeWeapon);
        TutorialHelper::ShowHelpDelay(EHelp::ProgressTree);
    }

    // Looks at the right hand first and then through the inventory. An item counts when it is both
    // above Regular and has a special attack, so a rarer one with EBuff::None does not. Empty
    // places fail the test, and without an inventory the hand alone decides.
    bool T4BossController::HasUpgradedItem()
    {
        const auto isUpgraded = [](const auto& item)
        { return item && item->Rarety > ERarety::Regular && item->GetSpecialAttack() != EBuff::None; };
        const auto& inventory = PlayerModel::I->Inventory;
        return isUpgraded(PlayerModel::I->Character->Equipment->RightWeapon) ||
               (inventory && std::ranges::any_of(inventory->GetItems(), isUpgraded));
    }
}
