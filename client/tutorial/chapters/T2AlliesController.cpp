/*
 * Drives one tutorial chapter from the player's tutorial step and the task in hand. Task events in
 * OnUpdateDaylik raise the step and send commands, UpdateTask refreshes targets, talks and hints,
 * and RareUpdate looks at the step alone to start the last meeting and then wait for it. BrutosPos
 * doubles as a flag: it is emptied when the camp is reached, and several methods test it. Final
 * fills Varvar, which OnHeroHit and WaitForMeeting read. The closing scene is reached through
 * TheEnd, which finds the chapter by I, so Init has to run first.
 */
#include "client/tutorial/chapters/T2AlliesController.h"

#include "base/Records.h"
#include "client/base/citizens/SimulyantProfile.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/allies/NpcSpawnPointController.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/buffs/kinds/WeaponBuffs.h"
#include "client/battle/hits/CalcResult2.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/requests/ETutorialCommand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RECORDS(T2AlliesController)

    namespace
    {
        using enum ETutorialStep;

        constexpr const char* CampTalk = "T08-2-EventBrutos";
    }

    void T2AlliesController::Init()
    {
        I = this;
        StartTerraPos = MapPos(1, 1);
        const auto* captain = CapitanPosition->InitCap();
        // T08Start itself still counts; from the next step on the captain gets no order here.
        if (captain && PlayerModel::TutorialStep() <= T08Start)
            captain->Mob->SetMoveTypeToPoint(CapitanPosition->GetTransform().Position());
        if (BrutosPos)
            if (auto* terra = ServerComponentsExt::GetTerra(BrutosPos->Position()))
                terra->SetEnemyGroup(&MobTypeList::Get().Brutos);
        const auto& dayliks = PlayerModel::I->TerraPlayer->Dayliks;
        // A step this far with no T8Brutos task left means the camp is already behind him, so the
        // orders that OnUpdateDaylik gives on completion are given again.
        if (PlayerModel::TutorialStep() >= T08BrutosStart && dayliks && !dayliks->GetDaylik(ETask::T8Brutos))
        { // as when he quit
            CallGuards();
            CapitanPosition->GotoBase();
        }
    }

    // Used both on completion of T8Brutos and by Init on a later start. An entry of Ohrana may be
    // empty, hence the test of each link.
    void T2AlliesController::CallGuards() const
    {
        for (const auto& guard : Ohrana)
            if (guard)
                guard->SetMoveType(EMoveType::MoveToOwner, PlayerLinks::PlayerTransform);
    }

    // ---- tasks ----

    void T2AlliesController::OnUpdateDaylik(const DaylikAction& daylikAction)
    {
        const auto action = daylikAction.Action;
        const bool isComplete = action == EDaylikAction::Complete;
        switch (daylikAction.Daylik->Id)
        {
        case ETask::T8Brutos:
            if (isComplete)
            {
                CallGuards();
                return CapitanPosition->GotoBase();
            }
            // Reached by each action but Complete. The target is added only while BrutosPos is
            // set, that is, until UpdateCamp has seen the hero there.
            PlayerModel::TrySetTutorialStep(T08BrutosStart);
            if (BrutosPos)
                AddTarget(ETask::T8Brutos, *BrutosPos);
            return;
        case ETask::T9Harvest:
            PlayerModel::TrySetTutorialStep(T09CaptureTerraBegin);
            TutorialHelper::ShowHelpDelay(EHelp::TaskInfoCircle);
            return TaskMapQuestControllerSingle::TryAddToCodex(ECodex::TutorTactic, ECodexNotify::Delay);
        case ETask::T10Loyalists:
            ClearTargets(false);
            PlayerModel::TrySetTutorialStep(isComplete ? T10LoyalistsEnd : T10LoyalistsBegin);
            // Only the adding sends the command; later changes of the same task pass through here
            // too and would send it again.
            if (action == EDaylikAction::Add)
                ServerController::Game->SendTutorialCommand(ETutorialCommand::T10LoyalistsStart);
            return;
        // These three have no target under their own ids: completing one of them completes the
        // target kept under T10Loyalists.
        case ETask::T10HelpToCitizen:
        case ETask::T10KillMobs:
        case ETask::T10Gold:
            if (isComplete)
                CompleteTarget(ETask::T10Loyalists);
            return;
        default: return;
        }
    }

    void T2AlliesController::UpdateTask(const Ref<Daylik>& task)
    {
        constexpr int tasks = 5;

        switch (task->Id)
        {
        // The camp talk is repeated here as well as in UpdateHarvest, since it may still be
        // unanswered when this task comes.
        case ETask::T10Loyalists:
            RepeatCampTalk();
            ExplainSign();
            return TryAddDaylik(ETutorialCommand::T10Loyalists, tasks);
        case ETask::T9Harvest: return UpdateHarvest(task);
        case ETask::T8Brutos: return UpdateCamp(*task);
        default: return;
        }
    }

    // Whoever has been led to him, by the path or by a tap, stands there and waits.
    void T2AlliesController::ExplainSign()
    {
        // The gap between the two distances keeps a settler from being held and released by turns:
        // he is stopped within 4 and let go beyond 8, so at 6 a held one still stands.
        constexpr float near = 4, gone = 8;

        const auto& target = DaylikTaskInformer::ActiveTaskTarget;
        // The active target may be any transform; one without a SimulyantProfile gives null and
        // ends the method.
        const Link<SimulyantProfile> who = target ? target->GetComponent<SimulyantProfile>() : nullptr;
        if (!who || !who->IsAsking() || !PlayerLinks::IsNear(target->Position(), near))
            return;
        if (who->Daylik && !who->Bagage && who->State != ESimulyantState::External)
        {
            who->BlockMove(true);
            // The settler may vanish during the wait, so both functions test the link first.
            // Losing his task frees him as well as the hero's leaving.
            Dock::DoWhen(
                Ownerless,
                [who] { return !who || !who->Daylik || !PlayerLinks::IsNear(who->GetTransform().Position(), gone); },
                [who]
                {
                    if (who)
                        who->BlockMove(false);
                });
        }
        // MayCome stands first, so signWords_ is asked only when advice could really be shown.
        if (Attention::MayCome(EGuest::Advice) && signWords_.Frame())
            Say(LocalText::Get("TutorSign"));
    }

    // Who has closed the chief's talk before he answered, or left the game, has no guards yet.
    void T2AlliesController::RepeatCampTalk()
    {
        const bool isUnanswered = PlayerModel::I->QuestProfile()->GetLastAnswer(CampTalk) == "1"; // its first line
        // Once he has answered, or while a dialog is open, the waiting time starts anew, so the
        // talk comes back a full interval after a dialog has closed and not at once.
        if (!isUnanswered || TaskMapQuestControllerSingle::IsDialogShown())
            camp_.SetNextAfter(camp_.Interval);
        else if (Attention::MayCome(EGuest::Briefing) && camp_.Frame())
            Ask(CampTalk);
    }

    // Works through the task in order: take a second land, then be led to a place for the
    // harvester. With TerraCount 1 he is pointed to cell (2, 1); with 2 the step rises to
    // T09HarvesterBegin and the code goes on to the capsule.
    void T2AlliesController::UpdateHarvest(const Ref<Daylik>& task)
    {
        RepeatCampTalk();
        const auto& counters = PlayerModel::I->Counters();
        if (counters.TerraCount > 1) // what he is told goes by the step, and prizes may hold up the hint
            PlayerModel::TrySetTutorialStep(T09HarvesterBegin);
        else if (auto* place = PointToCapture(MapPos(2, 1)))
            return SetTarget(ETask::T9Harvest, *place);
        // Without a point to spend there is nothing to build yet, so neither hint nor target is
        // set.
        if (counters.AdditionCapsulesPoints < 1 || task->State != EDaylikState::Started)
            return;
        // The hint raises the step as it begins: who falls or leaves in the middle of it is led there once more.
        if (TakesCapsule(PlayerLinks::GetTerraUnderPlayer()))
        {
            if (!Targets.empty()) // he was led here
                ClearTargets(true);
            return TutorialHelper::ShowHelpDelay(EHelp::BuildingHarvester);
        }
        const auto lands = GlobalMapGenerator2::I->GetMapsList();
        // The list is kept in a local so that the iterator and end() belong to the same container.
        // If no land fits, the targets stay as they are.
        if (const auto own = std::ranges::find_if(lands, &TakesCapsule); own != lands.end())
            SetTarget(ETask::T9Harvest, (*own)->GetTransform());
    }

    // Acts at T08BrutosStart only. The first update with the hero within 12 of the camp completes
    // the target, empties BrutosPos and asks the talk; later updates stop at the test of
    // BrutosPos.
    void T2AlliesController::UpdateCamp(const Daylik& task)
    {
        constexpr float near = 12;

        if (PlayerModel::TutorialStep() != T08BrutosStart)
            return;
        if (!BrutosPos && !ServerComponentsExt::CanComplete(task)) // he was there while the connection was lost
            CompleteTarget(ETask::T8Brutos);
        if (!BrutosPos || !PlayerLinks::IsNear(BrutosPos->Position(), near))
            return;
        // Has to come before the link is emptied, because the target is found by the transform
        // itself.
        CompleteTarget(*BrutosPos);
        BrutosPos = nullptr;
        Ask(CampTalk);
    }

    // Final raises the step as its last act, which hands over to WaitForMeeting from the next call
    // on.
    void T2AlliesController::RareUpdate()
    {
        if (PlayerModel::TutorialStep() == T10LoyalistsEnd)
            Final();
        else if (PlayerModel::TutorialStep() == T10FinalStarted)
            WaitForMeeting();
    }

    // ---- the last meeting ----

    void T2AlliesController::Final()
    {
        constexpr int level = 6;

        auto* captain = CapitanPosition->GetNpc(false);
        // Leaving here keeps the step at T10LoyalistsEnd, so RareUpdate tries again until the
        // captain is there.
        if (!captain || !captain->Person)
            return;
        captain->GetReplica = [] { return TextResource::НамПораСноваНаведатьсяВЛагерьБрутосов; };
        captain->Person->ShowReplica(captain->GetReplica());
        captain->Person->IsImmortal = true;
        SetTarget(ETask::T10Loyalists, *BrutosPosEnd);
        ServerController::Game->SendCaptureTerra(PlayerModel::Id(),
                                                 ClientPositionExt::GetMapPos(BrutosPosEnd->Position()));
        Varvar = AddBoss(EMob::SpecVarvar, level, *BrutosPosEnd, true);
        // One of three ways to the last scene; the others are a hit by Varvar and coming near him
        // or the meeting place.
        captain->Person->OnDie.Add(this, [](Person&, Person*) { TheEnd(); });
        PlayerLinks::PlayerPerson->OnPreDamageSelf.Add(this, &T2AlliesController::OnHeroHit);
        PlayerModel::SetTutorialStepLocal(T10FinalStarted);
    }

    // Hits by others pass through unchanged. A hit by Varvar is blocked before the scene begins,
    // so the meeting does not cost the hero health.
    void T2AlliesController::OnHeroHit(CalcResult2& hit) const
    {
        if (!Varvar || hit.Attacker->Player != Varvar)
            return;
        WeaponBuffScreen::BlockDamage(hit);
        TheEnd();
    }

    void T2AlliesController::WaitForMeeting()
    {
        // Only an empty target is filled, so one that was set by something else is left alone.
        if (!DaylikTaskInformer::ActiveTaskTarget)
            DaylikTaskInformer::ActiveTaskTarget = BrutosPosEnd.Get();
        constexpr float near = 3;

        // Varvar's own position is tested too, since he may have moved away from BrutosPosEnd.
        if (PlayerLinks::IsNear(BrutosPosEnd->Position(), near) ||
            (Varvar && PlayerLinks::IsNear(Varvar->Position(), near)))
            TheEnd();
        // Each call sends one settler picked at random, so a crowd gathers little by little.
        // Without the system the list is empty and nobody is picked.
        if (const auto& settlers =
                SimulyantsSystem::I ? SimulyantsSystem::I->Simulyants : std::vector<Link<SimulyantProfile>>{};
            !settlers.empty())
            if (const auto settler = Chance::Source().Pick(settlers))
                settler->GotoHero();
        CapitanPosition->GotoHero();
    }

    void T2AlliesController::TheEnd()
    {
        if (I)
            I->PlayLastScene("T10-3-EventBrutos");
    }
}
