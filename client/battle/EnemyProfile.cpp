/*
 * Holds the RECORDS entry of EnemyProfile, its two ways to initialise, from a mob type or from a
 * character, and AddForce, each body being NOT_BUILT.
 */
#include "client/battle/EnemyProfile.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(EnemyProfile)

    void EnemyProfile::InitEnemy(const Common::MobType&, int, Common::EFraction)
    {
        NOT_BUILT;
    }

    void EnemyProfile::InitPlayer(const Ref<Common::Character>&, Common::EFraction)
    {
        NOT_BUILT;
    }

    void EnemyProfile::AddForce(int, int)
    {
        NOT_BUILT;
    }
}
