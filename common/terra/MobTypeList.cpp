#include "common/terra/MobTypeList.h"

#include "base/NotBuilt.h"
#include "common/terra/PlayerAlly.h"

namespace Trelvane::Common
{
    int MobType::GetBuyPrice(int league, int form, int lvl) const
    {
        NOT_BUILT_VALUE;
    }

    const MobType& EnemyGroup::GetBoss(int lvl) const
    {
        NOT_BUILT;
        static MobType none{};
        return none;
    }

    const MobType& EnemyGroup::GetEnemy(const MobType& enemy) const
    {
        NOT_BUILT;
        static MobType none{};
        return none;
    }

    const MobTypeList& MobTypeList::Get()
    {
        NOT_BUILT;
        static MobTypeList none{};
        return none;
    }

    const MobType& MobTypeList::GetMobType(EMob id)
    {
        NOT_BUILT;
        static MobType none{};
        return none;
    }

    PlayerAlly MobTypeList::GetQuestPersonPrams(EMob id, const Player& player)
    {
        NOT_BUILT_VALUE;
    }

    PlayerAlly MobTypeList::GetQuestPersonPrams(EMob id, int lvl)
    {
        NOT_BUILT_VALUE;
    }

    MobTypeList::MobTypeList()
    {
        NOT_BUILT;
    }
}
