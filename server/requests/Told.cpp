#include "server/requests/Told.h"

#include "common/player/heroes/Character.h"
#include "common/protocol/people/News.h"
#include "common/protocol/results/InfoMessage.h"

namespace Trelvane::Server
{
    using namespace Common;

    void TellOther(Request& request, const std::string& player, std::string_view words)
    {
        if (const auto* hero = request.Me().CurrentHero())
            request.Tell(player, EventCode::Info, InfoMessage{hero->HeroType, News::Text(hero->Name, words)});
    }
}
