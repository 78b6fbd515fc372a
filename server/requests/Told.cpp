#include "server/requests/Told.h"

#include "common/player/heroes/Character.h"
#include "common/protocol/people/News.h"
#include "common/protocol/results/InfoMessage.h"

namespace Trelvane::Server
{
    using namespace Common;

    void TellOther(Request& request, const std::string& player, std::string_view words)
    {
        const auto& me = request.Me().Id();
        const auto* hero = request.Me().CurrentHero();
        if (hero && (player == me || request.In().Notices.Take(me + " " + player)))
            request.Tell(player, EventCode::Info, InfoMessage{hero->HeroType, News::Text(hero->Name, words)});
    }
}
