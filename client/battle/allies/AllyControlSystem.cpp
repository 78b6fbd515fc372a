#include "client/battle/allies/AllyControlSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(AllyControlSystem)

    void AllyControlSystem::SpawnAllAllies()
    {
        NOT_BUILT;
    }

    EnemyProfile* AllyControlSystem::SpawnAlly(const Ref<PlayerAlly>&)
    {
        NOT_BUILT_VALUE;
    }

    EnemyProfile* AllyControlSystem::SpawnAlly(const Ref<PlayerAlly>&, Transform*, Vector3, Quaternion, bool, EMoveType)
    {
        NOT_BUILT_VALUE;
    }

    void AllyControlSystem::AddAlly(EnemyProfile&, Transform*, bool, EMoveType)
    {
        NOT_BUILT;
    }

    void AllyControlSystem::StartBattle()
    {
        NOT_BUILT;
    }

    void AllyControlSystem::FinishBattle()
    {
        NOT_BUILT;
    }

    bool AllyControlSystem::IsAnyAllyInBattle() const
    {
        NOT_BUILT_VALUE;
    }

    Person* AllyControlSystem::GetSelectedAlly() const
    {
        NOT_BUILT_VALUE;
    }

    EnemyProfile* AllyControlSystem::GetMaxCpAlly() const
    {
        NOT_BUILT_VALUE;
    }

    void AllyControlSystem::OnWake()
    {
        NOT_BUILT;
    }

    void AllyControlSystem::OnFrame()
    {
        NOT_BUILT;
    }
}
