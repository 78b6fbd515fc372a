#include "client/battle/ReverseAttackSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ReverseAttackSystem)

    void ReverseAttackSystem::OnLoad(const Common::PlayerReverseAttacks& attacks)
    {
        NOT_BUILT;
    }

    void ReverseAttackSystem::Stop(bool block)
    {
        NOT_BUILT;
    }
}
