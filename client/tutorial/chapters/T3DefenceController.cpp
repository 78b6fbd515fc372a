/*
 * Carries the player through three tasks, from a damaged radar through its defence to a last
 * attack on it. OnUpdateDaylik reacts to new tasks, UpdateTask leads through the one in hand, with
 * UpdateRadar as a small state machine over the T11 steps, and RareUpdate runs the finale by the
 * T13 steps. Init looks up Radar, which may stay null, so its users test it or are called after
 * such a test. Attacks are switched off in Init up to T11RadarEnd and come on again with
 * T12Defence. StartFinal sets mage_, which RareUpdate then watches until his death raises the
 * step.
 */
#include "client/tutorial/chapters/T3DefenceController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/GridCell.h"
#include "client/base/info/InfoImagesControllerUniversal.h"
#include "client/battle/allies/NpcSpawnPointController.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/Attention.h"
#include "client/ui/floats/ClearOfPanels.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/PlayerOptions.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/requests/ETutorialCommand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/goals/ECodex.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    RECORDS(T3DefenceController)

    namespace
    {
        using enum ETutorialStep;

        ETutorialStep Step()
        {
            return PlayerModel::TutorialStep();
        }

        // Serves as the sign that a template has already been laid: the callers request one only
        // while its building is not among the old ones.
        bool HasOldBuilding(EBuilding id)
        {
            const auto& old = BuildingList::I().Model->OldBuildings;
            return std::ranges::find(old, id, &Building::Id) != old.end();
        }

        // What he has to tap once nobody holds the land any more.
        Transform& FlagOr(Transform& other, const MapPos& cell)
        {
            // The first flag whose effect is active wins. If the land is missing, still has an ITC
            // or shows no such flag, the caller's own transform is returned, so there is always
            // something to point at.
            if (auto* terra = ServerComponentsExt::GetTerra(cell); terra && !terra->Data->ITC)
                for (const auto& place : terra->FlagPositions())
                    if (place && place->Effect && place->Effect->IsActive())
                        return place->Effect->GetTransform();
            return other;
        }

        void SwitchAttacks(bool isOn)
        {
            if (ReverseAttackSystem::I)
                ReverseAttackSystem::I->SetEnabled(isOn);
        }
    }

    // ---- its life ----

    void T3DefenceController::OnWake()
    {
        I = this;
        GameEvents::OnChangeBuilding.Add(this, &T3DefenceController::OnChangeBuilding);
    }

    void T3DefenceController::OnEnable()
    {
        CapitanPosition->CapitanDoing();
    }

    // The kind of change is ignored: whatever happens to a capsule or the radar, its person is
    // made immortal again. A building may have no view or no person yet, hence both tests.
    void T3DefenceController::OnChangeBuilding(const Ref<Building>& building, EBuildingAction)
    {
        if (building->IsCapsule() || building->Id == EBuilding::TerraRadar)
            if (const auto* view = BuildingExt::GetView(*building); view && view->Person)
                view->Person->IsImmortal = true;
    }

    void T3DefenceController::Init()
    {
        // UpdateRadar measures from here how long the hero has been in the chapter.
        landedAt_ = Times::TimeFromStartup;
        CapitanPosition->InitCap();
        GetTemplate("T3DefenceHarv", StartTerraPos);
        // T11RadarEnd itself still belongs to the quiet part. Past it the defence template is
        // asked for again, which AddDefenceTemplate skips if the turret is already there.
        if (Step() > T11RadarEnd)
            AddDefenceTemplate();
        else
            SwitchAttacks(false);
        if (Step() >= T13EnergyBegin)
            AddEnergyTemplate();
        const auto isStorage = [](const auto& trigger)
        { return trigger && trigger->Trigger && trigger->Trigger->Type == ETerraTrigger::Storage; };
        // Only one storage trigger is wanted, so it is created just when the list holds none;
        // empty links in the list are skipped by the test above.
        if (std::ranges::none_of(TerraTriggerController::Triggers, isStorage))
            TerraTriggerController::Create(ETerraTrigger::Storage, StoragePos->Position(), 1);
        FindRadar();
    }

    // Takes the first TerraRadar of the model. If there is none, or it has no view, Radar is null,
    // an error is logged and the radar steps wait.
    void T3DefenceController::FindRadar()
    {
        const auto radars = BuildingList::I().Model->GetBuildings(EBuilding::TerraRadar);
        Radar = radars.empty() ? nullptr : BuildingExt::GetView(*radars.front());
        if (!Radar)
            return Log::Error("No radar", EColor::Tutorial);
        if (Radar->Person)
            Radar->Person->OnDie.Add(
                this, [](Person&, Person*)
                { ServerController::Game->SendTutorialCommand(ETutorialCommand::AddCrystallsForRadar); });
    }

    // ---- what once stood here ----

    void T3DefenceController::GetTemplate(const char* id, const MapPos& cell) const
    {
        ServerController::Game->SendGetChapterTemplate(id, cell);
    }

    void T3DefenceController::AddDefenceTemplate() const
    {
        // The one turret stands for both templates: if it is there, neither is requested.
        if (HasOldBuilding(EBuilding::DTurretB))
            return;
        GetTemplate("T3DefenceDefence1", StartTerraPos);
        GetTemplate("T3DefenceDefence2", RadarTerraPos);
    }

    void T3DefenceController::AddEnergyTemplate() const
    {
        if (!HasOldBuilding(EBuilding::EcoAmplifier))
            GetTemplate("T3DefenceEnergy", RadarTerraPos);
    }

    // ---- tasks ----

    void T3DefenceController::OnUpdateDaylik(const DaylikAction& daylikAction)
    {
        // Neither task looks at the action, so its case runs on each change of it. The templates
        // are guarded by HasOldBuilding and are not requested twice once their building is there.
        switch (daylikAction.Daylik->Id)
        {
        case ETask::T13Energy:
            AddEnergyTemplate();
            PlayerModel::TrySetTutorialStep(T13EnergyBegin);
            return TaskMapQuestControllerSingle::TryAddToCodex(ECodex::TutorReverse, ECodexNotify::Delay);
        case ETask::T12Defence:
            SwitchAttacks(true);
            AddDefenceTemplate();
            PlayerModel::TrySetTutorialStep(T12DefenceBegin);
            TaskMapQuestControllerSingle::TryAddToCodex(ECodex::TutorEconomic, ECodexNotify::Delay);
            // Spares the player the wait: the nearest attack is hurried on, but only if it allows
            // that and the task can be completed. Without the system there is no attack to hurry.
            if (const auto attack = ReverseAttackSystem::I ? ReverseAttackSystem::I->GetNearestAttak() : nullptr;
                attack && attack->IsCanSpeedup() && ServerComponentsExt::CanComplete(*daylikAction.Daylik))
                ServerController::Game->SendReverseAttack(*attack, EReverseAttackState::Speedup);
            return;
        default: return;
        }
    }

    void T3DefenceController::UpdateTask(const Ref<Daylik>& task)
    {
        constexpr int tasks = 5;

        // Independent of the task in hand: whoever has a point to spend and no TacticPlant gets
        // the hint.
        if (PlayerModel::I->Counters().AdditionCapsulesPoints > 0 &&
            PlayerModel::I->GetBuildings(EBuilding::TacticPlant).empty())
            TutorialHelper::ShowHelpDelay(EHelp::BuildingPlant);
        if (task->Id == ETask::T12Defence)
            TryAddDaylik(ETutorialCommand::T12Defence, tasks);
        else if (task->Id == ETask::T11Radar)
            UpdateRadar(*task);
    }

    void T3DefenceController::UpdateRadar(const Daylik& task)
    {
        constexpr float untilSeen = 10; // where he is, and what the first words say

        // The hint raises the step as it begins: who leaves in the middle of it is led to the ruin once more.
        const bool hasArrived = Times::TimeFromStartup > landedAt_ + untilSeen;
        // T11RadarHarv still counts, so the hint remains due until a harvester stands. With
        // landedAt_ at 30, it can first come just after 40.
        if (hasArrived && Step() <= T11RadarHarv && PlayerModel::I->GetBuildings(EBuilding::TacticHarvester).empty())
            TutorialHelper::ShowHelpDelay(EHelp::BuildingRestore);
        switch (Step())
        {
        case T11RadarBegin: // the lesson raises it, but needs none who has raised the harvester by himself
            if (!PlayerModel::I->GetBuildings(EBuilding::TacticHarvester).empty())
                PlayerModel::TrySetTutorialStep(T11RadarHarv);
            return;
        case T11RadarHarv:
            if (!Radar)
                return;
            // Set anew at each update, because the thing to tap changes: first the radar, then the
            // flag of its land once that is active.
            SetTarget(ETask::T11Radar, FlagOr(Radar->GetTransform(), RadarTerraPos));
            if (!Radar->Building->IsOwnedBy(PlayerModel::Id()))
                return;
            // The step has to rise before the delayed talk is set up, since isOver takes each
            // other step as a sign that the talk is out of date.
            PlayerModel::TrySetTutorialStep(T11RadarCaptured);
            // Behind the window of the victory he would be heard after the radar is mended.
            return Dock::SetDelay(
                Ownerless, 2,
                []
                {
                    const auto isOver = [] { return Step() != T11RadarCaptured; };
                    const auto tell = [isOver]
                    {
                        // The wait below ends either when a scene may come or when the step has
                        // moved on, so the reason is checked again before asking.
                        if (!isOver())
                            Ask("T11RadarEvent");
                    };
                    // The lambdas hold isOver by copy, for they run long after this function has
                    // returned.
                    Dock::DoWhen(Ownerless, [isOver] { return isOver() || Attention::MayCome(EGuest::Scene); }, tell);
                });
        case T11RadarCaptured:
            if (!Radar)
                return;
            // While damaged, the radar is offered at each update; once mended, the target is
            // completed and the step moves to T11RadarEnd.
            if (Radar->IsDamaged())
            {
                SetTarget(ETask::T11Radar, Radar->GetTransform()); // he may have left since he took its land
                LendForRepair();
                return ShowPrice();
            }
            CompleteTarget(ETask::T11Radar);
            return PlayerModel::TrySetTutorialStep(T11RadarEnd);
        // Counts the task again and then, like each step not named above, takes the targets away.
        case T11RadarEnd: CountAgain(task); [[fallthrough]];
        default: return ClearTargets(true);
        }
    }

    // Who has spent his gold can buy what lacks with the crystals.
    void T3DefenceController::LendForRepair()
    {
        const auto cost = Construction::GetRepairCost(*Radar->Building, *PlayerModel::I->Player);
        // The flag is touched only when the money falls short, because && stops before the
        // exchange. A player who can pay now and not later still gets his crystals, but the
        // command goes out once in the life of this controller.
        if (!PlayerModel::I->CanBuy(cost.Currency, cost.Ammount) && !std::exchange(hasAskedForCrystals_, true))
            ServerController::Game->SendTutorialCommand(ETutorialCommand::AddCrystallsForRadar);
    }

    // To be tapped.
    void T3DefenceController::ShowPrice()
    {
        constexpr float near = 14, border = 60, far = -14;

        // Called at each update while the radar is damaged, so the picture is added only if it is
        // not there.
        Radar->AddPickIfNoExist(EPicType::Repair);
        // Seen from near, the dish fills the picture, and the price lies beyond its edge.
        const auto* price = UIImages::I ? UIImages::I->GetFloatImage(*Radar) : nullptr;
        // Without UIImages or a picture for the radar, price is null and so is room.
        if (auto* room = price ? price->GetComponent<ClearOfPanels>() : nullptr)
            room->IsBadge = false; // no panel may cover it
        const bool isNear = PlayerLinks::IsNear(Radar->GetTransform().Position(), near);
        // What is left to do is a tap, and the autopilot's view would go near him again and again.
        if (isNear && PlayerOptions::I().ShowTarget && UIPlayController::I && !std::exchange(hasStoppedAtRadar_, true))
            UIPlayController::I->LeaveAutoRun();
        // Looks for a price that is off the screen or within 60 of its edge. lookAgain_ comes last
        // and spaces out the zooming, so the camera has time to move between two tries.
        if (price && isNear && !CameraSystem::IsInScreenUI(price->GetTransform().Position().XY(), border) &&
            lookAgain_.Frame())
            CameraSystem::I->Zoom(far, 1);
    }

    void T3DefenceController::RareUpdate()
    {
        if (Step() == T13EnergyBoss)
        {
            // Raised before the attack starts, so that the next call does not start a second one.
            PlayerModel::SetTutorialStepLocal(T13EnergyFinal);
            StartFinal();
        }
        else if (Step() == T13EnergyFinal && mage_)
        {
            DaylikTaskInformer::ActiveTaskTarget = &mage_->GetTransform(); // not to what could be built meanwhile
            KeepMageAtRadar();
        }
        else if (Step() == T13EnergyFinalDialog || Step() == T13EnergyEnd)
        {
            // Entered first through T13EnergyFinalDialog, which the mage's death sets.
            // T13EnergyEnd leads here too, so the scene is requested again at later calls while
            // that step lasts.
            PlayLastScene("T13FinalEvent");
            PlayerModel::SetTutorialStepLocal(T13EnergyEnd);
        }
    }

    // ---- the last attack ----

    void T3DefenceController::StartFinal()
    {
        if (const auto* captain = CapitanPosition->GetNpc(false))
            captain->Person->IsImmortal = true;
        // Where all attackers walk to. Without a radar it is the mage's own starting place, so he
        // stays there and the crocs come to him.
        const auto radar = Radar ? Radar->GetTransform().Position() : FinalMagePos->Position();
        if (auto* mage = AddBoss(EMob::SpecTechnoMage, 1, *FinalMagePos, false))
        {
            // His death raises the step, and RareUpdate then plays the last scene.
            mage->OnDie.Add(this, [](Person&, Person*) { PlayerModel::TrySetTutorialStep(T13EnergyFinalDialog); });
            mage->Mob()->SetMoveTypeToPoint(radar);
            KeepLosses(*mage);
            // From now on RareUpdate points the player at him and keeps him near.
            mage_ = mage;
        }
        // Each child marks the place of one croc, spawned through the land it lies on; a place
        // outside any land gets none.
        for (const auto& place : FinalCrocsPos->GetObject().Children())
        {
            const auto point = place->GetTransform().Position();
            auto* terra = ServerComponentsExt::GetTerra(point);
            if (auto* croc = terra ? terra->SpawnPoint()->InstantiateMob(point, EMob::SpecCroc, -1) : nullptr)
                croc->SetMoveTypeToPoint(radar);
        }
        // Happens even if no mage could be made.
        CapitanPosition->GotoHero();
    }

    // Whoever flees draws him into other lands, whose own creatures would join him again and again.
    void T3DefenceController::KeepMageAtRadar()
    {
        // RareUpdate has tested mage_ before calling. The distance is taken from the mage's
        // BasePoint: at 25 he is sent home, at exactly 20 he is left to fight.
        constexpr float farthest = 20, returnSeconds = 5;

        if (const auto* brain = mage_->Mob(); brain && mage_->GetDistance(brain->BasePoint) > farthest)
            PersonList::MobsGoHome({mage_}, returnSeconds, true);
    }
}
