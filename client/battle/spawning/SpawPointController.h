#pragma once

#include <vector>

#include "client/battle/bosses/EBossState.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    struct MobType;
    struct TerraBoss;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;
    struct EnemyProfile;
    struct MahpellaController;
    struct Person;
    struct ReverseAttackActive;
    struct SpawnSphereController;
    struct TerraDataBehaviour;
    struct TerraTag;
    enum class ESpawnSphere : int;

    // Turns what is left of a terra's strength into waves of mobs, and their deaths into less strength. Every mob of
    // the map comes from one of these. A reverse attack has one of its own.
    struct SpawPointController : Component
    {
        static constexpr int SpawnSpheresCount = 3;
        static constexpr float MahpellaDelay = 2; // seconds for the terra to lay out its rewards
        static inline int TotalMobsCount = 0;     // numbers their names

        Event<EnemyProfile&> OnMobSpawn;
        Event<EnemyProfile&> OnMobDie;

        Link<TerraDataBehaviour> Terra;
        Link<ReverseAttackActive> ReverseAttack; // none for a terra's own
        std::vector<Link<EnemyProfile>> Mobs;    // of the waves; LivingMobs drops the dead
        std::vector<Link<EnemyProfile>> Demons;
        std::vector<Link<SpawnSphereController>> SpawnSpheres;
        int WaveCount = 0;
        int WaveCp = 0;
        int MiniBosses = 1;       // so many at the head of each wave have the raised force
        int EarnedCp = 0;         // by the player's side in this battle
        bool WasCaptured = false; // when the terra joined the battle

        EBossState BossState = EBossState::None;
        const MobType* BossType = nullptr;
        Link<EnemyProfile> Boss;
        Link<SpawnSphereController> BossSphere;
        float BossLife = 0, MaxBossLife = 0; // remembered while he is away
        Link<BuildingFrontController> BossFlag;

        Link<MahpellaController> Mahpella;
        bool HasMahpella = false;
        bool IsMahpellaKilled = false;

        FIELDS_AFTER(Component)

        // Once; a later call only replaces the attack. The spheres count down from wait, wait + delta and so on.
        void Init(TerraDataBehaviour& terra, int count, float wait, float delta, ReverseAttackActive* reverse);
        void Update1sec();
        int GetForceByTerra() const; // the raised force
        const std::vector<Link<EnemyProfile>>& LivingMobs();

        // A force below 0 is the terra's.
        EnemyProfile* InstantiateMob(Vector3 position, const MobType& type, int force);
        EnemyProfile* InstantiateMob(Vector3 position, EMob type, int force);
        EnemyProfile* InstantiateMob(Vector3 position); // any of the terra's enemies
        int GetWaveBudget();                            // in combat points
        void SpawnWaveBySphere(Vector3 centre, float radius, const MobType& enemy);
        void SpawnBoss(const MobType& type, Vector3 position);
        void ReplaceFallenChampion(); // when his land has become nobody's

        void InitNextSpheresReverse(float time);
        void CreateSpawnBossSphereReverse();

        // ---- kills, clearing, demons and the pyramid (SpawPointKills.cpp) ----

        void Clear(bool delMobs);
        void DamageAllMobs(int damage); // the radar's strike
        void BossRestore();
        bool TryInstantiateDemon(Vector3 position); // in a hollow near it
        EnemyProfile* InstantiateDemon(Vector3 position, const MobType& demon);
        void InstantiateMahpella(Vector3 position);
        void ActivateMahpella(bool isActive);

        // ---- a terra of a boss who holds land (SpawPointFortress.cpp) ----

        void AddBossBuildings();
        void FortifyForNewBoss(); // he has taken land on which the hero has been
        BuildingFrontController* AddBossFlag(const TerraBoss& boss);

    private:
        void ChooseSpecials();
        void SetBoss();
        void PreInitBoss(float chance, int level);
        void CreateSpawnSpheres(float wait, float delta);
        void CreateBossSphere(float wait);
        SpawnSphereController* CreateSphere(const MobType& enemy, TerraTag& tag, float wait, ESpawnSphere type);
        TerraTag* CreateTag(bool isForBoss);
        Vector3 GetRandom3DPointInRect() const;
        Vector3 NearestOpenPlace(Vector3 position) const; // from which one can walk to the hero
        bool IsLeaderLostAbroad() const;
        void InitNextSpheres();
        void HideSpheres();
        void CalcWaveCp();
        void RememberBossLife();

        void OnMobKilled(Person& killed, Person* killer);
        void OnBossKilled(EnemyProfile& boss);
        void OnLairBossKilled(EnemyProfile& boss);
        void OnCastleBossKilled(EnemyProfile& boss);
        void OnCommonMobKilled(EnemyProfile& mob, int cp);
        void AddEarnedCp(Person* killer, int cp);
        void PlaceMahpella();
        void ClearMahpella(bool fullKill);

        void FaceNewEnemies(); // the waves become those of who holds the land now
        Vector3 ChooseFlagPlace() const;
        void OnFlagKilled(const TerraBoss& boss);
        static Routine Retreat(Link<SpawPointController> point, Vector3 home);

        bool isInit_ = false;
    };
}
