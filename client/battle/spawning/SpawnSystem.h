#pragma once

#include <vector>

#include "base/Ref.h"
#include "common/player/rewards/BattleResult.h"
#include "common/terra/positions/MapPos.h"
#include "common/timers/FrameSkiper.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct BattleCoinController;
    struct EnemyProfile;
    struct SpawPointController;
    struct TerraDataBehaviour;

    // The battles of the location map. The hero's detector says when one begins and when the last enemy is gone; this
    // keeps the terras that take part, steps their spawn points, waits out the cooldown and reports the result.
    struct SpawnSystem : Component
    {
        static inline Link<SpawnSystem> I;

        Required<Transform> SpawnRoot;
        Required<SpawPointController> SpawnPointPrefab;

        Event<TerraDataBehaviour&> OnNewTerraInFight;
        std::vector<Link<TerraDataBehaviour>> TerrasInFight;       // each once, in the order of their joining
        Ref<BattleResult> BattleResults = MakeRef<BattleResult>(); // each battle has its own
        bool IsCooldownTimerStarted = false;
        float CooldownTimerStartTime = 0; // engine time
        float BattleCooldownTime = 0;

        FIELDS_AFTER(Component, SpawnRoot, SpawnPointPrefab)

        static int TerrasInFightCount(); // 0 without a map

        // For the terra alone, which keeps it.
        SpawPointController* CreateSpawnPointForTerra(TerraDataBehaviour& terra);
        SpawPointController* FirstSpawnPoint() const; // of any terra; none before there is one
        void TerrasInFightAdd(TerraDataBehaviour& terra);
        std::vector<TerraDataBehaviour*> GetCapturedTerras() const; // in this battle
        int ComputeCollectedCp() const;
        int ComputeCollectedCapturedCp() const;

        // Shows the coat of arms, and asks for the prizes a little later.
        void TakeBattleResults(EGerb type);
        bool IsResultDue() const { return !reports_.empty() && !reports_.back()->IsAsked; } // that is, it will soon ask
        bool ArePrizesOfVictory() const; // those that the server is sending
        void SendAllResults();           // the land is left: what he has won he finds among the boxes
        void BattleFinish(TerraDataBehaviour* capturedTerra);
        void StopBattle(bool force); // ends the cooldown; with force, the battle too

        void AddBattleCoin(EBattleSkill skill); // one was picked up
        static void InstantiateLuckCoins();
        static BattleCoinController* InstantiateCoins(EBattleSkill coin, Vector3 position);
        static void InstantiateCoins(EBattleSkill coin, const EnemyProfile& owner, int count); // one after the other

        void TrySpawnMobsNearTerra(); // a small raid on the base

        void OnWake() override;
        void OnFrame() override;

    private:
        // One is kept from its coat of arms until the server has answered.
        struct Report
        {
            Ref<BattleResult> Result; // its battle's, until it is asked for
            EGerb Type;
            bool IsWon = false; // the hero has neither fallen nor fled
            bool IsAsked = false;
        };

        void BattleStart();
        void BattlePreFinish();
        void AskForPrizes(const Ref<Report>& report);
        void AskAgain();
        bool IsVictory(EGerb type) const;
        void CheckNewTerra();
        void CheckLuck();

        std::vector<Link<SpawPointController>> spawnPoints_;
        std::vector<Ref<Report>> reports_; // they are asked for and answered in this order
        MapPos prevPlayerPos_{99999, 99999};
        bool hasFallen_ = false; // in the present battle
        float lastCp_ = 0;
        float deltaCp_ = 5;
        FrameSkiper second_;
    };
}
