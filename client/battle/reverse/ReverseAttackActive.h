#pragma once

#include <map>
#include <vector>

#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
    struct ReverseAttack;
}

namespace Trelvane::Client
{
    struct EnemyProfile;
    struct Person;
    struct SpawPointController;
    struct TerraDataBehaviour;

    // A reverse attack while it is played out. It sits beside the spawn point from which its waves come, so that all
    // its routines end with the map.
    struct ReverseAttackActive : Component
    {
        static constexpr float WaveInterval = 10; // countdown of the later waves
        static constexpr float GoHomeTime = 15;   // seconds after each wave, and for the way home

        Ref<ReverseAttack> Attack;
        Link<SpawPointController> ReverseSpawn;
        Link<TerraDataBehaviour> FrontierTerra, AttackedTerra;
        std::vector<Link<Person>> Targets; // the player's units on the attacked terra, as of the last wave
        float ReverseActiveTimeout = 30;   // seconds for which each mob presses on
        int EnemiesStartCount = 0;         // who have come so far
        int MobsSaved = 0;                 // who have made it home
        int MobsKilled = 0;

        FIELDS_AFTER(Component)

        void Begin(const Ref<ReverseAttack>& attack);
        void AttakFinish();
        float TimeProcent() const { return timeLeft_ < 0 ? 1 : timeLeft_ / ReverseActiveTimeout; } // left for it to win
        float GetEnemiesCountPercent() const; // the living share, 0 to 1
        static void FinishMobs(const std::vector<Link<EnemyProfile>>& mobs);

        void OnDestroy() override;

    private:
        void Start(Routine routine);
        bool IsOver() const;
        bool IsAnybodyLeft() const;   // who may still harm the attacked land
        bool IsAloneOnTarget() const; // no other attack is on that terra
        void Prepare();
        Routine Waves();
        Routine Wave(float sphereSeconds);
        Routine March(Link<EnemyProfile> mob);
        Routine BossAttack();
        bool TryCaptureTerra();
        Vector3 Aim() const;
        void TellLosses() const;
        void AttakFinished(bool isRepelled);

        std::vector<RoutineLink> routines_;
        float timeLeft_ = -1;            // seconds, once its last wave is on the way
        std::map<EBuilding, int> stood_; // of the player, when it began
        bool isFinished_ = false;
    };
}
