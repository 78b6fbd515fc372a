#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The lists of players, and what orders them.
    ENUM(ERatingOrder, int, None, Rating, Favorite, Friends, Clans, CP, Main, Save, Explore, Time, TimeAlly, TimeEnemy,
         TimeCp, Zvanie, Social, Day, Referrals, Sosedy, TitanSosedy, TitanBrigady, TitanBuild)
}
