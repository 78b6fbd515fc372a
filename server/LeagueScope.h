#pragma once

#include "common/player/heroes/Character.h"
#include "common/player/progress/LeagueData.h"

namespace Trelvane::Server
{
    // The rules know one league, that of "the player at this screen". While this lives it is that of one hero or land,
    // and the first league without a hero; afterwards it is what it was.
    class LeagueScope
    {
    public:
        explicit LeagueScope(int league) { Common::LeagueData::SetLeague(league); }
        explicit LeagueScope(const Common::Character* hero) : LeagueScope(hero ? hero->League : 0) {}
        LeagueScope(const LeagueScope&) = delete;
        ~LeagueScope() { Common::LeagueData::CurrentLeague = before_; }

    private:
        const Common::League* before_ = Common::LeagueData::CurrentLeague;
    };
}
