#pragma once

#include "common/player/heroes/Character.h"
#include "common/player/progress/LeagueData.h"

namespace Trelvane::Server
{
    // The rules know one league, that of "the player at this screen". While this lives it is that of one hero, and the
    // first league without a hero; afterwards it is what it was.
    class LeagueScope
    {
    public:
        explicit LeagueScope(const Common::Character* hero) { Common::LeagueData::SetLeague(hero ? hero->League : 0); }
        LeagueScope(const LeagueScope&) = delete;
        ~LeagueScope() { Common::LeagueData::CurrentLeague = before_; }

    private:
        const Common::League* before_ = Common::LeagueData::CurrentLeague;
    };
}
