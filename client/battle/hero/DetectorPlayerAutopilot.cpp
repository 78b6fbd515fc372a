/*
 * Steers the hero while nobody leads him. Steer runs once a frame: it weighs the present fight,
 * then acts on Movement->MoveState, and its handlers either give an order or set the state back to
 * No, so that the next frame chooses afresh. From No, things to peek at and healing come before
 * AutoRun, whose countdown routine picks the target again and sends him off. The duels_ list is
 * the memory behind this: WeighDuel and RememberFall write it, while Avoids and IsInVain read it
 * and so shape both the choice of enemy and the distance kept. Separate clocks limit how often
 * moves, errands and new decisions happen.
 */
#include <limits>
#include <optional>

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/buildings/ZHealerController.h"
#include "client/battle/hero/Detector.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/lobby/rewards/WaitingPrizes.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/PlaceAtGoal.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/FloatTimerController.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/PlayerOptions.h"
#include "common/terra/TerraTrigger.h"
#include "common/util/EnumsExtensions.h"
#include "platform/maths/Maths.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/Navigation.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float Anywhere = 999;
        constexpr float PeekInBattle = 15, PeekNearTarget = 5;
        constexpr float WantsHealingBelow = 0.5f;
        constexpr float RunSeconds = 12;  // after which he thinks again
        constexpr float StartSeconds = 3; // in which he may still stand
        constexpr float StandingSqrSpeed = 0.1f;
        constexpr float OrderInterval = 1;
        // NearEnough also serves TryGoPeek as the tolerance between the present destination and
        // the thing he wants to see.
        constexpr float NearEnough = 0.5f, InsideReach = 0.1f; // of the distance that he wants to keep
        constexpr float LongRange = 6;
        constexpr float Patience = 25;        // seconds of a fight without an end in sight
        constexpr float OutOfSight = 13;      // of a pyramid
        constexpr float BesidePyramid = 7.5f; // where she still opens, and can be hurt

        Transform* GuideTarget()
        {
            return DaylikTaskInformer::ActiveTaskTarget;
        }

        // A mob without a combat profile counts as one that can move.
        bool IsRooted(const Person& enemy)
        {
            return enemy.Mob() && enemy.CombatProfile && enemy.CombatProfile->Common.Movement.V <= 0;
        }

        // Squares are compared, so 0.1 means a speed of about 0.32.
        bool IsStanding(const PlayerOriginal& hero)
        {
            return hero.Agent->Velocity().SqrLength() < StandingSqrSpeed;
        }
    }

    // ---- fights in vain ----

    // Some heal faster than he hurts them, and don't get at him: a guard behind his border, or one whom he slows down.
    // To them he goes near, so that there is an end. A pyramid can't follow him, and he leaves her alone; the waves of
    // her land come all the same, and with the last one she is gone.
    void DetectorPlayer::WeighDuel()
    {
        // Life is compared with the last noted value and not with the last frame, so small wounds
        // add up. With 0.60 noted, 0.56 lets the vain seconds run on, while 0.54 is noted as
        // progress and starts them again. A rise of more than half counts as a new fight: from
        // 0.30 noted to 0.85, for instance.
        constexpr float progress = 0.05F, recovery = 0.5F;

        auto* rival = currentTarget_ ? currentTarget_.Get() : mainTarget_.Get();
        // The way to a distant enemy isn't a fight: while he runs without a current target, time
        // counts only within AutoMoveMaxAttackRadius.
        const bool isOnHisWay = !currentTarget_ && !IsStanding(*Movement);
        if (!IsOnHisOwn() || !rival || (isOnHisWay && Player->GetDistance(*rival) > AutoMoveMaxAttackRadius))
            return;
        // The reference is good only until the next DuelWith, which may erase and append entries.
        auto& duel = DuelWith(*rival);
        const float life = rival->GetHealthCoef();
        if (life < duel.LeastLife - progress || life > duel.LeastLife + recovery)
        {
            duel.LeastLife = life;
            duel.VainSeconds = 0;
        }
        duel.VainSeconds += Clock::FrameSeconds();
        // After 25 vain seconds IsInVain sends him close; after 50 he gives up one that can move.
        // A rooted one keeps her vain seconds instead, and Avoids counts those against her from 25
        // on.
        if (duel.VainSeconds > 2 * Patience && !IsRooted(*rival)) // he has gone near, or found no way
            GiveUp(duel);
        // Checked in the same frame, so that a rival just given up doesn't stay his target.
        if (Avoids(*rival))
            ClearTargets();
    }

    // Finds the entry of this rival or adds one, after dropping the entries whose rival no longer
    // exists. GiveUp and the searches can therefore rely on one entry for a rival.
    DetectorPlayer::Duel& DetectorPlayer::DuelWith(Person& rival)
    {
        std::erase_if(duels_, [](const Duel& duel) { return !duel.Rival; });
        const auto found = std::ranges::find_if(duels_, [&rival](const Duel& duel) { return duel.Rival == &rival; });
        return found != duels_.end() ? *found : duels_.emplace_back(Duel{.Rival = &rival});
    }

    // The first time may have been bad luck.
    void DetectorPlayer::RememberFall(Person* killer)
    {
        // The count stands last in the condition, so a fall without a killer, by his own hand or
        // of another player's hero leaves no entry. From the second fall on, each one renews the
        // time for which he keeps away.
        if (killer && killer != Player && Movement->IsLocalPlayer && ++DuelWith(*killer).Falls > 1)
            GiveUp(DuelWith(*killer));
    }

    // For a while: he may be stronger then, or find a way.
    void DetectorPlayer::GiveUp(Duel& duel)
    {
        // Avoids measures from this moment and this place. The rival must still exist here; both
        // callers have just got the entry from DuelWith. With the vain seconds back at 0 he has
        // his full patience if they meet again.
        duel.LeftAt = Times::TimeFromStartup;
        duel.Post = duel.Rival->Position();
        duel.VainSeconds = 0;
    }

    // Where the player sends him he fights whom he meets.
    bool DetectorPlayer::IsOnHisOwn() const
    {
        // With the AutoRun option off this is false too, and then duels are neither weighed nor
        // avoided.
        const auto state = Movement->MoveState;
        return PlayerOptions::I().AutoRun && state != EMoveState::ToClick && state != EMoveState::ToJoystik &&
               state != EMoveState::ToDoubleTarget;
    }

    bool DetectorPlayer::IsInVain(const Person& rival) const
    {
        // Searches without DuelWith, since a question must not add an entry.
        const auto found = std::ranges::find_if(duels_, [&rival](const Duel& duel) { return duel.Rival == &rival; });
        return found != duels_.end() && found->VainSeconds > Patience;
    }

    // Whom he has given up he fights again only where that one strikes himself, or anybody on his side, or comes after
    // him: he can't run from a chaser for ever. From a pyramid he can.
    bool DetectorPlayer::Avoids(const Person& enemy) const
    {
        // Peace is in seconds, roaming is the distance from the post. One given up at second 100
        // is left alone until second 400, as long as it stays within 15 of where it stood then and
        // has no allowed attack.
        constexpr float peace = 300, roaming = 15;

        const auto found = std::ranges::find_if(duels_, [&enemy](const Duel& duel) { return duel.Rival == &enemy; });
        if (found == duels_.end() || !IsOnHisOwn())
            return false;
        const bool isLeft = Times::TimeFromStartup - found->LeftAt < peace && enemy.GetDistance(found->Post) < roaming;
        // For a rooted enemy the vain seconds suffice by themselves, because WeighDuel doesn't
        // call GiveUp for her.
        return IsRooted(enemy) ? isLeft || found->VainSeconds > Patience
                               : isLeft && enemy.AllowedAttackType == EAttackType::None;
    }

    // Null when nobody is left after turrets and avoided enemies are passed over. There is no
    // limit of distance; callers that need one check it themselves.
    Person* DetectorPlayer::NearestEnemy() const
    {
        Person* nearest = nullptr;
        PersonList::I().ForEachEnemy(Player->GetEFraction(),
                                     [&](Person& enemy)
                                     {
                                         if (enemy.CurPersonRace != EPersonRace::Turret && !Avoids(enemy) &&
                                             (!nearest || Player->GetDistance(enemy) < Player->GetDistance(*nearest)))
                                             nearest = &enemy;
                                     });
        return nearest;
    }

    // Where he has nothing else to do.
    void DetectorPlayer::KeepAway()
    {
        // Has to be reached frame after frame, because LeaveCellar counts its waiting time here.
        // With both radii at 13, the order below goes out when his present destination lies within
        // 12.5 of the rival, and it aims at 12.9.
        LeaveCellar();
        for (const auto& duel : duels_)
            if (duel.Rival && Avoids(*duel.Rival) && Player->GetDistance(*duel.Rival) < OutOfSight)
                return MoveToTargetInAutoRadius(duel.Rival->Position(), OutOfSight, OutOfSight, EMoveState::AutoRun);
    }

    // He has followed somebody under a roof, and no wave sets out while he is there.
    void DetectorPlayer::LeaveCellar()
    {
        constexpr int sides = 8;
        constexpr float step = 5, farthest = 25;
        constexpr float above = 20, toMesh = 1.5F;

        // Where the player has sent him he stays: isSent_ is set in Steer and cleared in AutoRun
        // once there is a target. Any movement starts the count again.
        const bool isWaiting = PlayerLinks::IsPodval() && !isSent_ && IsStanding(*Movement);
        cellarSeconds_ = isWaiting ? cellarSeconds_ + Clock::FrameSeconds() : 0;
        if (cellarSeconds_ < Patience)
            return;
        // Set back before the search, so that a search without result is repeated after another 25
        // seconds and not in the next frame. It can take 40 path queries: 8 sides on 5 rings.
        cellarSeconds_ = 0;
        const auto here = Player->Position();
        // A way out must not end under a roof again, nor within sight of somebody he avoids.
        const auto isGood = [this](Vector3 place)
        {
            return !GlobalGridController::IsInPodval(place) &&
                   std::ranges::none_of(
                       duels_, [&](const Duel& duel)
                       { return duel.Rival && Avoids(*duel.Rival) && duel.Rival->GetDistance(place) < OutOfSight; });
        };
        std::optional<Vector3> nearest;
        float least = std::numeric_limits<float>::infinity();
        for (float ring = step; ring <= farthest; ring += step)
            for (int side = 0; side < sides; ++side)
            {
                // In degrees: side 0 points along Z, side 2 is 90 degrees and points along X.
                const float angle = 360.0F * static_cast<float>(side) / sides;
                // The ring lies flat at his own height, so the spot is put on the ground first and
                // then on the navigation mesh, at most 1.5 away.
                const auto ground =
                    SceneComponentsExt::GetPositionOnTerra(here + Vector3{Sin(angle), 0, Cos(angle)} * ring, above);
                const auto place = Navigation::Nearest(ground, toMesh);
                const auto way = place ? Navigation::FindPath(here, *place) : NavPath();
                // The length of the way decides, not the straight distance: a spot just behind the
                // wall may be a long walk. The test of the place comes last, so it runs only for
                // ways shorter than the best so far.
                if (way.IsComplete && way.Length() < least && isGood(*place))
                {
                    least = way.Length();
                    nearest = place;
                }
            }
        if (nearest)
            Movement->SetMovementTarget(*nearest, EMoveState::AutoRun);
    }

    // One frame of the autopilot; true when he may also close in on his main target.
    bool DetectorPlayer::Steer()
    {
        // Has to come first, as it may clear the targets that the rest of the frame goes by.
        WeighDuel();
        // Nobody runs into a fight while he is taught something, or chooses his prizes. Those that are about to come
        // would wait for the end of the next fight, too: until then he only goes for whom he sees, and for what lies
        // there.
        const bool isLearning = StoryRules::LessonsHoldAutopilot() && TutorialHelper::InProcess();
        // Neither lessons nor prizes hold him back during a battle.
        const bool isAway = !PlayerLinks::IsBattle && (isLearning || UIObjects::IsActive<LootboxUIController>());
        const bool isExpecting = !Player->TargetsList->MainPerson() && WaitingPrizes::AreNext();
        // While prizes are expected only a run at an enemy is called off; a run to the guide's
        // target or to something worth a peek goes on.
        if (Movement->MoveState == EMoveState::AutoRun && (isAway || (isExpecting && mainTarget_)))
        {
            mainTarget_ = nullptr;
            Movement->SetMovementTarget(Vector3::Zero, EMoveState::No);
        }
        switch (Movement->MoveState)
        {
        case EMoveState::No:
            // The order of the conditions is the order of his wishes, and the errands set off as
            // they are tested: whichever succeeds keeps those after it from being tried. MoveState
            // is read again for the result because an errand may have changed it, and on a way to
            // a click he must not close in.
            if (isAway || !PlayerOptions::I().AutoRun || (PlayerLinks::IsBattle && TryGoPeek(PeekInBattle)) ||
                (Player->GetHealthCoef() < WantsHealingBelow && TryGoHeal()) || isExpecting)
                return Movement->MoveState != EMoveState::ToClick;
            AutoRun();
            return false;
        // The order is repeated as the target moves, at most once a second, which
        // MoveToTargetInAutoRadius sees to.
        case EMoveState::ToDoubleTarget:
            if (mainTarget_)
                MoveToTargetInAutoRadius(mainTarget_, Anywhere, EMoveState::ToDoubleTarget);
            else
                Movement->MoveState = EMoveState::No;
            return false;
        case EMoveState::AutoRun: return SteerRun();
        case EMoveState::NearTarget: SteerNearTarget(); return true;
        // The remaining states come from the player's own orders. The mark outlives the state, so
        // he isn't led out of a cellar that he was sent into.
        default: isSent_ = true; return false;
        }
    }

    // Decides whether the run goes on. With two targets the nearer becomes the main one;
    // otherwise, a hero who still stands once AutoRunStart has passed is taken for stuck, and the
    // state No lets him choose again.
    bool DetectorPlayer::SteerRun()
    {
        // TryGoHeal answers false between its tries as well; the run simply continues then.
        if (Player->State() == EPersonState::Crawl && TryGoHeal())
            return false;
        auto& state = Movement->MoveState;
        // After 12 seconds the goal is chosen again, even if the run is going well.
        if (Pendelj())
        {
            state = EMoveState::No;
            return false;
        }
        // He stands during the countdown, and the target is picked only at its end, so the checks
        // below would stop him too early.
        if (countdown_.IsRunning())
            return true;

        if (!currentTarget_ || !mainTarget_)
        {
            if (!PlayerOptions::I().ShowTarget || !GuideTarget() || (mainTarget_ && IsStanding(*Movement)))
                state = EMoveState::No;
        }
        else if (currentTarget_ != mainTarget_ &&
                 Player->GetDistance(*currentTarget_) < Player->GetDistance(*mainTarget_))
            mainTarget_ = currentTarget_;
        else if (Times::TimeFromStartup > AutoRunStart && IsStanding(*Movement))
            state = EMoveState::No;
        return true;
    }

    void DetectorPlayer::SteerNearTarget()
    {
        if (TryGoPeek(PeekNearTarget))
            return;
        if (mainTarget_)
        {
            // Pendelj restarts its clock when it answers true, so it is asked only while the
            // target is still near enough.
            if (Player->GetDistance(*mainTarget_) > AutoMoveMaxAttackRadius || Pendelj())
                Movement->MoveState = EMoveState::No;
        }
        else if (!GuideTarget() || !AutoRunToTrigger(GetTransform().Position(), AutoRunToTriggersDistance))
            Movement->MoveState = EMoveState::No;
    }

    // ---- running ----

    Transform* DetectorPlayer::GetRunTarget()
    {
        // A main target that is still active is kept, even if another enemy is nearer by now.
        // Enemies come before the guide's target, and null means that there is nowhere to go.
        if (IsTargetNotActive(mainTarget_))
            mainTarget_ = NearestEnemy();
        if (mainTarget_)
            return &mainTarget_->GetTransform();
        return PlayerOptions::I().ShowTarget ? GuideTarget() : nullptr;
    }

    void DetectorPlayer::AutoRun()
    {
        const auto* target = GetRunTarget();
        if (!target)
            return KeepAway();
        isSent_ = false;
        // A hidden enemy may be within the radius and still out of reach, so for him the run
        // begins all the same.
        const bool isHidden = mainTarget_ && !Detector::CheckTarget(*Player, mainTarget_);
        if (!isHidden && Player->GetDistance(*target) < AutoMoveRadius)
        {
            Movement->MoveState = EMoveState::NearTarget;
            return;
        }

        // The countdown tells the player that his hero is about to set off.
        if (IsStanding(*Movement) && !currentTarget_ && UIImages::I && UIImages::I->TimerPrefab && OuterCanvases::I)
        {
            // Made only where there is none. StopAutoRun hides it without destroying it, so the
            // next countdown can use it again.
            if (!Timer)
                Timer = Clone(UIImages::I->TimerPrefab, {.Parent = &OuterCanvases::I->ButtonsCanvas->GetObject()});
            Timer->SetActive(true);
            Timer->Show(GetTransform(), AutoRunDelayTime);
        }
        AutoRunStart = Times::TimeFromStartup + StartSeconds;
        Movement->MoveState = EMoveState::AutoRun;
        // An old countdown must end first, or two of them would each give an order.
        countdown_.Stop();
        countdown_ = Run(RunAfterCountdown());
    }

    Routine DetectorPlayer::RunAfterCountdown()
    {
        // Called before the wait, so the 12 seconds of this run include the countdown.
        OnPendelj();
        co_await Seconds{AutoRunDelayTime};

        // Chosen again, because the target from before the wait may have died or be avoided by
        // now.
        mainTarget_ = NearestEnemy();
        if (mainTarget_)
            MoveToTargetInAutoRadius(mainTarget_, Anywhere, EMoveState::AutoRun);
        else if (GuideTarget() && DaylikTaskInformer::I && DaylikTaskInformer::I->IsCanGoto())
            MoveToTargetInAutoRadius(PlaceAtGoal(*GuideTarget(), AutoRunToTasDistance), Anywhere, AutoRunToTasDistance,
                                     EMoveState::AutoRun);
        else
            Movement->MoveState = EMoveState::No;
    }

    // Stopping the routines matters as much as hiding the timer: a countdown left running would
    // still send him off.
    void DetectorPlayer::StopAutoRun()
    {
        if (Timer)
            Timer->SetActive(false);
        StopRoutines();
    }

    // Answers true once when the time is up and starts the next 12 seconds itself, so it can't be
    // asked just to look.
    bool DetectorPlayer::Pendelj()
    {
        if (Times::TimeFromStartup < nextPendelj_)
            return false;
        OnPendelj();
        return true;
    }

    void DetectorPlayer::OnPendelj()
    {
        nextPendelj_ = Times::TimeFromStartup + RunSeconds;
    }

    // ---- the distance to an enemy ----

    void DetectorPlayer::MoveToTargetInAutoRadius(const Person* target, float maxRadius, EMoveState type)
    {
        // No target, no order. The distance comes from GetAutoTargetRadius, which looks at
        // mainTarget_ and not at the target given here.
        if (target)
            MoveToTargetInAutoRadius(target->Position(), maxRadius, GetAutoTargetRadius(), type);
    }

    void DetectorPlayer::MoveToTargetInAutoRadius(Vector3 target, float maxRadius, float nearRadius, EMoveState type)
    {
        if (Times::TimeFromStartup < nextMove_)
            return;
        const auto& agent = *Movement->Agent;
        // Measured from where he will arrive, not from where he is, so a run that already ends
        // well isn't ordered again.
        const float distance = Vector3::Distance(agent.IsStopped ? Player->Position() : agent.Destination(), target);
        // With a near radius of 9, a destination between 8.5 and 9 from the target is left as it
        // is; 8 makes him step back and 10 makes him come closer. Beyond maxRadius he doesn't
        // follow.
        if (distance > nearRadius - NearEnough && (distance < nearRadius || distance > maxRadius))
            return;
        // Set only along with an order, so until one is needed the distance is checked whenever
        // this is called.
        nextMove_ = Times::TimeFromStartup + OrderInterval;
        // Aims slightly inside the radius, 8.9 for 9, so that the arrival falls into the band
        // accepted above.
        Movement->SetMovementTarget(Player->GetPositionNearEnemy(target, nearRadius - InsideReach), type);
    }

    float DetectorPlayer::GetAutoTargetRadius() const
    {
        // On his own he goes all the way to whom something hides from him, and to whom he hurts in vain. Otherwise
        // "Auto target" stops him.
        const auto& options = PlayerOptions::I();
        if (options.AutoRun && options.AutoTarget && mainTarget_ &&
            (IsInVain(*mainTarget_) || !Detector::CheckTarget(*Player, mainTarget_)))
            return InsideReach;
        const auto& profile = *Player->CombatProfile;
        const bool isMelee = profile.WeaponCombination == EWeaponCombination::None || profile.IsSwordCombination();
        return isMelee ? GetMeleeAttackDistance() : GetOutOfEnemyMeleeRange();
    }

    float DetectorPlayer::GetMeleeAttackDistance() const
    {
        return Player->CombatProfile->Attack.AttackDistance.GetValue();
    }

    float DetectorPlayer::GetOutOfEnemyMeleeRange() const
    {
        // Shooting from afar is no use against such a target, so a shooter goes as near as a
        // fighter with a sword.
        if (mainTarget_ && mainTarget_->IsInvisibleForRange)
            return GetMeleeAttackDistance();
        const float range = Player->CombatProfile->GetAttackDistanceRange();
        // A range of 6 keeps him at 5.4, a range of 10 at 5. For a rooted enemy a range of 20
        // would give 10, which is cut to 7.5.
        const float distance = range * (range > LongRange ? 0.5f : 0.9f);
        return mainTarget_ && IsRooted(*mainTarget_) ? std::min(distance, BesidePyramid) : distance;
    }

    // ---- errands ----

    bool DetectorPlayer::TryGoPeek(float radius)
    {
        // Must precede the search, which reads the position of whatever is left in the list.
        RemoveDead(ToPeek);
        const auto nearest = std::ranges::min_element(ToPeek, {}, [this](const Transform* thing)
                                                      { return Player->GetDistance(*thing); });
        if (nearest == ToPeek.end() || Player->GetDistance(**nearest) >= radius)
            return false;

        // The same order again would only search the same way.
        const auto place = (*nearest)->Position();
        // Height is left out of the comparison. A stopped agent gets the order in any case, since
        // its old destination says nothing.
        if (Movement->Agent->IsStopped ||
            !ClientPositionExt::IsEqualXZ(Movement->Agent->Destination(), place, NearEnough))
            Movement->SetMovementTarget(place, EMoveState::AutoRun);
        // True also when he is already on his way, so that callers don't send him elsewhere.
        return true;
    }

    bool DetectorPlayer::TryGoHeal()
    {
        if (Times::TimeFromStartup < nextErrand_)
            return false;
        // Set before the search, so a land without a healer is searched once a second at most.
        // AutoRunToTrigger shares this clock.
        nextErrand_ = Times::TimeFromStartup + OrderInterval;
        const auto healers = PlayerModel::I->GetBuildings(EBuilding::ZHealer);
        const auto nearest =
            std::ranges::min_element(healers, {}, [this](const auto& healer)
                                     { return Player->GetDistance(ServerComponentsExt::GetPosition(*healer)); });
        // There may be no healer at all, or one without a view; both end in false below.
        const auto* view = nearest == healers.end() ? nullptr : BuildingExt::GetView(**nearest);
        auto* healer = view ? view->GetComponent<ZHealerController>() : nullptr;
        if (!healer)
            return false;
        healer->BuildingOnClick();
        return true;
    }

    bool DetectorPlayer::AutoRunToTrigger(Vector3 pos, float radius)
    {
        TerraTriggerController* nearest = nullptr;
        for (TerraTriggerController* trigger : TerraTriggerController::Triggers)
        {
            if (!trigger || !trigger->Trigger->IsGoldReady() || EnumsExtensions::IsStorage(trigger->Trigger->Type))
                continue;
            // The radius shrinks to the best distance so far: from 10, triggers at 8, 9 and 5
            // leave 8, then skip 9, then leave 5.
            if (const float distance = Vector3::Distance(pos, trigger->Position); distance <= radius)
            {
                radius = distance;
                nearest = trigger;
            }
        }
        if (nearest && !TerraTriggerController::IsTaking && Times::TimeFromStartup >= nextErrand_)
        {
            nextErrand_ = Times::TimeFromStartup + OrderInterval;
            nearest->Take();
        }
        // True while a trigger is in reach, even if it can't be taken this moment, so
        // SteerNearTarget waits beside it.
        return nearest;
    }
}
