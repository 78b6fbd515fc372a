#include "client/battle/spawning/SpawPointController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SpawPointController)

    void SpawPointController::Init(TerraDataBehaviour&, int, float, float, ReverseAttackActive*)
    {
        NOT_BUILT;
    }

    void SpawPointController::Update1sec()
    {
        NOT_BUILT;
    }

    int SpawPointController::GetForceByTerra() const
    {
        NOT_BUILT_VALUE;
    }

    const std::vector<Link<EnemyProfile>>& SpawPointController::LivingMobs()
    {
        NOT_BUILT_VALUE;
    }

    EnemyProfile* SpawPointController::InstantiateMob(Vector3, const MobType&, int)
    {
        NOT_BUILT_VALUE;
    }

    EnemyProfile* SpawPointController::InstantiateMob(Vector3, EMob, int)
    {
        NOT_BUILT_VALUE;
    }

    EnemyProfile* SpawPointController::InstantiateMob(Vector3)
    {
        NOT_BUILT_VALUE;
    }

    void SpawPointController::SpawnWaveBySphere(Vector3, float, const MobType&)
    {
        NOT_BUILT;
    }

    void SpawPointController::SpawnBoss(const MobType&, Vector3)
    {
        NOT_BUILT;
    }

    void SpawPointController::InitNextSpheresReverse(float)
    {
        NOT_BUILT;
    }

    void SpawPointController::CreateSpawnBossSphereReverse()
    {
        NOT_BUILT;
    }

    void SpawPointController::Clear(bool)
    {
        NOT_BUILT;
    }

    void SpawPointController::DamageAllMobs(int)
    {
        NOT_BUILT;
    }

    void SpawPointController::BossRestore()
    {
        NOT_BUILT;
    }

    bool SpawPointController::TryInstantiateDemon(Vector3)
    {
        NOT_BUILT_VALUE;
    }

    EnemyProfile* SpawPointController::InstantiateDemon(Vector3, const MobType&)
    {
        NOT_BUILT_VALUE;
    }

    void SpawPointController::ActivateMahpella(bool)
    {
        NOT_BUILT;
    }

    void SpawPointController::AddBossBuildings()
    {
        NOT_BUILT;
    }

    BuildingFrontController* SpawPointController::AddBossFlag(const TerraBoss&)
    {
        NOT_BUILT_VALUE;
    }
}
