#include "client/battle/EnemyProfile.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(EnemyProfile)

    void EnemyProfile::InitEnemy(const Common::MobType& type, int index, Common::EFraction fraction)
    {
        NOT_BUILT;
    }

    void EnemyProfile::InitPlayer(const Ref<Common::Character>& character, Common::EFraction fraction)
    {
        NOT_BUILT;
    }

    void EnemyProfile::AddForce(int terraForce, int nabeg)
    {
        NOT_BUILT;
    }
}
