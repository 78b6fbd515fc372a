/*
 * Brings messages to players at once or keeps them for later. TellOther puts the asker's hero in
 * front of the words and passes them to TellNews, which sends them to a player who is online and
 * otherwise stores them in his ledger. Sold lots are stored beside them by KeepSold. TellMissed
 * later empties both stores and sends what they held.
 */
#include "server/requests/Told.h"

#include "common/player/heroes/Character.h"
#include "common/player/shop/Lot.h"
#include "common/protocol/people/News.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/protocol/results/ListContainers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr size_t MostKept = 20; // the last ones

        // The oldest entry gives way: the 21st pushes out the first.
        template <class T>
        void Keep(std::vector<T>& list, T news)
        {
            list.push_back(std::move(news));
            if (list.size() > MostKept)
                list.erase(list.begin());
        }
    }

    void TellNews(Request& request, const std::string& player, const InfoMessage& news)
    {
        if (request.In().Online.contains(player))
            request.Tell(player, EventCode::Info, news);
        else if (const auto profile = request.Other(player))
            Keep(profile->Ledger->News, news);
    }

    void TellOther(Request& request, const std::string& player, std::string_view words)
    {
        const auto& me = request.Me().Id();
        const auto* hero = request.Me().CurrentHero();
        // Notices can hold back repeated words; its key is the ordered pair of ids, so A to B and
        // B to A count apart. Words to oneself skip it.
        if (hero && (player == me || request.In().Notices.Take(me + " " + player)))
            TellNews(request, player, {hero->HeroType, News::Text(hero->Name, words)});
    }

    void KeepSold(Profile& seller, const Lot& lot)
    {
        // A copy, so that marking it as removed leaves the caller's lot alone.
        const auto told = MakeRef<Lot>(lot);
        told->Action = EItemCommand::Remove;
        Keep(seller.Ledger->Sold, told);
    }

    void TellMissed(Request& request)
    {
        if (const auto& kept = request.Me().Ledger.Read(); kept.News.empty() && kept.Sold.empty())
            return;
        auto& ledger = *request.Me().Ledger;
        // The exchange empties the store before sending, so nothing is told twice.
        for (const auto& news : std::exchange(ledger.News, {}))
            request.Send(EventCode::Info, news);
        if (auto sold = std::exchange(ledger.Sold, {}); !sold.empty())
            request.Send(EventCode::UpdateAuction, LotsListContainer{std::move(sold)});
    }
}
