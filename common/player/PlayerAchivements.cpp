/*
 * Method definitions for PlayerAchivement, a single record, and PlayerAchivements, the set of
 * them; the bodies hold NOT_BUILT_VALUE where a result is returned and NOT_BUILT where there is
 * none, and name no field.
 */
#include "common/player/PlayerAchivements.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int PlayerAchivement::GetLevel() const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerAchivement::OpenBonus() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerAchivement::GetLevelStr() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerAchivement::GetNameAndLevel() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerAchivement::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    PlayerAchivement* PlayerAchivements::GetAchivement(EAchivement achivement)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerAchivements::CountAchivement(EAchivement achivement) const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerAchivements::ChangeAchivement(const PlayerAchivement& achivement)
    {
        NOT_BUILT;
    }

    bool PlayerAchivements::AddFirstBonus(EAchivement achivement)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerAchivements::GetCount(EStartMapBonus firstBonus) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerAchivements::GetCountActivStartBonus() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerAchivements::GetCountStarCurrency()
    {
        NOT_BUILT_VALUE;
    }

    void PlayerAchivements::AchivementsClear()
    {
        NOT_BUILT;
    }

    void PlayerAchivements::InitAchivement1()
    {
        NOT_BUILT;
    }

    void PlayerAchivements::InitAchivementDebug()
    {
        NOT_BUILT;
    }

    void PlayerAchivements::AddStartBonusDebug(EStartMapBonus bonus)
    {
        NOT_BUILT;
    }

    void PlayerAchivements::AddRandom(int most)
    {
        NOT_BUILT;
    }
}
