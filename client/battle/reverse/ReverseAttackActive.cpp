/*
 * Runs one reverse attack from its first wave to its result. Begin sets up the spawn point and
 * starts Waves, with BossAttack beside it for the two boss types, and each mob that spawns gets a
 * March of its own. These routines meet in shared state: the attack's status and wave count,
 * Targets, and the counts of mobs killed and saved. Waves leads to AttakFinish, which settles the
 * result, clears the mobs and destroys the object once no enemy is left beneath it.
 */
#include "client/battle/reverse/ReverseAttackActive.h"

#include <fmt/ranges.h>

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingList.h"
#include "client/battle/bosses/BossController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/ChapterController.h"
#include "client/ui/InWorld.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "platform/maths/Chance.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    RECORDS(ReverseAttackActive)

    namespace
    {
        bool IsAlive(const EnemyProfile* mob)
        {
            return mob && !mob->Person->IsDead();
        }

        // What the player has on a terra, by kind.
        std::map<EBuilding, int> CountOwn(const MapPos& terra)
        {
            // Only standing buildings of the player count, so one with no HP is already a loss.
            // Without a model the map is empty.
            std::map<EBuilding, int> own;
            if (const auto* model = BuildingList::I().Model)
                for (const auto& building : model->GetBuildings(terra))
                    if (building->IsOwnedBy(PlayerModel::Id()) && building->HP > 0)
                        ++own[building->Id];
            return own;
        }

        float WholeSeconds(int most)
        {
            // The upper bound of the draw is exclusive, so with 7 the result is 0 to 7.
            return static_cast<float>(Chance::Source().Next(most + 1));
        }
    }

    // The world is switched off behind other screens, which would end routines of its own objects.
    void ReverseAttackActive::Start(Routine routine)
    {
        // Each mob adds a routine, so finished ones are dropped here lest the list grow through
        // the whole attack.
        std::erase_if(routines_, [](const auto& started) { return started.IsDone(); });
        routines_.push_back(FrameLoop::Hub().Run(std::move(routine)));
    }

    void ReverseAttackActive::OnDestroy()
    {
        // The hub does not know this object, so its routines would run on and touch it after its
        // end.
        for (const auto& routine : routines_)
            routine.Stop();
    }

    void ReverseAttackActive::Begin(const Ref<ReverseAttack>& attack)
    {
        constexpr float bossTimeout = 90, finalBossTimeout = 330;
        constexpr int everybody = 100;

        Attack = attack;
        ReverseSpawn = GetComponent<SpawPointController>();
        FrontierTerra = ServerComponentsExt::GetTerra(attack->Frontier);
        AttackedTerra = ServerComponentsExt::GetTerra(attack->Target);
        // Prepare reads Attack, ReverseSpawn and FrontierTerra, so these must be set by now.
        Prepare();

        const auto* other = ReverseAttackSystem::I ? ReverseAttackSystem::I->GetActiveAttack(attack->Target) : nullptr;
        // A second attack on the same terra takes over the count of the first. If three towers
        // stood and one has fallen since, both still reckon from three.
        stood_ = other && other != this ? other->stood_ : CountOwn(attack->Target);
        // Guards are placed only by the first attack on a terra, as only the last one sends them
        // home.
        if (IsAloneOnTarget())
            BuildingExt::SpawnDefenders(*AttackedTerra);
        attack->Status = EReverseAttackState::Active;
        attack->WavesCurrent = attack->Waves;
        ChapterController::Say(TextResource::Нанаснапали);
        GameEvents::RiseOnReverseAttack(attack);
        if (ReverseAttackSystem::AttackList().IsFirst())
            ReverseSpawn->MiniBosses = everybody;
        if (attack->Type == EReverseAttack::Boss || attack->Type == EReverseAttack::FinalBoss)
        {
            // Must be set before the routines start, since Waves and March both read it; other
            // types keep the value they have.
            ReverseActiveTimeout = attack->Type == EReverseAttack::Boss ? bossTimeout : finalBossTimeout;
            Start(BossAttack());
        }
        Start(Waves());
    }

    void ReverseAttackActive::Prepare()
    {
        constexpr float firstCountdown = 20;

        // The frontier's own spawn point is switched off for the battle when nobody depends on it,
        // and AttakFinish switches it on again.
        auto& own = *FrontierTerra->SpawnPoint();
        ReverseSpawn->Init(*FrontierTerra, Attack->Power + 1, firstCountdown, 0, this);
        // Spawning and dying are followed only through these two handlers: the first gives each
        // mob his march, the second keeps the count that decides whether the attack was repelled.
        ReverseSpawn->OnMobSpawn.Add(this, [this](EnemyProfile& mob) { Start(March(&mob)); });
        ReverseSpawn->OnMobDie.Add(this, [this](EnemyProfile&) { ++MobsKilled; });
        // All who live there hang on it: a leader, a champion's flag and walls, the camp that a quest wants.
        if (own.LivingMobs().empty() && !own.BossFlag && !own.GetComponentBelow<EnemyProfile>())
            own.SetActive(false);
        else
            Log::Warning(
                fmt::format("битва на возвраточной земле - не отключаем спавнпойтн, вражины: {0}", own.Mobs.size()),
                EColor::Reverse);
    }

    // A champion leads no wave, and counts all the same until he has what he came for.
    bool ReverseAttackActive::IsAnybodyLeft() const
    {
        return !ReverseSpawn->LivingMobs().empty() ||
               (IsAlive(ReverseSpawn->Boss) && AttackedTerra && AttackedTerra->Data->ITC);
    }

    Routine ReverseAttackActive::Waves()
    {
        constexpr float firstCountdown = 3;

        co_await Wave(firstCountdown);
        for (int later = 1; !IsOver() && Attack->WavesCurrent > 1; ++later)
        {
            // The player may be on another screen for long, so the state of the attack and the
            // terra is tested again afterwards.
            co_await UIController::WaitInGame();
            if (IsOver() || !AttackedTerra || !AttackedTerra->Data->ITC)
                break;
            co_await Wave(WaveInterval);
            // The count leaves out the first wave, so the boss sphere comes after the third wave
            // at the earliest.
            if (later > 1 && !IsOver()) // a long attack brings its boss
                ReverseSpawn->CreateSpawnBossSphereReverse();
        }
        // The last wave has only just set out: called back now, it would never reach the border.
        for (timeLeft_ = ReverseActiveTimeout;
             timeLeft_ > 0 && !IsOver() && IsAnybodyLeft() && AttackedTerra && AttackedTerra->Data->ITC; --timeLeft_)
            co_await InWorld(1);
        // Whoever still lives is now called home together, without waiting for his own march to
        // run out.
        co_await UIController::WaitInGame();
        PersonList::Persons attackers;
        for (const auto& mob : ReverseSpawn->LivingMobs())
            attackers.push_back(mob->Person);
        PersonList::MobsGoHome(attackers, -1, true);
        // The wait has a limit, so a mob that cannot get home does not hold up the end. With a
        // timeout of 90 it lasts at most 90 seconds plus GoHomeTime.
        for (float left = ReverseActiveTimeout + GoHomeTime; left > 0 && !IsOver() && IsAnybodyLeft(); --left)
            co_await InWorld(1);
        // An attack that is already over comes here too, as the loops above stop on IsOver.
        AttakFinish();
    }

    Routine ReverseAttackActive::Wave(float sphereSeconds)
    {
        // Drawn up anew for each wave: the allies who stand on the attacked terra at its start.
        // Aim relies on it.
        Targets = PersonList::I().Allies();
        std::erase_if(Targets, [this](const auto& unit)
                      { return !unit || !ClientPositionExt::IsOnLand(Attack->Target, unit->Position()); });
        ReverseSpawn->InitNextSpheresReverse(sphereSeconds);
        for (float left = GoHomeTime; left > 0 && !IsOver(); --left)
        {
            co_await InWorld(1);
            co_await Until{[] { return !PlayerLinks::IsPodval(); }}; // no sphere runs while the hero is underground
        }
        // A wave counts as spent only after its time has run, not when its spheres appear.
        --Attack->WavesCurrent;
    }

    // A great attack on a terra that nobody holds goes for the landing capsule.
    Vector3 ReverseAttackActive::Aim() const
    {
        // If there is no capsule to go for, the centre of the terra serves for a great attack as
        // well.
        const auto landing = Attack->IsBig() && Targets.empty() ? PlayerModel::I->Landing() : nullptr;
        return landing ? ServerComponentsExt::GetPosition(*landing) : ClientPositionExt::GetCentrPos(Attack->Target);
    }

    Routine ReverseAttackActive::March(Link<EnemyProfile> mob)
    {
        constexpr int mostDawdling = 7, mostLingering = 9;
        constexpr float spread = 5, leavingSeconds = 2;

        ++EnemiesStartCount;
        // Both points are taken before the first wait, because a later wave may refill Targets
        // while this mob is still on his way.
        const auto aim = Aim(), home = mob->BasePoint;
        co_await NextFrame{}; // a leader is still being told what to do until then
        // A delay of 0 to 7 seconds keeps a wave from setting out in one block.
        co_await InWorld(WholeSeconds(mostDawdling));
        // He may die or vanish during any wait, so this test follows each of them.
        if (!IsAlive(mob))
            co_return;
        mob->SetMoveTypeToPoint(ClientPositionExt::InsideUnitCircle(aim, spread));

        // With a timeout of 90 he stays for 90 to 99 seconds, so they do not all turn back at
        // once.
        co_await InWorld(ReverseActiveTimeout + WholeSeconds(mostLingering));
        if (!IsAlive(mob))
            co_return;
        // A boss leaves in his own way and is not counted in MobsSaved.
        if (auto* boss = mob->GetComponent<BossController>())
            co_return boss->ForceRun(EBossRuningType::Vosvratka);
        mob->SetMoveTypeToPointNoFight(home);

        co_await InWorld(GoHomeTime);
        if (!IsAlive(mob))
            co_return;
        // Even one mob who gets home alive keeps the attack from counting as repelled.
        ++MobsSaved;
        mob->DeactivateEnemy(true, leavingSeconds);
    }

    Routine ReverseAttackActive::BossAttack()
    {
        constexpr float interval = 5;

        // The boss has to be called first; the loop then tries every five seconds to take the
        // terra, until it succeeds or the attack is over.
        ReverseSpawn->CreateSpawnBossSphereReverse();
        do
            co_await InWorld(interval);
        while (!IsOver() && !TryCaptureTerra());
    }

    bool ReverseAttackActive::TryCaptureTerra()
    {
        // False only means not yet: BossAttack asks again while there is no boss on the frontier
        // or the terra is protected.
        if (!AttackedTerra || !FrontierTerra || !FrontierTerra->Boss ||
            GlobalMapGenerator2::Model->Buildings.IsTerraProtectedFromCapture(Attack->Target))
            return false;
        const auto& boss = *FrontierTerra->Boss;
        // The flag goes up here without waiting for an answer from the server.
        AttackedTerra->SpawnPoint()->AddBossFlag(boss);
        ServerController::Game->SendCaptureTerra(boss.GetIdOwner(), Attack->Target);
        return true;
    }

    bool ReverseAttackActive::IsOver() const
    {
        return Attack->Status == EReverseAttackState::Finish;
    }

    float ReverseAttackActive::GetEnemiesCountPercent() const
    {
        // Before the first mob has spawned this answers 1 and avoids a division by zero. Later, 3
        // living out of 12 give 0.25.
        if (EnemiesStartCount < 1)
            return 1;
        return static_cast<float>(ReverseSpawn->LivingMobs().size()) / static_cast<float>(EnemiesStartCount);
    }

    void ReverseAttackActive::FinishMobs(const std::vector<Link<EnemyProfile>>& mobs)
    {
        constexpr float leavingSeconds = 0.5f;

        for (const auto& mob : mobs)
            if (mob)
                mob->DeactivateEnemy(true, leavingSeconds);
    }

    void ReverseAttackActive::AttakFinish()
    {
        // A second call does nothing, so the result is settled and the mobs are cleared only once.
        if (std::exchange(isFinished_, true))
            return;
        const auto& left = ReverseSpawn->LivingMobs();
        // Must be reckoned before the mobs are sent off and the spawn point is cleared, which
        // would change the answer. Ten killed and one who got home is no victory, nor is an attack
        // in which nobody was killed.
        const bool isRepelled =
            MobsKilled > 0 && MobsSaved == 0 && !IsAnybodyLeft() && AttackedTerra && AttackedTerra->Data->ITC;
        FinishMobs(left);
        ReverseSpawn->Clear(false);
        // An attack that is already marked as finished gets no second result and no reward.
        if (!IsOver())
            AttakFinished(isRepelled);
        if (FrontierTerra)
            FrontierTerra->SpawnPoint()->SetActive(true);
        else
            Log::Error("AttakFinish: FrontierTerra==null", EColor::Reverse);

        // A boss may still be on his way home, and the dead lie for a while.
        constexpr Seconds interval{5};
        // Destroying the object stops the marches still running, so it waits, looking every five
        // seconds, until the last enemy beneath it is gone.
        Dock::DoWhen(
            this, [this] { return !GetComponentBelow<EnemyProfile>(true); }, [this] { DestroyObject(); }, interval);
    }

    bool ReverseAttackActive::IsAloneOnTarget() const
    {
        // This attack may be in the list itself, so it is left out of the search. Without a system
        // it counts as alone.
        const auto isAnotherHere = [this](const auto& active)
        { return active && active.Get() != this && active->Attack->Target == Attack->Target; };
        return !ReverseAttackSystem::I || std::ranges::none_of(ReverseAttackSystem::I->ActiveAttacks, isAnotherHere);
    }

    // They fall out of his sight, too.
    void ReverseAttackActive::TellLosses() const
    {
        if (!AttackedTerra || !AttackedTerra->Data->ITC)
            return;
        // Not const, because looking up a kind that is wholly gone adds it with 0. Three before
        // and one now are told as ×2; kinds that grew or stayed are left out.
        auto left = CountOwn(Attack->Target);
        std::vector<std::string> lost;
        for (const auto& [kind, count] : stood_)
            if (const int gone = count - left[kind]; gone > 0)
                lost.push_back(fmt::format("{0} ×{1}", TextLocalExt::Name(kind), gone));
        if (!lost.empty())
            UIPlayController::ShowNotification(LocalText::Get("BattleLosses", fmt::format("{}", fmt::join(lost, ", "))),
                                               EMob::GeneralArgus);
    }

    void ReverseAttackActive::AttakFinished(bool isRepelled)
    {
        if (IsAloneOnTarget()) // else the last one sends the guards home, and tells of all that is lost
        {
            BuildingExt::RemoveDefenders(Attack->Target);
            TellLosses();
        }
        if (isRepelled)
            SpawnSystem::I->TakeBattleResults(EGerb::DefendTerra);
        ReverseAttackSystem::I->TellEnd(*Attack);
        // Taken off the list before the event is raised, so listeners no longer find it among the
        // active ones.
        std::erase(ReverseAttackSystem::I->ActiveAttacks, this);
        GameEvents::RiseOnReverseAttack(Attack);
    }
}
