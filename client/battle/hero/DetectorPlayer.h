#pragma once

#include <set>
#include <vector>

#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/TargetDescription.h"

namespace Trelvane::Client
{
    struct AllyControlSystem;
    struct AngleDetector;
    struct FloatTimerController;
    struct SpawPointController;

    // Finds the enemies around the player's avatar and begins and ends his battles. As the options say, it also walks
    // him to enemies, pick-ups, healers and the targets of his tasks (DetectorPlayerAutopilot.cpp).
    struct DetectorPlayer : Component
    {
        static constexpr float DeathResetTime = 3; // seconds that it rests after his death
        static constexpr float AutoRunDelayTime = 1;
        static constexpr float AutoRunToTasDistance = 2;
        static constexpr float AutoMoveRadius = 4; // so near, he has arrived
        static constexpr float AutoRunToTriggersDistance = 5;
        static constexpr float AutoMoveMaxAttackRadius = 5;

        static inline Link<SpawPointController> PlayerAllowedSpawnZone; // of the terra under him
        static inline std::vector<Link<Transform>> ToPeek;              // what he may pick up; things add themselves

        Link<PlayerOriginal> Movement;
        Link<Person> Player;
        Link<AllyControlSystem> Acs;
        Link<AngleDetector> FarAngleDetector, NearAngleDetector; // of the template, for whoever needs his field of view
        Link<FloatTimerController> Timer;
        float AfterDeathTimer = DeathResetTime + 1;
        float Vision = 0;
        float AutoRunStart = 0; // before this moment, standing still is no stall
        bool IsPodsvetka = false;
        std::set<Link<Person>> ContactingPersons; // whom he has seen

        FIELDS_AFTER(Component, FarAngleDetector, NearAngleDetector)

        Person* MainTarget() const { return mainTarget_; }       // whom he goes for
        Person* CurrentTarget() const { return currentTarget_; } // whom he reaches now
        void SetMainTarget(Person* target, bool resetMainTarget);
        void ClearTargets();
        bool IsPlayerInDeath() const { return AfterDeathTimer < DeathResetTime; }
        static bool IsTargetNotActive(const Person* target);

        void FindTarget();
        void EnemyEnterInView();
        void EnemyFirstEnterInView(Person& target);
        void ShowTargets();
        void ShowMainTarget();

        // ---- the autopilot ----
        void AutoRun();
        void StopAutoRun();
        Transform* GetRunTarget();
        void MoveToTargetInAutoRadius(const Person* target, float maxRadius, EMoveState type);
        void MoveToTargetInAutoRadius(Vector3 target, float maxRadius, float nearRadius, EMoveState type);
        bool AutoRunToTrigger(Vector3 pos, float radius);
        bool TryGoPeek(float radius);
        bool TryGoHeal();
        float GetAutoTargetRadius() const;
        float GetOutOfEnemyMeleeRange() const;
        float GetMeleeAttackDistance() const;
        bool Pendelj(); // true when a run has taken too long
        void OnPendelj();

        void OnWake() override;
        void OnFrame() override;

    private:
        struct Duel
        {
            Link<Person> Rival;
            float LeastLife = 1;   // how far he has got him down ...
            float VainSeconds = 0; // ... and for how long no further
            int Falls = 0;         // of the hero, to him
            float LeftAt = -1000;  // when he last gave him up ...
            Vector3 Post;          // ... and where that one stood then
        };

        void KeepChosenTarget();
        Duel& DuelWith(Person& rival);
        void WeighDuel();
        void RememberFall(Person* killer);
        static void GiveUp(Duel& duel);
        bool IsOnHisOwn() const;
        bool IsInVain(const Person& rival) const;
        bool Avoids(const Person& enemy) const;
        Person* NearestEnemy() const;
        void KeepAway();
        void LeaveCellar();
        bool Steer();
        bool SteerRun();
        void SteerNearTarget();
        Routine RunAfterCountdown();

        Link<Person> mainTarget_, currentTarget_;
        std::vector<Duel> duels_; // those that he has fought on his own
        std::vector<TargetDescription> ringed_;
        float lastSight_ = -1000; // of any enemy
        float cellarSeconds_ = 0; // that he has stood there for nothing
        bool isSent_ = false;     // by the player, to where he is
        float nextPendelj_ = 0;
        float nextMove_ = 0;
        float nextErrand_ = 0;
        RoutineLink countdown_;
    };
}
