/*
 * Gives access to the one ReverseAttackSystem, which lives from the first call to I, and defines
 * OnLoad and Stop through NOT_BUILT.
 */
#include "client/battle/ReverseAttackSystem.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    ReverseAttackSystem& ReverseAttackSystem::I()
    {
        static ReverseAttackSystem instance;
        return instance;
    }

    void ReverseAttackSystem::OnLoad(const Common::PlayerReverseAttacks&)
    {
        NOT_BUILT;
    }

    void ReverseAttackSystem::Stop(bool)
    {
        NOT_BUILT;
    }
}
