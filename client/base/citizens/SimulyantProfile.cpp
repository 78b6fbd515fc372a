/*
 * Drives one citizen as a state machine that DoSomethig moves on step by step. Danger and bad
 * ground come first, then State decides: waiting draws an occupation, a walk is tested for
 * arrival, and work repeats until a draw ends it. OnArrived turns a finished walk into a seat, a
 * talk, a delivery or work, and StopAnimation leads back to Wait. State, Target, TargetPoint and
 * Bagage are shared with the walks and errands, so the order in which they are set matters. Init
 * has to run before the first step, as it fetches the animator and the agent.
 */
#include "client/base/citizens/SimulyantProfile.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hits/animation/AnimationExt.h"
#include "client/battle/hits/animation/AnimationUseItemsExt.h"
#include "client/battle/hits/animation/ESpecialAnimation.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/MobTypeList.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/NavAgent.h"
#include "platform/sound/SoundSource.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    RECORDS(SimulyantProfile)
    RESETS(Map, SimulyantProfile::Count)

    namespace
    {
        using Does = ESimulyantState;
        using Pose = ESpecialAnimation;

        // Gives first or one of the count - 1 poses after it, so these must follow one another in
        // the enum: AnyOf(Pose::Hands1, 4) reaches three past Hands1.
        Pose AnyOf(Pose first, int count)
        {
            return static_cast<Pose>(ToNumber(first) + Chance::Source().Next(count));
        }

        // When the fight is over he goes back into the capsule.
        Routine ComeHome(Link<EnemyProfile> attacker)
        {
            constexpr int checks = 100;
            constexpr float pause = 10, danger = 20;

            // The wait sits in the loop's own step, so continue waits too, and the attacker is
            // tested after the wait and before he is used. The first check comes at once; 100
            // checks 10 seconds apart make about 1000 seconds, after which he is left to himself.
            for (int i = 0; i < checks && attacker; ++i, co_await Seconds{pause})
            {
                const auto capsule = PlayerModel::I->Landing();
                const auto place = attacker->GetTransform().Position(),
                           home = ServerComponentsExt::GetPosition(*capsule);
                // An enemy within 20 means that the fight goes on, so he gets no order in this
                // round.
                if (PersonList::I().GetEnemyInRange(place, EFraction::Player, danger))
                    continue;
                if (Vector3::Distance(place, home) < SimulyantProfile::ReachOf(*capsule))
                    attacker->Deactivate(true);
                else
                    attacker->SetMoveTypeToPoint(home);
            }
        }
    }

    void SimulyantProfile::OnWake()
    {
        animator_ = GetComponent<Animator>();
        agent_ = GetComponent<NavAgent>();
        agent_->Speed = SpeedGo;
    }

    void SimulyantProfile::Init(EMob id, ESimulyantState state, EMob fraction, const Ref<PlayerBuildings>& buildings)
    {
        OnWake(); // he may be made while all citizens are hidden
        Id = id;
        State = state;
        Fraction = fraction;
        Buildings = buildings;
        // Count grows with each citizen made and is never lowered here, so a number is not given
        // again when one goes.
        GetObject().Name += std::to_string(++Count);
        CreateTime = Times::TimeFromStartup;
    }

    // State, TargetPoint and Bagage outlast his being hidden, so the path and the pose are set
    // anew from them. The load is asked first, as a carrier keeps his pose whatever his state is.
    void SimulyantProfile::OnEnable()
    {
        constexpr float storyLasts = 600;

        if (IsWalking())
            agent_->SetDestination(TargetPoint);
        if (Bagage)
            SetPose(Pose::Take);
        else if (State == Does::Sit)
            SetPose(Pose::SitIdleBed);
        else if (State == Does::Talk) // his talk ended when he was hidden
            StopAnimation();
        // A story grows old only here, when he is shown, and its age counts from Init. Made at
        // 100, he still has it at 650 and loses it at 750.
        if (IsEvent() && Times::TimeFromStartup - CreateTime > storyLasts)
            CloseEvent();
    }

    void SimulyantProfile::OnFrame()
    {
        constexpr float damping = 0.1F;
        static const AnimatorName speed("Speed");

        if (agent_->IsEnabled())
            animator_->SetFloat(speed, agent_->Velocity().Length(), damping);
    }

    void SimulyantProfile::OnDestroy()
    {
        // The picture is kept under his transform, so it has to be taken away while that still
        // exists. The UI may be gone before him.
        if (UIImages::I)
            UIImages::I->RemoveFloatImage(GetTransform());
    }

    bool SimulyantProfile::IsWalking() const
    {
        // A test by number: GotoPoint is 10 and GotoTrigger 18, with the other walks between them,
        // while GotoDestroy stands at 64 and is named apart. A new walk must lie in that range or
        // be added here, or its arrival is never noticed.
        return (State >= Does::GotoPoint && State <= Does::GotoTrigger) || State == Does::GotoDestroy;
    }

    bool SimulyantProfile::IsNearTarget() const
    {
        return Vector3::Distance(TargetPoint, GetTransform().Position()) < TargetSize;
    }

    // Other buildings may stand all round a store or a site. He hands his load over them, and gets one in the same way.
    bool SimulyantProfile::IsBehindNeighbours() const
    {
        constexpr float overThem = 6.5F;

        // Only someone with a load, or on his way to fetch one, may reach over the neighbours; a
        // visitor has to get near.
        const bool isCarrier = Bagage || (State == Does::GotoTake && OnTake);
        // He must have come to a stop, or he would hand the load over while he could still get
        // closer. With a TargetSize of 2.5 he reaches 9, so 8 is near enough.
        return isCarrier && IsStand() && Target && Target->GetComponentAbove<BuildingFrontController>() &&
               Vector3::Distance(TargetPoint, GetTransform().Position()) < TargetSize + overThem;
    }

    bool SimulyantProfile::IsStand() const
    {
        // Compared with the squared speed, so he counts as standing below 0.01.
        constexpr float creeping = 0.0001F;
        return agent_->Velocity().SqrLength() < creeping;
    }

    float SimulyantProfile::GetFreeDistance() const
    {
        switch (State)
        {
        case Does::None:
        case Does::Wait: return 0;
        case Does::Sit: return 5;
        case Does::GotoTerra:
        case Does::GotoSymulyant:
        case Does::GotoPalatka: return 10;
        case Does::UseScanner:
        case Does::UseArms:
        case Does::UsePanel:
        case Does::UseHummer:
        case Does::Talk: return 30;
        // Loads, the hero, stories and the like: he is picked only when nobody freer is to be had.
        default: return 999;
        }
    }

    float SimulyantProfile::GetFreeDistance(Vector3 point) const
    {
        // The smallest sum marks the best citizen for a job. One who sits 6 away counts 11 and
        // beats one who waits 12 away.
        return Vector3::Distance(GetTransform().Position(), point) + GetFreeDistance();
    }

    // ---- the step ----

    void SimulyantProfile::DoSomethig()
    {
        constexpr int sitsFor = 20; // steps, on average
        constexpr float settles = 0.2F;

        // While an enemy is in sight nothing below runs, not even for a citizen whom
        // FleeFromDanger leaves as he is.
        if (FleeFromDanger())
            return;
        if (Person::IsUnderTerra(GetTransform().Position()))
            return ExtraTeleport();
        switch (State)
        {
        case Does::None: return GotoPalatka(false);
        case Does::Wait: return ChooseOccupation();
        case Does::Sit:
            // A building site gets him up at any step. Otherwise he rises once in 20 steps on
            // average, but one with a task for the hero stays seated.
            if (TryStartBuild())
                return;
            if (!Daylik && Chance::Source().Next(sitsFor) == 0)
                return StopAnimation();
            return AnimationExt::SetAnimationLight(*animator_, AnyOf(Pose::SitIdleBed, 3));
        // Handled apart from the other walks: near the goal he is removed, stopped short of it he
        // is sent again, and still walking he is left alone.
        case Does::GotoRemove: return IsNearTarget() ? Remove() : IsStand() ? GoToRemove() : void();
        case Does::UseScanner: return UseAnimate(AnyOf(Pose::SkanerMotionOne, 2));
        case Does::UseArms: return WorkWithArms();
        case Does::UsePanel: return UseAnimate(AnyOf(Pose::PanelMid, 5));
        case Does::UseHummer: return UseAnimate(Pose::UseHummerGround);
        default:
            // Standing may be a short halt, so the check waits 0.2 seconds and AnimateNearTarget
            // tests everything again.
            if (IsWalking() && IsStand())
                Delay(settles, [this] { AnimateNearTarget(); });
        }
    }

    bool SimulyantProfile::FleeFromDanger()
    {
        constexpr float sight = 7;

        const auto* enemy = PersonList::I().GetEnemyInRange(GetTransform().Position(), EFraction::Player, sight);
        // Enemy buildings frighten nobody.
        if (!enemy || enemy->Building)
            return false;
        // A bad one fights instead of fleeing and may be destroyed by this call, so the caller has
        // to end its step. The states named below are already leaving or belong to a story.
        if (IsBad())
            CreateAttackingPers();
        else if (State != Does::GotoTerra && State != Does::GotoRemove && State != Does::External)
            GotoAway();
        return true;
    }

    void SimulyantProfile::ChooseOccupation()
    {
        constexpr int choices = 15;

        // A load left over from a broken walk comes before everything, then the building sites,
        // and only then the draw.
        if (Bagage)
            return GoToBuildingWithBagage();
        if (TryStartBuild())
            return;
        // Of the 15 numbers, 1 to 6 give one occupation each, while triggers and stones get three
        // apiece. 0, 13 and 14 leave him where he is, unless the ground there sends him away.
        switch (Chance::Source().Next(choices))
        {
        case 1: return GotoRandomBuild();
        case 2: return GotoRandomPalatkaBuild();
        case 3: return GotoRandomPoint();
        case 4: return GotoOtherSymulyant();
        case 5: return UseStartAnimate(Does::UsePanel);
        case 6: return GotoPalatka(false);
        case 7:
        case 8:
        case 9: return GotoTrigger();
        case 10:
        case 11:
        case 12: return GotoDestroy();
        default:
            if (const auto* terra = ServerComponentsExt::GetTerra(GetTransform().Position());
                !terra || !terra->Data->ITC)
                GotoAway();
        }
    }

    // ---- arrival ----

    void SimulyantProfile::AnimateNearTarget()
    {
        // The call comes after a delay, in which he may have been given something else to do.
        if (!IsWalking())
            return;
        if (!IsNearTarget() && !IsBehindNeighbours())
            return IsStand() ? OnPathBreak() : void();
        agent_->Speed = SpeedGo;
        SetMove(false);
        // A walk to a point is settled before Target is looked at, as it needs none. Further down,
        // a missing Target means that what he went for is gone, and that counts as a broken path.
        if (State == Does::GotoPoint)
            UseStartAnimate(Chance::Source().Next(2) == 0 ? Does::UseScanner : Does::UsePanel);
        else if (State == Does::GotoTerra && IsEvent())
            GotoHero();
        else if (!Target)
            OnPathBreak();
        else
            OnArrived();
    }

    void SimulyantProfile::OnArrived()
    {
        // State turns to Wait before the case runs, so whatever the case starts can set its own
        // state, and a case that starts nothing leaves him free for the next step.
        switch (std::exchange(State, Does::Wait))
        {
        case Does::GotoBuilding: return DropBagage() ? GotoPalatka(false) : WorkAtBuilding();
        case Does::GotoPalatka: return SitInPalatka(*Target);
        case Does::GotoSymulyant:
            State = Does::Talk;
            Run(TalkTo(Link(Target->GetComponent<SimulyantProfile>())));
            break;
        case Does::GotoTake:
            // Cleared before it is called, so that one arrival takes one load.
            if (OnTake)
                std::exchange(OnTake, nullptr)();
            break;
        case Does::GotoHero:
            // The hero may have walked on meanwhile. With a TargetSize of 2.5 he may be up to 3.5
            // away; beyond that the citizen follows him again.
            if (!PlayerLinks::IsNear(GetTransform().Position(), TargetSize + 1))
                GotoHero();
            else if (IsEvent())
                Salute(*Target, std::nullopt);
            break;
        case Does::GotoTrigger:
            if (auto* trigger = Target->GetComponent<TerraTriggerController>())
                FrameLoop::Hub().Run(trigger->TakeCorutine(*this));
            break;
        case Does::GotoDestroy:
            // The mark may have been taken off the stone while he walked; then he just waits.
            if (Tags::IsDestroy(*Target))
                Run(DestroyStone(&Target->GetObject()));
            break;
        default: break;
        }
    }

    void SimulyantProfile::OnPathBreak()
    {
        if (Bagage)
            return GoToBuildingWithBagage();
        // The hero is followed again at once. Any other goal is given up: he waves, and the next
        // step finds him something new.
        if (std::exchange(State, Does::Wait) == Does::GotoHero)
            GotoHero();
        else
            SetPose(Pose::Waving);
    }

    void SimulyantProfile::WorkAtBuilding()
    {
        constexpr float work = 3, mended = 10;

        UseStartAnimate(Does::UseArms);
        // Only a finished building that has lost health is mended, by 10 after 3 seconds. The
        // delay hangs on the building and not on him, so he may leave earlier.
        if (auto* view = Target->GetComponentAbove<BuildingFrontController>();
            view && !view->Building->IsMaxHP() && !view->Building->IsBuild())
            Dock::SetDelay(view, work, [view] { view->AddHealthRepair(mended); });
    }

    // ---- poses and tools ----

    void SimulyantProfile::SetPose(ESpecialAnimation pose)
    {
        AnimationExt::SetAnimation(*animator_, pose);
    }

    // Ends sound, tool and pose but leaves State alone; StopAnimation is the call that also makes
    // him free.
    void SimulyantProfile::StandUp()
    {
        if (_loopSource)
        {
            _loopSource->PlaysOnEnable = false; // nor when the world comes back
            _loopSource->Stop();
        }
        DropUseItem();
        AnimationExt::SetAnimationLight(*animator_, Pose::Normal);
        animator_->SetTrigger("Move");
    }

    void SimulyantProfile::SitInPalatka(const Transform& bed)
    {
        constexpr float step = 0.5F, turn = 0.3F;

        // His agent has to stop before the tweens carry him onto the bed, or both would move him.
        // State must be Sit, as OnEnable and PalatkinsRemove go by it.
        SetMove(false);
        State = Does::Sit;
        Tweens::Move(GetTransform(), bed.Position(), step);
        Tweens::Rotate(GetTransform(), bed.Angles(), turn);
        SetPose(Pose::SitIdleBed);
    }

    void SimulyantProfile::UseStartAnimate(ESimulyantState state)
    {
        constexpr float turn = 0.7F;

        // The old tool goes first: UseItem is overwritten below, and nothing would hold the old
        // one any more.
        DropUseItem();
        State = state;
        const auto use = [this](const char* sound, const Transform* tool)
        {
            _loopSource =
                &AudioCollection::PlayOuterSoundBindTargetLoop(GetObject(), sound, AudioCollection::SimulyantDist(), 1);
            UseItem = tool ? &tool->GetObject() : nullptr;
        };
        switch (state)
        {
        case Does::UseScanner: return use(AudioCollection::GameClear, AnimationUseItemsExt::UseScanner(*animator_));
        case Does::UsePanel: return use(AudioCollection::GameScan, AnimationUseItemsExt::UsePanel(*animator_));
        case Does::UseHummer:
            return use(AudioCollection::GameUseArms, AnimationUseItemsExt::UseHummer(*animator_, false));
        case Does::UseArms:
            Face(TargetPoint, turn);
            return use(AudioCollection::GameUseArms, AnimationUseItemsExt::UseArms(*animator_, Pose::Hands1));
        default: break;
        }
    }

    void SimulyantProfile::WorkWithArms()
    {
        if (UseItem)
            for (auto* sparks : UseItem->GetComponentsBelow<ParticleSystem>())
                sparks->Play();
        UseAnimate(AnyOf(Pose::Hands1, 4));
    }

    void SimulyantProfile::UseAnimate(ESpecialAnimation pose)
    {
        constexpr double goesOn = 0.9;

        // Each step goes on with a chance of 0.9, so a piece of work lasts about ten steps.
        if (Chance::Source().NextDouble() <= goesOn)
            return AnimationExt::SetAnimationLight(*animator_, pose);
        // In this order, as StopAnimation sets Wait and would wipe out the state of a walk begun
        // before it.
        StopAnimation();
        GotoPalatka(false);
    }

    void SimulyantProfile::StopAnimation()
    {
        State = Does::Wait;
        StandUp();
    }

    void SimulyantProfile::DropUseItem()
    {
        constexpr float shrinks = 0.3F, gone = 0.5F;

        if (!UseItem)
            return;
        Tweens::Scale(UseItem->GetTransform(), 0, shrinks);
        // The link is cleared at once, so a new tool can take its place while the old one shrinks
        // for 0.3 seconds and is destroyed after 0.5.
        std::exchange(UseItem, nullptr)->Destroy(gone);
    }

    void SimulyantProfile::Face(Vector3 point, float seconds)
    {
        // The point is brought to his own height so that he does not tilt. If it then falls on his
        // own place there is no direction to turn to.
        point.Y = GetTransform().Position().Y;
        if (point != GetTransform().Position())
            Tweens::LookAt(GetTransform(), point, seconds);
    }

    void SimulyantProfile::BlockMove(bool block)
    {
        SetMove(!block);
        // Unblocking always ends in Wait; what he did before the block is not restored.
        State = block ? Does::External : Does::Wait;
    }

    // ---- his end ----

    void SimulyantProfile::Remove()
    {
        // A load he still has is delivered first, so OnBring runs even if he never got there.
        // ExtraTeleport skips this.
        DropBagage();
        DestroyObject();
    }

    void SimulyantProfile::ExtraTeleport()
    {
        constexpr float glow = 2;

        PrefabExt::ShowEffect(EVisualEffect::SacredGround, GetTransform().Position(), glow);
        DestroyObject();
    }

    void SimulyantProfile::Death()
    {
        SetMove(false);
        StopAnimation();
        Person::AnimateDeathAndDestroy(*animator_, 1);
        // Set last, because StopAnimation has just put him in Wait and the step would give him a
        // new occupation.
        State = Does::Death;
    }

    // Null when the landing capsule has no view or nobody could be spawned; both callers then
    // leave the citizen as he was.
    EnemyProfile* SimulyantProfile::CreateAttaker(EMob id, const Transform& at)
    {
        const auto& kind = MobTypeList::GetMobType(id);
        auto* home = BuildingExt::GetView(*PlayerModel::I->Landing());
        auto* attacker = home ? ServerComponentsExt::SpawnNeitralAlly(kind, at.Position(), at.Rotation()) : nullptr;
        if (!attacker)
            return nullptr;
        attacker->InitSimul(kind, home->GetTransform());
        attacker->Person->SetIsShowHealth(EShowHealth::Hide);
        return attacker;
    }

    void SimulyantProfile::CreateAttackingPers()
    {
        auto* attacker = CreateAttaker(Id, GetTransform());
        if (!attacker)
            return;
        // The handler holds nothing of the citizen, who is destroyed below. From here on the
        // attacker stands for him, so his death costs one loyalist.
        attacker->Person->OnDie.Add(attacker, [](Person&, Person*) { ServerController::Game->SendAddLoyalists(-1); });
        FrameLoop::Hub().Run(ComeHome(attacker));
        DestroyObject();
    }

    void SimulyantProfile::CreateAttackingPers(int level)
    {
        auto* attacker = CreateAttaker(Id, GetTransform());
        if (!attacker)
            return;
        attacker->Person->Level = level;
        // Here the citizen stays beside his attacker and goes only when that one dies, without a
        // loyalist being taken off.
        attacker->Person->OnDie.Add(this, [this](Person&, Person*) { DestroyObject(); });
        FrameLoop::Hub().Run(ComeHome(attacker));
    }
}
