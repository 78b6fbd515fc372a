#include "client/battle/reverse/ReverseAttackActive.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ReverseAttackActive)

    void ReverseAttackActive::Begin(const Ref<ReverseAttack>&)
    {
        NOT_BUILT;
    }

    void ReverseAttackActive::AttakFinish()
    {
        NOT_BUILT;
    }

    float ReverseAttackActive::GetEnemiesCountPercent() const
    {
        NOT_BUILT_VALUE;
    }

    void ReverseAttackActive::FinishMobs(const std::vector<Link<EnemyProfile>>&)
    {
        NOT_BUILT;
    }
}
