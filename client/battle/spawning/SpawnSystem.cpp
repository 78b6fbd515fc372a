#include "client/battle/spawning/SpawnSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/battle/spawning/SpawPointController.h"

namespace Trelvane::Client
{
    RECORDS(SpawnSystem)

    int SpawnSystem::TerrasInFightCount()
    {
        NOT_BUILT_VALUE;
    }

    SpawPointController* SpawnSystem::CreateSpawnPointForTerra(TerraDataBehaviour&)
    {
        NOT_BUILT_VALUE;
    }

    void SpawnSystem::TerrasInFightAdd(TerraDataBehaviour&)
    {
        NOT_BUILT;
    }

    std::vector<TerraDataBehaviour*> SpawnSystem::GetCapturedTerras() const
    {
        NOT_BUILT_VALUE;
    }

    int SpawnSystem::ComputeCollectedCp() const
    {
        NOT_BUILT_VALUE;
    }

    int SpawnSystem::ComputeCollectedCapturedCp() const
    {
        NOT_BUILT_VALUE;
    }

    void SpawnSystem::TakeBattleResults(EGerb)
    {
        NOT_BUILT;
    }

    void SpawnSystem::BattleFinish(TerraDataBehaviour*)
    {
        NOT_BUILT;
    }

    void SpawnSystem::StopBattle(bool)
    {
        NOT_BUILT;
    }

    void SpawnSystem::AddBattleCoin(EBattleSkill)
    {
        NOT_BUILT;
    }

    void SpawnSystem::InstantiateLuckCoins()
    {
        NOT_BUILT;
    }

    BattleCoinController* SpawnSystem::InstantiateCoins(EBattleSkill, Vector3)
    {
        NOT_BUILT_VALUE;
    }

    void SpawnSystem::InstantiateCoins(EBattleSkill, const EnemyProfile&, int)
    {
        NOT_BUILT;
    }

    void SpawnSystem::TrySpawnMobsNearTerra()
    {
        NOT_BUILT;
    }

    void SpawnSystem::OnWake()
    {
        NOT_BUILT;
    }

    void SpawnSystem::OnFrame()
    {
        NOT_BUILT;
    }
}
