/*
 * Decides whom the hero goes for and whom he can hit now, and shows both with rings. OnFrame calls
 * FindTarget first, which refreshes the hero's TargetsList through Detector and settles
 * mainTarget_ and currentTarget_; the steps after it read all three. First sight, rings and
 * steering follow only for the living hero of the local player. While AfterDeathTimer is below
 * DeathResetTime, all of this rests.
 */
#include "client/battle/hero/DetectorPlayer.h"

#include "base/Records.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/hero/AngleDetector.h"
#include "client/battle/hero/CircleAroundPerson.h"
#include "client/battle/hero/Detector.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/battle/props/LifeIndicator.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Fraction.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/player/PlayerOptions.h"
#include "common/player/Times.h"

namespace Trelvane::Client
{
    RECORDS(DetectorPlayer)
    RESETS(Map, DetectorPlayer::ToPeek)

    namespace
    {
        constexpr float VisionWithoutProfile = 5;
        constexpr float ForgetSeconds = 5; // without anybody in sight, after which there is nobody
    }

    void DetectorPlayer::OnWake()
    {
        Movement = GetComponentAbove<PlayerOriginal>();
        Player = GetComponentAbove<Person>();
        Acs = GetComponentAbove<AllyControlSystem>();
        for (const auto& view : {FarAngleDetector, NearAngleDetector})
            if (view && Player)
                view->SelfRoot = &Player->GetTransform();
        if (Player)
            Player->OnDie.Add(this, [this](Person&, Person* killer) { RememberFall(killer); });
    }

    void DetectorPlayer::OnFrame()
    {
        if (IsPlayerInDeath())
        {
            // The timer starts at 4, past the 3 seconds of rest, so a new hero begins at once.
            AfterDeathTimer += Clock::FrameSeconds();
            return;
        }
        if (!Player || !Movement || !Movement->Character)
            return;
        Vision = Player->CombatProfile ? Player->CombatProfile->Common.Vision.GetValue() : VisionWithoutProfile;
        FindTarget();
        if (!Movement->IsLocalPlayer || Player->IsDead()) // another player's hero fights, but is led by that player
            return;
        EnemyEnterInView();
        ShowTargets();
        // Steer stands first so that it runs even when AutoTarget is off; the option only governs
        // the step towards the main target.
        if (Steer() && PlayerOptions::I().AutoTarget)
            MoveToTargetInAutoRadius(mainTarget_, AutoMoveMaxAttackRadius, EMoveState::NearTarget);
    }

    // ---- targets ----

    bool DetectorPlayer::IsTargetNotActive(const Person* target)
    {
        return !target || !target->IsActive() || target->IsDead();
    }

    void DetectorPlayer::FindTarget()
    {
        auto& hero = *Player;
        auto& list = *hero.TargetsList;
        // Must come before the search: FindEnemy keeps a main target that is still seen and
        // attackable without asking the filter, so one to be avoided would otherwise stay.
        for (const auto& duel : duels_)
            if (duel.Rival && Avoids(*duel.Rival))
                list.Remove(*duel.Rival);
        Detector::FindEnemy(&hero, hero.IsRanged(), 0,
                            [this](const Person& enemy) { return enemy.Id != EMob::Building && !Avoids(enemy); });
        if (list.MainPerson())
            lastSight_ = Times::TimeFromStartup;
        // With the last sight at second 100, he still counts as engaged at 104 and is alone at
        // 105.5. This bridges moments when an enemy is hidden behind something.
        const bool isAlone = Times::TimeFromStartup - lastSight_ > ForgetSeconds;
        const bool isOnHisWay =
            Movement->MoveState == EMoveState::ToDoubleTarget || Movement->MoveState == EMoveState::AutoRun;
        // A lost, dead or befriended target is replaced at once, and one long out of sight too,
        // unless he is on a chase or an automatic run. Otherwise the old choice stands, even if
        // the list now prefers somebody else.
        if (IsTargetNotActive(mainTarget_) || FractionExt::IsFriendOf(hero, *mainTarget_) || (isAlone && !isOnHisWay))
            mainTarget_ = list.MainPerson();
        else if (list.MainPerson() != mainTarget_)
            KeepChosenTarget();
        // Taken from the list by attack type, so it may be another than mainTarget_, for instance
        // while that one is still out of reach.
        currentTarget_ = list.GetTargetByAttackType(hero.GetAllowedAttackType());
        if (!Movement->IsLocalPlayer)
            return;

        const auto* terra = PlayerLinks::GetTerraUnderPlayer();
        PlayerAllowedSpawnZone = terra ? terra->MadeSpawnPoint() : nullptr;
        ShowMainTarget();
        // Somebody behind a cliff, who neither comes nor can be reached, keeps no battle open.
        if (!isAlone && mainTarget_ && hero.GetDistance(*mainTarget_) < Detector::SearchDistance)
            PlayerLinks::BattleStart();
        else
            PlayerLinks::BattlePreFinish();
    }

    // Whom he has gone for stays his main target while he is seen, and always in a chase.
    void DetectorPlayer::KeepChosenTarget()
    {
        auto& hero = *Player;
        const auto distance = Detector::CheckTarget(hero, mainTarget_);
        // Here only the list goes on with its own choice; mainTarget_ stays as it is. In a chase
        // an unseen target is put back into the list as well, but without a measured distance.
        if (!distance && Movement->MoveState != EMoveState::ToDoubleTarget)
            return;
        hero.TargetsList->SetMainTarget(hero, mainTarget_);
        if (auto* main = hero.TargetsList->MainTarget(); main && distance)
            main->UpdateTargetDescription(hero, *distance, hero.IsRanged()); // a large body is nearer than its middle
    }

    // Without resetMainTarget only the current target changes, and the next FindTarget chooses
    // that one anew.
    void DetectorPlayer::SetMainTarget(Person* target, bool resetMainTarget)
    {
        currentTarget_ = target;
        if (!resetMainTarget)
            return;
        mainTarget_ = target;
        std::erase_if(duels_, [target](const Duel& duel) { return duel.Rival == target; }); // he is to try it again
        ShowMainTarget();
    }

    void DetectorPlayer::ClearTargets()
    {
        mainTarget_ = currentTarget_ = nullptr;
        Player->TargetsList->Clear();
        PlayerLinks::BattlePreFinish();
    }

    // ---- first sight ----

    void DetectorPlayer::EnemyEnterInView()
    {
        const auto& targets = Player->TargetsList->Targets();
        // Counting by index, with a copy of the link, keeps the loop valid if the hit dealt below
        // changes the list.
        for (size_t i = 0; i < targets.size(); ++i)
        {
            const auto enemy = targets[i].Person;
            if (!enemy || ContactingPersons.contains(enemy) || enemy->GetDistance(*this) > Vision)
                continue;
            // Tidied only when somebody new comes. Living enemies are not taken out here, so one
            // who leaves his sight and returns is not met for the first time again.
            RemoveDead(ContactingPersons);
            ContactingPersons.insert(enemy);
            EnemyFirstEnterInView(*enemy);
        }
    }

    void DetectorPlayer::EnemyFirstEnterInView(Person& target)
    {
        const auto& weakness = Player->CombatProfile->Common.Weakness;
        if (!weakness.IsChance() || weakness.GetValue() == 0 || !target.CombatProfile)
            return;
        constexpr std::array energies{std::pair{EEnergy::Fire, HitInfoTypeE::DamageFury},
                                      std::pair{EEnergy::Ice, HitInfoTypeE::DamageMorale},
                                      std::pair{EEnergy::Electro, HitInfoTypeE::DamageVitality}};
        // Energy and hit type are drawn as a pair, so that the hit shown fits the energy drained.
        // A weakness of 10 passes -10 to the chosen energy.
        const auto [energy, hitType] = Chance::Source().Pick(energies);
        target.DamageEnergy(target.GetEnergy(energy), -weakness.GetValue(), hitType, HitIconInfoE::Might);
    }

    // ---- rings ----

    void DetectorPlayer::ShowMainTarget()
    {
        LifeIndicator* ring = RTSTarget::I ? RTSTarget::I->TargetEnemyLife.Get() : nullptr;
        // Runs often, so the selector is set only when the target has changed.
        if (!ring || ring->Target == mainTarget_)
            return;
        ring->SetSelector(mainTarget_);
    }

    // Around all whom his next attack would reach.
    void DetectorPlayer::ShowTargets()
    {
        // No work until there is a first target. After that it goes on without one too: kind is
        // then None, nobody is reached, and the empty list switches the old rings off.
        if (!currentTarget_ && !IsPodsvetka)
            return;
        IsPodsvetka = true;
        const auto& hero = *Player;
        const auto& hand = hero.CombatProfile->RightHand;
        const auto kind = currentTarget_ ? hero.AllowedAttackType : EAttackType::None;
        const int jumps = ToIntTruncated(hand.RangePereskok.GetValue());
        const auto isReached = [&](const TargetDescription& target)
        {
            switch (kind)
            {
            case EAttackType::Melee: return hero.TargetInMeleeArea(*target.Person);
            case EAttackType::Ranged:
                return currentTarget_->GetDistance(*target.Person) < hand.RangeDamageRadius.GetValue();
            // Reads ringed_ while the loop below fills it, so it must be cleared before. With 3
            // jumps the first three fitting targets of the list get rings, and the fourth fails as
            // 3 < 3. Fewer than 2 jumps show none.
            case EAttackType::Magic: return jumps >= 2 && target.AllowMagicAttack && std::ssize(ringed_) < jumps;
            default: return false;
            }
        };
        ringed_.clear();
        for (const auto& target : hero.TargetsList->Targets())
            if (target.IsPresent() && isReached(target))
                ringed_.push_back(target);
        CircleAroundPersonExt::ShowTargets(ringed_);
    }
}
