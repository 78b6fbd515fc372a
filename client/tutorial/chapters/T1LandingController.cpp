/*
 * Leads the hero through the landing chapter: heal the captain, beat the bugs, open the chests,
 * forge a weapon, take a land and meet the boss. OnUpdateDaylik answers a change of a task,
 * UpdateTask and RareUpdate carry it on at their ticks, and game events fill in the rest. They
 * meet in the tutorial step, which they compare by order and move forward, so Init and the
 * handlers can set up the right scene after a restart. Marks in the scene count what is left of
 * the boxes and of the waves.
 */
#include "client/tutorial/chapters/T1LandingController.h"

#include "base/Records.h"
#include "client/base/chests/BoxController.h"
#include "client/base/info/InfoImagesControllerUniversal.h"
#include "client/battle/allies/NewHeroesController.h"
#include "client/battle/allies/NpcSpawnPointController.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/bosses/BugBossController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/animation/AnimationExt.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnCircle.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/lobby/rewards/WaitingPrizes.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/destroy/DroidDestroyTimer.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/MaterialMigatel.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/terrain/view/DayControl.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/tutorial/HandHelp.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "platform/animation/Animator.h"
#include "platform/maths/Chance.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(T1LandingController)

    namespace
    {
        using enum ETutorialStep;

        ETutorialStep Step()
        {
            return PlayerModel::TutorialStep();
        }

        // The first land ends the chapter: taken before its quest, it would end it without a weapon.
        void LetLandsBeTaken(bool canBe)
        {
            for (auto* terra : GlobalMapGenerator2::I->GetMapsList())
                terra->State = canBe ? ETerraParams::None : ETerraParams::NotCaptured;
        }

        std::vector<Link<Transform>> ChildrenOf(const Transform& parent)
        {
            // The links are copied first, so a caller may change the children while it goes
            // through them.
            std::vector<Link<Transform>> children;
            for (const auto& child : parent.GetObject().Children())
                children.emplace_back(&child->GetTransform());
            return children;
        }
    }

    // ---- its life ----

    // He may have opened a page when the server's answer comes.
    void T1LandingController::OnWake()
    {
        GameEvents::OnTerraCaptured.Add(this, &T1LandingController::OnTerraCaptured);
    }

    void T1LandingController::OnEnable()
    {
        I = this;
        Listen(GameEvents::OnDestroyStone, &T1LandingController::OnDestroyStone);
        CapitanDoing();
        SpawnCircle::IsDisabled = true;
        if (Step() < T04BugAttack)
            for (const auto& mark : ChildrenOf(*Quest03Destroy))
                if (mark->GetObject().IsActiveSelf())
                    mark->GetObject().GetOrAddComponent<MaterialMigatel>().ShowIfNear();
    }

    void T1LandingController::Init()
    {
        constexpr float untilOffer = 3;

        // isOffered_ is set even when there is no screen to show the offer on, because
        // TryBeginAttack and the talk at the block wait for it.
        Dock::SetDelay(this, untilOffer,
                       [this]
                       {
                           if (UIPlayController::I)
                               UIPlayController::I->ShowShopWithCategory(ESubScreen::TutorialSkip);
                           isOffered_ = true;
                       });
        BoxController::OnTryOpen.Add(this, &T1LandingController::OnTryOpen);
        GameEvents::OnLootboxShow.Add(this, &T1LandingController::OnLootboxShow);
        if (DayControl::I)
            DayControl::I->SetEnabled(false);
        PlayerOptionsExt::ShowHeroHealth(true);
        // Closed before T07OpenWay, open from then on. The capture quest opens them and asks for
        // that step, so a restart after it gives the same answer.
        LetLandsBeTaken(Step() >= T07OpenWay);

        CapitanPosition->IsOverTerra = false;
        // The way to spawn him is set before the captain is first asked for here, and he must be
        // there before CapitanDoing below can give him his place.
        CapitanPosition->Spawn = [this] { return SpawnCapitan(); };
        CapitanPosition->GetNpc(true);
        // Past this step the boxes and stones have done their work; left there, they would invite
        // a returning player to a task that is over.
        if (Step() > T03CapHelp)
        {
            Quest03HealBoxes->GetObject().DestroyChildren();
            Quest03Destroy->GetObject().DestroyChildren();
        }
        if (Step() >= T07CaptureTerraBegin && Quest07Block) // a drone has taken it away before
            Quest07Block->DestroyObject();
        for (const auto& [place, box] : BoxController::Boxes)
            if (box)
                box->OpenDialog = "T05Box";
        // One who left in the middle of the forge goes on from here. With false, only HasWeapon
        // chooses between taking a weapon and making one.
        if (Step() == T06CraftSwordBegin || Step() == T06CraftSwordEnd)
            TryCraftOrTakeWeapon(false);
        else if (Step() == T06TakeWeapon)
            TutorialHelper::ShowHelpDelay(EHelp::TakeWeapon);
        CapitanDoing();
        if (UIImages::I)
            SceneComponentsExt::DestroyAndClearGO(UIImages::I->Infos);
    }

    bool T1LandingController::IsNothingDone()
    {
        // A quest that is not there gives false, as do a first task already begun and any step
        // from T03CapHelp on.
        const auto quest = PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(ETask::T3HealBox);
        return Step() < T03CapHelp && quest && quest->FirstTask().Current == 0;
    }

    void T1LandingController::OnLateFrame()
    {
        // Init has switched DayControl off, so its light is set from here, late in the frame.
        if (DayControl::I)
            DayControl::I->SetIntensityPodval();
    }

    // ---- the captain ----

    // Until the first bugs are beaten he sits where he has fallen; later he is where the hero is.
    QuestPersonProfile* T1LandingController::SpawnCapitan() const
    {
        constexpr int level = 4;
        constexpr Vector3 beside{0.5F, 0, 0};

        // One who comes back at T04BugAttack has him spawned at his mark, unable to move; at
        // T05Chests he appears 0.5 beside the hero and defends.
        const bool isWounded = Step() < T05Chests;
        const auto& place = CapitanPosition->GetTransform();
        auto* captain = QuestPersonControlSystem::I().SpawnQuestPerson(
            MakeRef<PlayerAlly>(MobTypeList::GetQuestPersonPrams(EMob::Capitan, level)),
            isWounded ? place.Position() : PlayerLinks::PlayerPosition + beside, place.Rotation(),
            PlayerLinks::PlayerTransform, isWounded ? EMoveType::NotMove : EMoveType::DefendBase);
        if (captain && isWounded)
            captain->Person->CombatProfile->Common.Regen.SetValue(0); // he must be healed
        return captain;
    }

    void T1LandingController::CapitanDoing()
    {
        constexpr Vector3 nearHero{0, 0, 5};

        // Without a hero or a captain there is nothing to place, so an early call from OnEnable
        // may pass without effect; Init calls again after asking for him.
        const auto* captain = PlayerLinks::IsPlayer ? CapitanPosition->GetNpc(false) : nullptr;
        if (!captain)
            return;
        // Tested from the latest step down: the steps that pass this test would pass the second
        // one as well.
        if (Step() >= T06TakeWeaponEnd)
            captain->Mob->SetMoveTypeFreeMoveToOwner(PlayerLinks::PlayerTransform);
        else if (Step() > T03Camera)
            captain->Mob->SetMovementTargetForce(PlayerLinks::PlayerPosition + nearHero);
        else
        {
            if (captain->Person->CurAnimator)
                AnimationExt::SetAnimation(*captain->Person->CurAnimator, ESpecialAnimation::CaptanSit);
            SceneComponentsExt::SetPositionAndRotation(captain->GetTransform(), CapitanPosition->GetTransform());
        }
    }

    // Reached when the boxes are done and again when the fight's task changes, for he may have
    // left the game between the two. The step keeps the capsule from coming once the camera lesson
    // is over; clearing the boxes twice changes nothing.
    void T1LandingController::HealCap()
    {
        if (Step() < T03CameraEnd) // also after a break in the middle of the lesson about the camera
            TutorialHelper::HealCapitan();
        Quest03HealBoxes->GetObject().DestroyChildren();
    }

    // ---- a task changes ----

    void T1LandingController::OnUpdateDaylik(const DaylikAction& daylikAction)
    {
        const bool isComplete = daylikAction.Action == EDaylikAction::Complete;
        switch (daylikAction.Daylik->Id)
        {
        case ETask::T3HealBox:
            // Progress only renews the marks on the boxes; healing waits for the whole task.
            if (!isComplete)
                return AddTargets(ETask::T3HealBox, *Quest03HealBoxes);
            HealCap();
            for (const auto& mark : ChildrenOf(*Quest03Destroy))
                if (UIImages::I)
                    UIImages::I->RemoveReplika(*mark);
            return TaskMapQuestControllerSingle::TryAddToCodex(ECodex::TutorArmor, ECodexNotify::Delay);
        // TryBeginAttack is asked again until it gives true, so the first bug can wait for
        // lessons, the offer and a free screen.
        case ETask::T4Mobs: HealCap(); return Dock::DoWhen(this, [this] { return TryBeginAttack(); });
        case ETask::T5Craft:
            if (Step() <= T05Chests)
                return ShowChests();
            return TryCraftOrTakeWeapon(isComplete);
        case ETask::T7CaptureTerra:
            LetLandsBeTaken(true);
            TaskMapQuestControllerSingle::TryAddToCodex(ECodex::TutorCaptureTerra, ECodexNotify::Delay);
            for (const auto& block : ChildrenOf(*Quest07Blocks))
                block->GetObject().Tag = Tags::Destroy;
            return PlayerModel::TrySetTutorialStep(T07OpenWay);
        default: return;
        }
    }

    // He learns how to strike before something bites him.
    bool T1LandingController::TryBeginAttack()
    {
        constexpr float untilTalk = 2;

        if (Step() < T04BugAttack)
        {
            // All of this must hold at the same moment: the camera lesson is over, the offer has
            // been made, no lesson waits and the screen is free. A return at T04BugAttack skips
            // both this and the talk, and the fight begins at once.
            if (Step() < T03CameraEnd || !isOffered_ || !TutorialHelper::NextHelps.empty() ||
                !Attention::MayCome(EGuest::Scene))
                return false;
            if (!attackTalk_)
            {
                // The moment is kept so that the talk is asked for once. Asked at 100, it holds
                // the bugs back until 102, and longer while the screen is still taken.
                attackTalk_ = Times::TimeFromStartup;
                Ask("T04Fight");
            }
            if (Times::TimeFromStartup - *attackTalk_ < untilTalk)
                return false;
        }
        BeginAttack();
        return true;
    }

    void T1LandingController::BeginAttack()
    {
        if (const auto* captain = CapitanPosition->GetNpc(false))
        {
            // CapitanDoing has seated him; the normal animation must go with the move, or he would
            // travel in the sitting pose.
            captain->Mob->SetMoveTypeToPoint(CapitanPositionStay->Position());
            if (captain->Person->CurAnimator)
                AnimationExt::SetAnimation(*captain->Person->CurAnimator, ESpecialAnimation::Normal);
        }
        AddTargets(ETask::T4Mobs, *Quest04BagStart);
        _enemies = AddMobsT4(1); // the next wave need not wait for the others
        // The step comes after the first bug: from this step on UpdateMobs counts the wave, and an
        // empty list of enemies would pass for a beaten one.
        PlayerModel::TrySetTutorialStep(T04BugAttack);
    }

    void T1LandingController::ShowChests()
    {
        // Called at each tick of the craft task until the step is past T05Chests, so a chest that
        // has gone meanwhile is passed over.
        for (const auto& chest : Quest05Chests)
            if (chest)
                AddTarget(ETask::T5Craft, *chest);
        PlayerModel::TrySetTutorialStep(T05Chests);
    }

    bool T1LandingController::HasWeapon()
    {
        const auto isReal = [](const Ref<BaseWeapon>& weapon) { return weapon && !weapon->IsKulak(); };
        const auto& inventory = PlayerModel::I->Inventory;
        // What is in the right hand counts as much as what lies in the inventory, except a weapon
        // for which IsKulak is true. No inventory is the same as an empty one.
        return isReal(PlayerModel::I->Character->Equipment->RightWeapon) ||
               (inventory && std::ranges::any_of(inventory->OfType<BaseWeapon>(), isReal));
    }

    void T1LandingController::TryCraftOrTakeWeapon(bool isComplete)
    {
        // Either sign is enough: a finished task leads to taking the weapon even if none is found
        // on him. That lesson can wait in the queue, but the forge is shown at once, and without
        // force only once in a visit.
        if (HasWeapon() || isComplete)
            TutorialHelper::ShowHelpDelay(EHelp::TakeWeapon);
        else
            TutorialHelper::ShowHelp(EHelp::StartCraftSword, false);
    }

    // ---- every tick ----

    void T1LandingController::UpdateTask(const Ref<Daylik>& task)
    {
        switch (task->Id)
        {
        case ETask::T3HealBox: return UpdateHealBoxes(*task);
        case ETask::T4Mobs: return UpdateMobs(*task);
        case ETask::T5Craft: return UpdateCraft(task);
        case ETask::T7CaptureTerra: return UpdateCapture();
        default: return;
        }
    }

    void T1LandingController::UpdateHealBoxes(const Daylik& task)
    {
        constexpr float reach = 1.3F;

        // As many lie there as he is asked for, and one was picked up while the connection was lost.
        if (Quest03HealBoxes->GetObject().ChildCount() == 0 && !ServerComponentsExt::CanComplete(task))
            return CompleteTarget(ETask::T3HealBox);

        PickObjects(ETask::T3HealBox, reach, [](Transform& box) { CompleteTarget(box); });
        ShowPathToNearestTargetForce();
        // walkWords_ is asked last, so it is reached only while he has picked up nothing and the
        // screen leaves room for words.
        if (IsNothingDone() && Attention::MayCome(EGuest::Words) && walkWords_.Frame())
            Say(LocalText::Get("TutorWalk"));
        PointAtStone();
    }

    // One at a time: several hands and labels would contradict each other.
    void T1LandingController::PointAtStone() const
    {
        // Two passes, because the nearest is known only after all have been looked at. Of stones 4
        // and 7 away the one at 4 gets the hand and the label; once it is taken, the one at 7
        // does. If none can be seen, all labels go.
        const auto stones = ChildrenOf(*Quest03Destroy);
        const Transform* nearest = nullptr;
        for (const auto& stone : stones)
            if (!IsTaken(*stone) && !IsHidden(*stone) && PlayerLinks::IsInVision(stone->Position()) &&
                (!nearest ||
                 PlayerLinks::GetDistance(stone->Position()) < PlayerLinks::GetDistance(nearest->Position())))
                nearest = stone.Get();
        for (const auto& stone : stones)
            if (stone.Get() != nearest && UIImages::I)
                UIImages::I->RemoveReplika(*stone);
            else if (stone.Get() == nearest)
            {
                HandHelp::I().Show(*stone);
                ShowHold(*stone);
            }
    }

    void T1LandingController::UpdateMobs(const Daylik& task)
    {
        if (Step() < T04BugAttack) // lessons and news come first
        {
            if (Attention::MayCome(EGuest::Words) && waitWords_.Frame())
                Say(LocalText::Get("TutorSoon"));
            return;
        }
        // Each child is a place that stands for one wave. The number passed still counts the place
        // just finished: with 6 come (8 - 6) / 2 = 1 bug, with 4 come 2, with 3 still 2, with 1
        // come 3. So the waves grow toward the end.
        if (Quest04BagStart->GetObject().ChildCount() > 0)
            UpdateMobCount([this](int places) { return AddMobsT4((8 - places) / 2); }, *Quest04BagStart);
        else if (PersonList::I().Enemies().empty() && !ServerComponentsExt::CanComplete(task))
            CompleteTarget(ETask::T4Mobs); // after a restart there are more to come than places
        else
            ExplainEndOfBattle();
    }

    void T1LandingController::ExplainEndOfBattle()
    {
        // Asked at many ticks, but ShowHelp without force lets it through once in a visit.
        if (SpawnSystem::I->IsCooldownTimerStarted && PersonList::I().Enemies().empty())
            TutorialHelper::ShowHelp(EHelp::BattleClose, false);
    }

    void T1LandingController::UpdateCraft(const Ref<Daylik>& task)
    {
        if (Step() <= T05Chests)
            ShowChests();
        if (Step() == T05Chests)
        {
            ExplainEndOfBattle(); // the last burrow ends the quest while its bugs still come
            OfferForge();
        }
        SayForgeComes();
        if (Step() < T06CraftSwordBegin)
            return;
        // From the forge on the chests are no longer goals. Having a weapon completes the task,
        // wherever it came from, unless the task can already be completed.
        ClearTargets(true);
        if (HasWeapon() && !ServerComponentsExt::CanComplete(*task))
            CompleteTarget(ETask::T5Craft);
    }

    // The talk at the crate does so, too, but only once in his life, and he may have left the game right after it.
    void T1LandingController::OfferForge() const
    {
        const auto isOpen = [](const auto& chest)
        {
            // A chest that is gone, or has no box on it, counts as opened, for there is nothing
            // left to wait for.
            const auto* box = chest ? chest->template GetComponent<BoxController>() : nullptr;
            return !box || box->IsOpen;
        };
        // One opened chest is enough. ShowHelpDelay passes over a topic already shown or waiting,
        // so this may be asked at every tick.
        if (std::ranges::count(TutorialHelper::NextHelps, EHelp::StartCraftSword) == 0 &&
            std::ranges::any_of(Quest05Chests, isOpen))
            TutorialHelper::ShowHelpDelay(HasWeapon() ? EHelp::TakeWeapon : EHelp::StartCraftSword);
    }

    // A busy moment may put it off.
    bool T1LandingController::SayForgeComes()
    {
        const bool isComing =
            IsForgeOpening || std::ranges::count(TutorialHelper::NextHelps, EHelp::StartCraftSword) > 0;
        // The words come only when their timer allows, but the answer is given each time, and
        // UpdateCapture stops on it.
        if (isComing && waitWords_.Frame())
            Say(LocalText::Get("TutorForge"));
        return isComing;
    }

    // With the weapon that he has landed with, a restart ends the forge's quest before its puzzles have taught him.
    bool T1LandingController::MustForge()
    {
        const auto* last = PlayerModel::I->Player->QuestReciepts.TryGet("Quest0_3");
        // True with Forge at 1 and no entry for Quest0_3, or one that is false; a true entry ends
        // it, and so does reaching T07CaptureTerraBegin.
        return Step() < T07CaptureTerraBegin && PlayerModel::I->QuestProfile()->GetVar("Forge") > 0 && !(last && *last);
    }

    void T1LandingController::UpdateCapture()
    {
        const MapPos wanted(0, 1);
        CapitanPosition->GotoHero();
        // Queued before SayForgeComes looks into the queue, so in the same tick the way to the
        // land is held back for the forge.
        if (MustForge())
            TutorialHelper::ShowHelpDelay(EHelp::StartCraftSword);
        if (SayForgeComes())
            return;
        const bool isThere = PlayerLinks::PlayerMapPos() == wanted; // one can also go around the ridge
        if (Quest07Block && Quest07Block->IsActive() && !isThere)
        {
            if (!isToldOfBlock_ && isOffered_ && Attention::MayCome(EGuest::Briefing))
            {
                isToldOfBlock_ = true;
                Ask("T07Gate");
            }
            return PointAtBlock(ETask::T7CaptureTerra, *Quest07Block);
        }
        // Here the block is gone, no longer active, or he is already at the wanted land; only an
        // inactive one that he still has to pass is removed.
        if (Quest07Block && !isThere)
            Quest07Block->DestroyObject();
        PlayerModel::TrySetTutorialStep(T07CaptureTerraBegin); // from here on the way stays open
        if (auto* target = PointToCapture(wanted))
            SetTarget(ETask::T7CaptureTerra, *target);
    }

    void T1LandingController::RareUpdate()
    {
        constexpr float aimingTicks = 60;

        switch (Step())
        {
        case T07CaptureTerraOk: // his prize comes first, and may take the hint away
            return Attention::MayCome(EGuest::Lesson) ? TutorialHelper::ShowHelp(EHelp::Mission, true) : void();
        case T07CaptureTerraHelped:
            // The step is moved on before the scene starts, or the next call would start it a
            // second time.
            PlayerModel::SetTutorialStepLocal(T07CaptureTerraFinal);
            FrameLoop::Hub().Run(Final());
            return;
        case T07CaptureTerraFinal:
            if (boss_ && !DaylikTaskInformer::ActiveTaskTarget) // also after a fall, far from him
                DaylikTaskInformer::ActiveTaskTarget = &boss_->GetTransform();
            [[fallthrough]];
        case T07CaptureTerraEnd:
            if (Step() == T07CaptureTerraEnd)
                PlayLastScene("T07End");
            // The count grows only while the captain is the hero's main target. Starting from 0,
            // the 62nd such call finds 61 and clears the targets; the count isn't set back here,
            // so later calls clear them at once.
            if (const auto* target = PlayerLinks::PlayerPerson->TargetsList->MainTarget();
                target && target->Person && target->Person->Id == EMob::Capitan && CapBattleTime++ > aimingTicks)
                PlayerLinks::Detector->ClearTargets();
            return;
        default: return;
        }
    }

    // ---- the waves ----

    void T1LandingController::UpdateMobCount(const std::function<Mobs(int)>& addMobs, const Transform& spawnPosRoot)
    {
        if (!UIPlayController::I || !Attention::MayCome(EGuest::Wave))
            return;
        // Links that are gone must leave first, because the next line looks into each mob.
        RemoveDead(_enemies);
        std::erase_if(_enemies, [](const auto& mob) { return mob->Person->IsDead(); });
        auto& places = spawnPosRoot.GetObject();
        // A single living bug is enough to hold the next wave back.
        if (!_enemies.empty() || places.ChildCount() == 0)
            return;
        CompleteTarget(places.Child(0)->GetTransform());
        _enemies = addMobs(places.ChildCount()); // the one that is done is still there in this frame
    }

    T1LandingController::Mobs T1LandingController::AddMobsT4(int count)
    {
        // A place just finished is still the first child, so the new wave starts from there and
        // runs to the landing.
        const auto* place = Quest04BagStart->GetObject().Child(0);
        const auto landing = PlayerModel::I->Landing();
        auto* terra = StartTerra();
        if (!place || !landing || !terra)
            return {};
        return AddMobs(*terra, place->GetTransform().Position(), ServerComponentsExt::GetPosition(*landing), count,
                       {EMob::BugWarrior});
    }

    T1LandingController::Mobs T1LandingController::AddMobs(TerraDataBehaviour& terra, Vector3 start, Vector3 target,
                                                           int count, const std::vector<EMob>& types)
    {
        // They come out close together, within 0.3, and spread to within 3 of their goal, so they
        // don't all press on one point.
        constexpr float startRadius = 0.3F, targetRadius = 3;

        Mobs mobs;
        for (int i = 0; i < count; ++i)
        {
            auto* mob = terra.SpawnPoint()->InstantiateMob(ClientPositionExt::InsideUnitCircle(start, startRadius),
                                                           Chance::Source().Pick(types), -1);
            // A mob that couldn't be made is left out, so the list may be shorter than the count.
            if (!mob)
                continue;
            mob->SetMoveTypeToPoint(ClientPositionExt::InsideUnitCircle(target, targetRadius));
            mobs.emplace_back(mob);
        }
        return mobs;
    }

    // ---- events ----

    void T1LandingController::OnTryOpen(BoxController&, EOpen result)
    {
        constexpr float read = 2; // what he needs

        // This stands before Remove, so other results and early tries don't use up the one lesson.
        if (result != EOpen::NoKey || Step() < T05Chests)
            return;
        BoxController::OnTryOpen.Remove(this, &T1LandingController::OnTryOpen);
        TutorialHelper::ShowHelp(EHelp::Loot, false);
        Dock::SetDelay(this, read, [] { Say(LocalText::Get("TutorKey")); });
    }

    void T1LandingController::OnLootboxShow()
    {
        // As with the key, a box shown too early leaves the listener in place for a later one.
        if (Step() < T05Chests)
            return;
        GameEvents::OnLootboxShow.Remove(this, &T1LandingController::OnLootboxShow);
        TutorialHelper::ShowHelp(EHelp::Lootbox, false);
    }

    void T1LandingController::OnTerraCaptured(const Ref<TerrainDataDescription>&)
    {
        ClearTargets(true);
        if (Quest07Block && UIImages::I)
            UIImages::I->RemoveReplika(*Quest07Block); // he came another way
        CompleteTarget(ETask::T7CaptureTerra);
        // From this step on RareUpdate takes over and shows the Mission help when the screen is
        // free.
        PlayerModel::TrySetTutorialStep(T07CaptureTerraOk);
    }

    void T1LandingController::OnDestroyStone(DroidDestroyTimer& timer)
    {
        constexpr float longWork = 10;

        // Work of 8 seconds gets no hint; work of 10 does, if he has at least one UskorDestroy.
        if (timer.Timeout() < longWork || PlayerModel::I->Player->Bonuses.Count(EBonus::UskorDestroy) <= 0)
            return;
        // The prizes of the last fight would open over the ring.
        Dock::DoWhen(
            &timer, [] { return Attention::MayCome(EGuest::Pointer) && !WaitingPrizes::AreNext(); },
            [&timer]
            {
                // The wait belongs to the timer, because its reference is used here and must not
                // be touched after it is gone.
                Say(LocalText::Get("TutorHurry"));
                TutorialHelper::CircleHelper()->Show(*timer.Uskor);
            });
    }

    // ---- the end: the boss breaks through the cliff ----

    Routine T1LandingController::Final()
    {
        constexpr const char *stone = "x_skala_crash_55_column1_1_mirror (4)", *wall = "T1Landing_Crush_Wall";

        // The routine may outlast the chapter, so it keeps a link and tests it after waiting,
        // before it touches the scene's places.
        const auto self = I;
        co_await Seconds{3};
        co_await Until{[] { return Attention::MayCome(EGuest::Scene); }};
        // Counted from here: first view at 1 second, second view and boss at 4, cliff at 5, new
        // navigation at 6, the boss sets off at 7 and the camera is let go at 8. Ten seconds cover
        // all of that.
        TutorialHelper::HoldBack(10);
        co_await Seconds{1};
        if (!self)
            co_return;
        CameraSystem::I->MoveFixedTo(*self->T7CamPoint1, 3, true, true);
        AudioCollection::CameraIn();
        co_await Seconds{3};
        if (!self)
            co_return;

        AudioCollection::CameraIn();
        CameraSystem::I->MoveFixedTo(*self->T7CamPoint2, 2, true, true);
        Dock::SetDelay(CameraSystem::I, 4, [] { CameraSystem::I->MoveFixedStop(1); });
        self->boss_ = self->SpawnBoss();
        if (auto* block = UIController::Game3d->FindBelow(stone))
        {
            DestroySystem::DestroyTerraBlock(*block, false);
            AudioCollection::PlayUIsound("Game/object_explosion", 0.5F);
        }
        else
            Log::Error("No stone", EColor::Tutorial);
        co_await Seconds{1};

        AudioCollection::GameFall(1);
        auto* cliff = UIController::Game3d ? UIController::Game3d->FindBelow(wall) : nullptr;
        // A missing cliff is only logged and the scene goes on, since the chapter's last step
        // hangs on the boss's death.
        if (auto* animator = cliff ? cliff->GetComponent<Animator>() : nullptr)
            animator->SetTrigger("Break");
        else
            Log::Error("No WallBreak", EColor::Tutorial);
        co_await Seconds{1};

        AudioCollection::PlayUIsound("Battle/Mobs/BugBossJaggerDeath");
        // Done after the cliff has begun to break and before the boss is sent, so that his way is
        // sought on the changed ground.
        if (LocalNavMeshBuilder::I)
            LocalNavMeshBuilder::I->UpdateNavMesh(true, true);
        co_await Seconds{1};
        if (self && self->boss_)
            self->boss_->SetMoveTypeToPoint(self->FinalBattlePos->Position());
    }

    // He has come for the hero: he neither wanders off over the map as others of his kind do, nor runs home.
    EnemyProfile* T1LandingController::SpawnBoss()
    {
        constexpr auto kind = EMob::BugBossJagger;

        const auto lair = BossPos->Position();
        auto* boss = ServerComponentsExt::GetTerra(lair)->SpawnPoint()->InstantiateMob(lair, kind, -1);
        if (auto* instinct = boss->GetComponent<BugBossController>())
            instinct->SetEnabled(false);
        boss->IsBoss = boss->IsNoHide = true;
        KeepLosses(*boss->Person);
        // From this step on the server waits only so long for the last scene. Who leaves meanwhile has won, too.
        boss->Person->OnDie.Add(this,
                                [](Person&, Person*)
                                {
                                    // Bound to no owner, because the boss and the chapter may be
                                    // gone before the waking is over. RareUpdate plays the last
                                    // scene once this step is set.
                                    Dock::DoWhen(
                                        Ownerless, [] { return !NewHeroesController::IsWaking(); },
                                        [] { PlayerModel::TrySetTutorialStep(T07CaptureTerraEnd); });
                                });
        UIPlayController::ShowNotification(TextLocalExt::GetBossFindMessages(kind), kind);
        return boss;
    }
}
