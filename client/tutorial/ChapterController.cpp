/*
 * Runs a tutorial chapter on the map, from the hero's entry to the last scene. Begin runs Init
 * once and then subscribes to task changes, tutorial steps and flag places; from then on OnFrame
 * lets Tick rebuild ActiveTasks, pass each to UpdateTask and give hints. Targets is one static
 * list of places with their tasks, and DaylikTaskInformer::ActiveTaskTarget is the one pointed at,
 * so whoever changes the list has to keep that selection in step. Progress is sent to the server
 * through ServerController::Game, and changed tasks come back through RiseOnUpdateDaylik.
 */
#include "client/tutorial/ChapterController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GridCell.h"
#include "client/battle/allies/NewHeroesController.h"
#include "client/battle/bonuses/RescueCapsuleController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/MaterialMigatel.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/Walkthroughs.h"
#include "client/tutorial/skip/TutorialSkipButton.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/NearCameraController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/PlayerOptions.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/EHelp.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/Location.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/GameTexts.h"
#include "platform/maths/Chance.h"
#include "platform/physics/Physics.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(ChapterController)
    RESETS(Run, ChapterController::Targets)

    namespace
    {
        using Entry = ChapterController::TargetList::value_type;

        // Compares addresses and returns end() for a target that isn't listed; callers check for
        // that before they touch the entry.
        auto EntryOf(const Transform& target)
        {
            return std::ranges::find_if(ChapterController::Targets,
                                        [&target](const Entry& entry) { return entry.first.Get() == &target; });
        }

        // Keeps one entry per target: a stone listed under one task and put under another changes
        // its task, and the list doesn't grow.
        void Put(ETask task, Transform& target)
        {
            if (const auto known = EntryOf(target); known != ChapterController::Targets.end())
                known->second = task;
            else
                ChapterController::Targets.emplace_back(&target, task);
        }

        const std::vector<Ref<Daylik>>& Dayliks()
        {
            // The function returns a reference, so the empty list must be static; a local one
            // would be gone for the caller.
            static const std::vector<Ref<Daylik>> none;
            const auto& own = PlayerModel::I->TerraPlayer->Dayliks;
            return own ? own->Dayliks : none;
        }
    }

    // ---- its life ----

    void ChapterController::OnStart()
    {
        // The callback is registered as Ownerless and may run after this controller is gone, so it
        // holds a link and tests it instead of capturing this.
        const Link<ChapterController> self = this;
        GameEvents::DoOnPlayerEnter(Ownerless,
                                    [self]
                                    {
                                        if (self)
                                            self->Begin();
                                        else
                                            Log::Error("Старый тутор подписан на вход героя: ", EColor::Tutorial);
                                    });
    }

    void ChapterController::Begin()
    {
        if (_isInit) // the hero comes back from another screen
            return;
        if (PlayerModel::TutorialStep() == GlobalMapGenerator2::Model->GetLocation().TutorialStep)
        {
            PlayerLinks::PlayerPerson->Rescue();                      // his wounds stay in the last chapter
            if (PlayerOptions::I().ShowTarget && UIPlayController::I) // nobody sets off on a map that he hasn't seen
                UIPlayController::I->LeaveAutoRun();
        }
        // Init runs before the subscriptions below, so their handlers don't meet a chapter that
        // isn't set up. If it throws, _isInit stays false: OnFrame does nothing, and a later entry
        // goes through Begin again.
        Init();
        _isInit = true;
        ServerController::Game->OnUpdateDaylik.Add(this, &ChapterController::RiseOnUpdateDaylik);
        GameEvents::OnTutorialStep.Add(this, &ChapterController::OnUpdateTutorialOptoins);
        GameEvents::OnFlagCanLand.Add(this, &ChapterController::ExplainFlags);
        // Tasks given before the subscription are passed on by hand, as if just changed. The loop
        // runs over a copy, because a handler may change the player's list.
        for (const auto dayliks = Dayliks(); const auto& daylik : dayliks)
            RiseOnUpdateDaylik({daylik, EDaylikAction::ChangeTask});
        OnUpdateTutorialOptoins(PlayerModel::TutorialStep()); // it has changed before anybody could listen
        if (const auto landing = PlayerModel::I->Landing())
            if (const auto* capsule = BuildingExt::GetView(*landing); capsule && capsule->Person)
                capsule->Person->IsImmortal = true;
    }

    void ChapterController::OnFrame()
    {
        if (_isInit && _fs.Frame())
            Tick();
    }

    void ChapterController::Tick()
    {
        // Each return from another screen makes the world's interface anew.
        if (!skip_ && PlayerModel::IsTutorial() && UIPlayController::I)
            skip_ = &UIObjects::TutorialSkipButton(*UIPlayController::I->TopRightGroup)->GetObject();
        // The list is made anew on each tick and before the hints, since SayTapTheFlag stays
        // silent when no mission task is active.
        ActiveTasks.clear();
        std::ranges::copy_if(Dayliks(), std::back_inserter(ActiveTasks),
                             [](const auto& daylik) { return daylik->Duration == EDuration::Mission; });
        // A copy again: UpdateTask may change ActiveTasks while the loop runs.
        for (const auto tasks = ActiveTasks; const auto& task : tasks)
            UpdateTask(task);
        RareUpdate();
        MendHero();
        ExplainGrowth();
        SayTapTheFlag();
        if (!_fs20.Frame())
            return;
        if (const auto text = TextLocalExt::GetRandomReplica(PlayerModel::TutorialStep()); !text.empty())
            PlayerLinks::ShowReplica(text);
    }

    // Does nothing without a player, without UIImages or with an empty text, so callers can hand
    // on what they looked up unchecked.
    void ChapterController::Say(const std::string& text)
    {
        constexpr float untilRead = 10;

        if (!PlayerLinks::IsPlayer || !UIImages::I || text.empty())
            return;
        UIImages::I->RemoveReplika(*PlayerLinks::PlayerTransform); // what he says already would take this with it
        PlayerLinks::PlayerPerson->ShowReplica(text, Colors::ReplicaInfo, untilRead);
    }

    // With a broken arm he hardly hits, and enemies heal faster than that; without legs he crawls for minutes; just
    // landed, he cannot even fall. Until he knows how to call a rescue capsule himself, the captain sends one.
    void ChapterController::MendHero()
    {
        const auto& hero = PlayerLinks::PlayerPerson;
        // True once UsePanel no longer waits among the next helps. Free mending ends only when
        // that holds and the tutorial step shows the panel; while the help still waits, capsules
        // keep coming.
        const bool isTold =
            std::ranges::find(TutorialHelper::NextHelps, EHelp::UsePanel) == TutorialHelper::NextHelps.end();
        if (!hero || hero->IsDead() || (isTold && TutorialOptoinsExt::IsShowUsePanel(PlayerModel::TutorialStep())))
            return;
        const auto& body = hero->CombatProfile->Common;
        // One damaged arm is enough, but legs count only when both are damaged: one bad leg alone
        // brings no capsule.
        const bool isHelpless =
            body.LeftHand.IsDamaged || body.RightHand.IsDamaged || (body.LeftLeg.IsDamaged && body.RightLeg.IsDamaged);
        // The timer is asked last, so it isn't used up while he is well or IsPodval holds.
        if (isHelpless && !PlayerLinks::IsPodval() && rescue_.Frame())
            RescueCapsuleController::LandResqueCapsuleFree();
    }

    // The small arrows at his portrait alone are easily missed, and so is what lies in his bag. First he leaves the
    // capsule, and opens the way to his first land: there he has to hold a boulder.
    void ChapterController::ExplainGrowth()
    {
        constexpr float doorstep = 3;

        const auto landing = PlayerModel::I->Landing();
        auto* land = PlayerLinks::GetTerraUnderPlayer();
        if (PlayerModel::TutorialStep() < ETutorialStep::T07CaptureTerraBegin || !land || land->HasEnemies() ||
            (landing && PlayerLinks::IsNear(ServerComponentsExt::GetPosition(*landing), doorstep)))
            return;
        // Levelling up comes before the weapon. For the weapon, bag_ is asked before
        // HasBetterWeapon, so the search runs only when the timer is due.
        if (PlayerModel::I->Character->IsNeedLevelup())
            TutorialHelper::ShowHelpNext(EHelp::Avatar);
        else if (!TutorialHelper::ShownHelps.contains(EHelp::TakeWeaponForce) && bag_.Frame() &&
                 Walkthroughs::HasBetterWeapon())
            TutorialHelper::ShowHelpDelay(EHelp::TakeWeaponForce);
    }

    void ChapterController::ExplainFlags(const std::vector<Link<GridCell>>& places)
    {
        constexpr int repeats = 2;

        const auto* land = places.empty() || !places[0] ? nullptr : ServerComponentsExt::GetTerra(places[0]->Center);
        if (!land || land->Data->ITC || land == StartTerra())
            return;
        // New places restore the two repeats. The first time the words may come at once, since the
        // wait is 0; once he has been told, a full interval passes first.
        flagWordsLeft_ = repeats;
        flagWords_.SetNextAfter(isToldOfFlags_ ? flagWords_.Interval : 0);
    }

    // While somebody still fights him, or the story wants him elsewhere, he would only be confused.
    void ChapterController::SayTapTheFlag()
    {
        constexpr float untilTapped = 20;

        auto* land = PlayerLinks::GetTerraUnderPlayer();
        if (flagWordsLeft_ <= 0 || !land || land->Data->ITC || ActiveTasks.empty() || !PlayerLinks::Detector ||
            PlayerLinks::Detector->MainTarget() || !Attention::MayCome(EGuest::FlagWords))
            return;
        const auto isFlag = [](const auto& place) { return place && place->Effect && place->Effect->IsActive(); };
        // The flag is looked for before the timer is asked, so a due reminder isn't spent while no
        // flag is active. The repeats go 2, 1, 0, and then the check above ends it until
        // ExplainFlags is called again.
        if (std::ranges::any_of(land->FlagPositions(), isFlag) && flagWords_.Frame())
        {
            --flagWordsLeft_;
            isToldOfFlags_ = true;
            Say(LocalText::Get("TutorFlag"));
            TutorialHelper::HoldBack(untilTapped);
        }
    }

    void ChapterController::RiseOnUpdateDaylik(const DaylikAction& daylikAction)
    {
        // An exception from one task's handling is logged here, so the loop in Begin goes on with
        // the other tasks and the server's event isn't broken off.
        try
        {
            OnUpdateDaylik(daylikAction);
        }
        catch (const std::exception& error)
        {
            CLog::Error(fmt::format("OnUpdateDaylik {0} {1}: {2}", daylikAction.ToString(), ToText(), error.what()));
        }
    }

    void ChapterController::OnUpdateTutorialOptoins(ETutorialStep step)
    {
        // Stores the new step and compares it with the old one in one go: Begin's own call and a
        // later event with the same step make him speak at most once.
        if (std::exchange(_oldStep, step) == step)
            return;
        if (const auto text = TextLocalExt::GetRandomReplica(step); !text.empty())
            Dock::DoWhen3dGame(this, 1, [text] { Say(text); });
    }

    // ---- targets ----

    void ChapterController::AddTargets(ETask task, Transform& targetsParent)
    {
        for (const auto& child : targetsParent.GetObject().Children())
            Put(task, child->GetTransform());
        // Force picks the nearest even when a target is already selected, so a closer new one
        // takes over at once; AddTarget, in contrast, keeps a selection that exists.
        ShowPathToNearestTargetForce();
    }

    void ChapterController::AddTargets(ETask task, const std::vector<Link<Transform>>& targets)
    {
        for (const auto& target : targets)
            if (target)
                Put(task, *target);
        ShowPathToNearestTargetForce();
    }

    void ChapterController::AddTarget(ETask task, Transform& target)
    {
        Put(task, target);
        ShowPathToNearestTarget();
    }

    void ChapterController::SetTarget(ETask task, Transform& target)
    {
        Targets.assign(1, {&target, task});
        DaylikTaskInformer::ActiveTaskTarget = &target;
    }

    // Without selectionClear the selected target stays pointed at although the list is empty.
    void ChapterController::ClearTargets(bool selectionClear)
    {
        Targets.clear();
        if (selectionClear)
            DaylikTaskInformer::ActiveTaskTarget = nullptr;
    }

    // Leaves ActiveTaskTarget alone; a caller that removes the selected target has to clear it, as
    // CompleteTarget does.
    void ChapterController::RemoveTarget(const Transform& target)
    {
        if (const auto entry = EntryOf(target); entry != Targets.end())
            Targets.erase(entry);
    }

    void ChapterController::CompleteTarget(Transform& target)
    {
        const auto entry = EntryOf(target);
        // The task is read before RemoveTarget, which erases the entry and makes the iterator
        // invalid.
        const auto task = entry == Targets.end() ? ETask::None : entry->second;
        RemoveTarget(target);
        if (DaylikTaskInformer::ActiveTaskTarget == &target)
            DaylikTaskInformer::ActiveTaskTarget = nullptr; // it lives until the frame ends
        target.DestroyObject();
        CompleteTarget(task);
        ShowPathToNearestTarget();
    }

    void ChapterController::CompleteTarget(ETask t)
    {
        ServerController::Game->SendDaylikAddCount(t, 1);
    }

    void ChapterController::CountAgain(const Daylik& task)
    {
        if (!ServerComponentsExt::CanComplete(task) && count_.Frame())
            CompleteTarget(task.Id);
    }

    void ChapterController::ShowPathToNearestTarget()
    {
        if (!DaylikTaskInformer::ActiveTaskTarget)
            ShowPathToNearestTargetForce();
    }

    void ChapterController::ShowPathToNearestTargetForce()
    {
        RemoveMissingTargets();
        DaylikTaskInformer::ActiveTaskTarget = GetTaskTarget(PlayerLinks::PlayerPosition);
    }

    void ChapterController::RemoveMissingTargets()
    {
        // std::erase_if asks about each entry once, so a missing target is logged once and then it
        // is out of the list.
        std::erase_if(Targets,
                      [](const Entry& entry)
                      {
                          if (!entry.first)
                              Log::Error("Remove missing target: " + NameOf(entry.second), EColor::Tutorial);
                          return !entry.first;
                      });
    }

    Transform* ChapterController::GetTaskTarget(Vector3 nearPos)
    {
        const auto distance = [nearPos](const Entry& entry)
        {
            // A missing target counts as farthest, so a live one wins. Of distances 12, 5 and 5
            // the second is chosen, because min_element returns the first of equals.
            return entry.first ? Vector3::Distance(entry.first->Position(), nearPos)
                               : std::numeric_limits<float>::max();
        };
        const auto nearest = std::ranges::min_element(Targets, {}, distance);
        return nearest == Targets.end() ? nullptr : nearest->first.Get();
    }

    // Some of those who shoot from afar never come near.
    Transform* ChapterController::PointToCapture(const MapPos& cell)
    {
        const auto* terra = ServerComponentsExt::GetTerra(cell);
        // Mobs are pointed at only in the cell where the player stands; from elsewhere, or when
        // none lives, the capture point is used.
        auto* spawn = terra && PlayerLinks::PlayerMapPos() == cell ? terra->MadeSpawnPoint() : nullptr;
        const auto distance = [](const auto& mob) { return PlayerLinks::GetDistance(*mob); };
        if (spawn && !spawn->LivingMobs().empty())
            return &(*std::ranges::min_element(spawn->LivingMobs(), {}, distance))->GetTransform();
        return DaylikTaskInformer::GetPointToCaptureTerra(cell);
    }

    void ChapterController::PickObjects(ETask task, float distance,
                                        const std::function<void(Transform&)>& onObjectFinded)
    {
        constexpr float effectSeconds = 3;

        // Handles one target per call. The entry isn't removed here, so unless the callback sees
        // to that, the next call can find the same one again.
        for (auto entry = Targets.begin(); entry != Targets.end(); ++entry)
        {
            // A copy of the link, and below of the place: the callback may erase the entry or
            // destroy the target, and the effect still needs to know where it was.
            const auto target = entry->first;
            if (!target)
            {
                Log::Error("Targets element = null", EColor::Tutorial);
                // Erasing invalidates the iterator, so the call ends here and the rest waits for
                // the next one.
                Targets.erase(entry);
                return;
            }
            const auto place = target->Position();
            if (entry->second != task || !PlayerLinks::IsNear(place, distance))
                continue;
            if (onObjectFinded)
                onObjectFinded(*target);
            PrefabExt::ShowEffect(EVisualEffect::BeamupCloudYellow, place, effectSeconds);
            AudioCollection::Take();
            return;
        }
    }

    // ---- what several chapters do ----

    Person* ChapterController::AddBoss(EMob boss, int lvl, const Transform& pos, bool immortal)
    {
        constexpr float forever = -1;

        // A boss already in the list is returned as he is: lvl, pos and immortal don't apply then,
        // and no second one is made.
        for (const Person* known : PersonList::I().All)
            if (known && known->Id == boss)
                return const_cast<Person*>(known);

        const auto place = pos.Position();
        auto* terra = ServerComponentsExt::GetTerra(place);
        if (!terra)
        {
            Log::Error(fmt::format("AddBoss {0}: no terra under {1}", NameOf(boss), pos.ToText()), EColor::Tutorial);
            return nullptr;
        }
        PrefabExt::ShowEffect(EVisualEffect::PurpleBeamUp, place, forever);
        terra->Boss = MakeRef<TerraBoss>(boss, ClientPositionExt::GetMapPos(place));
        terra->Boss->Force = lvl;
        // InstantiateMob may give nothing; the caller then gets null, while the effect and
        // terra->Boss stay.
        auto* brain = terra->SpawnPoint()->InstantiateMob(place, boss, -1);
        if (!brain)
            return nullptr;
        brain->GetTransform().SetRotation(pos.Rotation());
        brain->Person->IsImmortal = immortal;
        brain->IsNoHide = true;
        return brain->Person;
    }

    void ChapterController::PointAtBlock(ETask task, Transform& block)
    {
        constexpr float near = 10, untilNextTick = 2;

        if (auto* look = block.GetComponentBelow<MeshRenderer>()) // its neighbours look alike
            look->GetObject().GetOrAddComponent<MaterialMigatel>().SetMaterial(Materials::I->TerraYellow);
        SetTarget(task, block);
        ShowHold(block);
        if (PlayerLinks::IsNear(block.Position(), near)) // a ring would take the press
            TutorialHelper::HoldBack(untilNextTick);
    }

    bool ChapterController::IsTaken(const Transform& stone)
    {
        auto* block = const_cast<Object*>(&stone.GetObject());
        return !Tags::IsDestroy(stone) || (DestroySystem::I && DestroySystem::I->Destroieds.contains(block));
    }

    // What a press on its middle meets.
    static std::optional<Hit> SeenAt(const Transform& stone)
    {
        const auto* look = stone.GetComponentBelow<MeshRenderer>();
        if (!look || !CameraSystem::MainCamera)
            return std::nullopt;
        // Aims at the centre of the drawn box, not at the transform's position, which may lie
        // elsewhere.
        return Physics::Between(CameraSystem::MainCamera->GetTransform().Position(), look->Box().Center);
    }

    bool ChapterController::IsHidden(const Transform& stone)
    {
        const auto hit = SeenAt(stone);
        // No hit means not hidden. A hit on the stone or on something below it in the hierarchy is
        // the stone itself; anything else stands in front.
        return hit && !hit->GetObject().IsBelow(stone.GetObject()) && &hit->GetObject() != &stone.GetObject();
    }

    // A press counts where his sight reaches, and a large one is seen before that reaches its far side.
    static bool IsInReach(const Transform& block)
    {
        constexpr float beyondTheMiddle = 1 / 12.0F; // of its length and width: nearly all of what is seen of it

        const auto* look = block.GetComponentBelow<MeshRenderer>();
        const auto size = look ? look->Box().Size : Vector3::Zero;
        // A block 12 long and 12 wide takes 24 / 12 = 2 off his vision, one of 3 by 3 takes 0.5;
        // without a renderer the full vision counts.
        return PlayerLinks::IsNear(block.Position(), PlayerLinks::Vision - (size.X + size.Z) * beyondTheMiddle);
    }

    void ChapterController::ShowHold(Transform& block)
    {
        constexpr float seconds = 100;

        if (!UIImages::I)
            return;
        if (IsTaken(block) || !IsInReach(block))
            return UIImages::I->RemoveReplika(block);
        // Where it lies between him and the camera, the side that can be pressed is out of his reach.
        const auto seen = SeenAt(block);
        // He must turn when something else catches the ray, or when the ray meets the block beyond
        // his vision. Without a hit neither holds, and TutorHold is shown.
        const bool mustTurn = IsHidden(block) || (seen && !PlayerLinks::IsInVision(seen->Point));
        if (mustTurn && UIPlayController::I && CameraSystem::I && CameraSystem::I->IsRotateToPlayer())
            UIPlayController::I->NearCameraController->SwichRotateCamera(false); // it would turn back by itself
        UIImages::I->ShowReplika(block, LocalText::Get(mustTurn ? "TutorTurn" : "TutorHold"), Color::Yellow, seconds);
    }

    // He neither heals by himself nor by the blows that fail: a beginner's do half the time.
    void ChapterController::KeepLosses(Person& boss)
    {
        auto& profile = *boss.CombatProfile;
        profile.Common.Regen.SetValue(0);
        profile.Common.Reversal.P = 0;
        profile.Recover = ERecover::No;
    }

    bool ChapterController::TakesCapsule(const TerraDataBehaviour* land)
    {
        return land && land->Data->Owner == PlayerModel::Id() && !land->Data->ITCL();
    }

    void ChapterController::TryAddDaylik(ETutorialCommand command, int max)
    {
        // The limit is random: draws of 8 and 8 give 64 / 16 = 4, so the command goes out with
        // fewer than 4 tasks; 3 and 5 give 15 / 16 = 0, and nothing is sent. The more tasks there
        // are, the rarer a new one.
        const auto draw = [max] { return Chance::Source().Next(1, 2 * max); };
        if (static_cast<int>(Dayliks().size()) < draw() * draw() / 16)
            ServerController::Game->SendTutorialCommand(command);
    }

    void ChapterController::PlayLastScene(const char* dialog)
    {
        const bool mayCome = !NewHeroesController::IsWaking() && Attention::MayCome(EGuest::Talk);
        // Once the scene has been asked for, each call while it or something else is in the way
        // pushes the timer back, so a full interval passes afterwards before it is asked for
        // again. Before the first request nothing is pushed back.
        if (mayCome && lastScene_.Frame())
        {
            isLastSceneAsked_ = true;
            Ask(dialog);
        }
        else if (!mayCome && isLastSceneAsked_)
            lastScene_.SetNextAfter(lastScene_.Interval);
    }

    void ChapterController::Ask(const char* dialog)
    {
        ServerController::Game->SendDialogAnswer(dialog, true, EMob::No, std::nullopt);
    }

    // The arguments are taken by value, because the routine goes on after its caller has returned;
    // references could dangle across the waits.
    Routine ChapterController::Goto(Vector3 pos, Link<EnemyProfile> a, std::function<void()> onCome)
    {
        constexpr int tries = 10;
        constexpr float height = 20, pause = 5;

        // The link is tested on each round, since the one who walks may vanish during a wait; then
        // it ends without onCome and without an error.
        for (int i = 0; i < tries && a; ++i)
        {
            if (ClientPositionExt::IsOnOneLand(a->GetTransform().Position(), pos))
            {
                if (onCome)
                    onCome();
                co_return;
            }
            pos = SceneComponentsExt::GetPositionOnTerra(pos, height);
            a->SetMoveTypeToPoint(pos);
            // The waits grow: 0, 5, 10 and so on up to 45 seconds, 225 together over ten tries.
            co_await Seconds{static_cast<float>(i) * pause};
        }
        if (a)
            Log::Error(fmt::format("{0} NotComeTo {1}, {2}, {3}", a->ToText(), pos.X, pos.Y, pos.Z), EColor::Tutorial);
    }

    TerraDataBehaviour* ChapterController::StartTerra() const
    {
        return ServerComponentsExt::GetTerra(StartTerraPos);
    }
}
