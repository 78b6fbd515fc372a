#include "client/battle/brains/EnemyProfile.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(EnemyProfile)

    void EnemyProfile::Init(EMob, const Ref<CombatProfile>&, EFraction)
    {
        NOT_BUILT;
    }

    void EnemyProfile::InitEnemy(const MobType&, int, EFraction)
    {
        NOT_BUILT;
    }

    void EnemyProfile::InitBoss(const MobType&, const TerraBoss&)
    {
        NOT_BUILT;
    }

    void EnemyProfile::InitDemon(const MobType&)
    {
        NOT_BUILT;
    }

    void EnemyProfile::InitAlly(const Ref<PlayerAlly>&)
    {
        NOT_BUILT;
    }

    void EnemyProfile::InitSimul(const MobType&, Transform&)
    {
        NOT_BUILT;
    }

    void EnemyProfile::InitPlayer(const Ref<Character>&, EFraction)
    {
        NOT_BUILT;
    }

    void EnemyProfile::AddForce(int, int)
    {
        NOT_BUILT;
    }

    float EnemyProfile::GetFullLife() const
    {
        NOT_BUILT_VALUE;
    }

    float EnemyProfile::GetCurrentLife() const
    {
        NOT_BUILT_VALUE;
    }

    float EnemyProfile::GetDistanceToOwner()
    {
        NOT_BUILT_VALUE;
    }

    bool EnemyProfile::IsOutFromSpawnTerra() const
    {
        NOT_BUILT_VALUE;
    }

    void EnemyProfile::SetMoveType(EMoveType, Transform*)
    {
        NOT_BUILT;
    }

    void EnemyProfile::SetMoveTypeNotMove()
    {
        NOT_BUILT;
    }

    void EnemyProfile::SetMoveTypeMoveToOwner(Transform*)
    {
        NOT_BUILT;
    }

    void EnemyProfile::SetMoveTypeDefendBase(Transform&)
    {
        NOT_BUILT;
    }

    void EnemyProfile::SetMoveTypeWarpToBase()
    {
        NOT_BUILT;
    }

    void EnemyProfile::SetMoveTypeWarpToBase(Vector3, std::optional<MapPos>)
    {
        NOT_BUILT;
    }

    void EnemyProfile::SetMoveTypeToPoint(Vector3)
    {
        NOT_BUILT;
    }

    void EnemyProfile::SetMoveTypeToPointNoFight(Vector3)
    {
        NOT_BUILT;
    }

    void EnemyProfile::SetMoveTypeToPointNoFightNoRandom(Vector3)
    {
        NOT_BUILT;
    }

    void EnemyProfile::SetMovementTargetLight(Vector3)
    {
        NOT_BUILT;
    }

    void EnemyProfile::SetMovementTargetNavmesh(Vector3)
    {
        NOT_BUILT;
    }

    void EnemyProfile::SetMovementTargetForce(Vector3)
    {
        NOT_BUILT;
    }

    void EnemyProfile::StopMove()
    {
        NOT_BUILT;
    }

    void EnemyProfile::MoveToBasePoint()
    {
        NOT_BUILT;
    }

    void EnemyProfile::MoveToBasePointIfOutOfTerra()
    {
        NOT_BUILT;
    }

    void EnemyProfile::ForceSetToBasePoint()
    {
        NOT_BUILT;
    }

    void EnemyProfile::ForceSetToBasePoint(bool)
    {
        NOT_BUILT;
    }

    void EnemyProfile::TryAttackNow()
    {
        NOT_BUILT;
    }

    void EnemyProfile::EnterAnimation(EMob, bool, float)
    {
        NOT_BUILT;
    }

    void EnemyProfile::Activate()
    {
        NOT_BUILT;
    }

    void EnemyProfile::Deactivate(bool)
    {
        NOT_BUILT;
    }

    void EnemyProfile::DeactivateEnemy(bool, float)
    {
        NOT_BUILT;
    }

    void EnemyProfile::DeactivateEnemyAfter(bool, float, float)
    {
        NOT_BUILT;
    }

    void EnemyProfile::RunGalop(Vector3)
    {
        NOT_BUILT;
    }

    Routine EnemyProfile::DeactivateEnemyAfter(float, bool)
    {
        NOT_BUILT;
        co_return;
    }

    Routine EnemyProfile::TryRun(Vector3, float)
    {
        NOT_BUILT;
        co_return;
    }

    Routine EnemyProfile::TryRun(Vector3)
    {
        NOT_BUILT;
        co_return;
    }

    Routine EnemyProfile::TryRunBugSpider(Vector3, std::function<void()>)
    {
        NOT_BUILT;
        co_return;
    }

    Routine EnemyProfile::TryRunBossLowHP(Vector3, std::function<bool()>, std::function<void()>, float)
    {
        NOT_BUILT;
        co_return;
    }

    Routine EnemyProfile::TryRunBossVozvratka()
    {
        NOT_BUILT;
        co_return;
    }

    void EnemyProfile::OnWake()
    {
        NOT_BUILT;
    }

    void EnemyProfile::OnStart()
    {
        NOT_BUILT;
    }

    void EnemyProfile::OnFrame()
    {
        NOT_BUILT;
    }
}
