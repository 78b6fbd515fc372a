// The rounds of the social maps, by the clock.

#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/protocol/people/News.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/actions/SocialRound.h"
#include "common/social/actions/SocialTrade.h"
#include "common/social/map/SocialMapSample.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/Util.h"
#include "server/RequestTable.h"
#include "server/SoundProfile.h"
#include "server/requests/Told.h"
#include "server/social/SocialPlace.h"
#include "server/social/SocialTests.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // A map whose round fails is off the list already: it tries again with the next one.
        std::string TakeDue(World& world)
        {
            // An empty id means that no map is due, and then nothing may be marked as played.
            auto id = world.SocialMaps.Due();
            if (!id.empty())
                world.SocialMaps.SetPlayed(id);
            return id;
        }

        std::string TakeUnseen(World& world)
        {
            return world.SocialMaps.TakeUnseen();
        }

        Outcome ShowLatest(Request& request, const std::string& id)
        {
            // The map may be gone since its id was taken; then there is nobody to show it to, and
            // the chore is done all the same.
            if (const auto stored = request.In().SocialMaps.Get(id))
                ShowSocialMap(request, *stored->Peek());
            return Done;
        }

        // An earlier server's maps may hold parts that changed hands in the middle of a load.
        void FreeStuckParts(Request& request, const SocialMapPlayers& group)
        {
            // Gathered with |=, which calls BeginAtWholeLoad for each builder's part even after
            // the first stuck one was found. A short-circuiting || would leave the later ones as
            // they are.
            bool isStuck = false;
            for (const auto& player : group.Players)
                if (const auto part = group.Titan && !SocialMapSample::IsNeighbour(player->Id)
                                          ? group.Titan->GetPart(player->Id)
                                          : nullptr)
                    isStuck |= BeginAtWholeLoad(*part);
            // The group is told only when a part has changed, not in each round.
            if (!isStuck)
                return;
            ShowTitan(request, group);
            TellMembers(request, group);
        }

        std::vector<Ref<SocialMapPlayer>> Neighbours(const SocialMapInfo& map)
        {
            // A list of its own, so the players struck from it stay on the map.
            auto players = map.GetAllPlayers();
            std::erase_if(players, [](const auto& player) { return !SocialMapSample::IsNeighbour(player->Id); });
            return players;
        }

        // Those who have come took the place of one each.
        void FillGroups(SocialMapInfo& map)
        {
            // Fills each group up to its fixed size: one that lacks two gets two made-up
            // neighbours. A full group is left alone, so it does no harm to run this in each
            // round.
            for (const auto& group : map.Players)
                while (std::ssize(group->Players) < SocialMapSample::PlayersOfGroup)
                    SocialMapSample::AddNeighbour(map, *group);
        }

        // Says whether a neighbour would take this offer: pieces for pieces, at most four of them,
        // and never at a loss for him. Three pieces worth 25 for goods worth 30 are taken; five
        // pieces, or a price of 35, are not.
        bool IsWanted(const SocialExchange& offer)
        {
            constexpr int mostPieces = 4;

            return offer.Exchange.empty() && offer.From->Type == EVictoryPrizeType::Collection &&
                   offer.To->Type == EVictoryPrizeType::Collection && offer.To->Count <= mostPieces &&
                   SocialTrade::GoldPrice(*offer.To) <= SocialTrade::GoldPrice(*offer.From);
        }

        // A neighbour takes one of the player's offers. He needs no profile for it, only what he gives.
        void SellToNeighbour(Request& request, Profile& player)
        {
            const auto& offers = player.Player.Read().ListExchanges;
            // Only the first fitting offer is taken, so a player sells at most one in a round.
            const auto found = std::ranges::find_if(offers, [](const auto& offer) { return IsWanted(*offer); });
            if (found == offers.end())
                return;
            // Held by a reference of its own, so that it outlives its place in the player's list
            // while the trade runs.
            const auto offer = *found;
            auto owner = ActOnSocialMap(request, player);
            const auto neighbours = owner ? Neighbours(owner->Map) : std::vector<Ref<SocialMapPlayer>>();
            if (neighbours.empty())
                return;
            const auto& neighbour = *MathExtensions::RandomS(neighbours);
            // A purse for this one trade with exactly the pieces that the offer asks for. What the
            // neighbour gets for them vanishes with it.
            PlayerParams purse{MakeRef<Player>(), MakeRef<TerraPlayer>()};
            purse.Player->Collections.AddCollection(offer->To->GetCollection(), offer->To->Count, true);
            SocialActor buyer{owner->Map, owner->Group, *owner->Map.GetSocmapPlayer(neighbour.Id), std::move(purse)};
            // A refused trade ends silently: the player did not ask for it, so there is no one to
            // answer.
            if (SocialTrade::Take(buyer, *owner, *offer, false))
                return;
            request.Tell(player.Id(), EventCode::Collections, player.Player.Read().Collections);
            TellNews(request, player.Id(), {neighbour.Player->Hero, News::Text(neighbour.Name, "ваш обмен состоялся")});
        }
    }

    void HandOut(Request& request, const std::vector<SocialRound::Gain>& gains)
    {
        // Used by Work for what a deed returns and by the round for what it brings. A gain whose
        // player has no profile to be found is dropped.
        for (const auto& gain : gains)
            if (const auto winner = FindSound(request, gain.PlayerId);
                winner && gain.Item.Type == EVictoryPrizeType::Collection)
            {
                winner->Player->Collections.AddCollection(gain.Item.GetCollection(), gain.Item.Count, true);
                request.Tell(winner->Id(), EventCode::Collections, winner->Player.Read().Collections);
            }
            else if (winner)
            {
                // Whatever is no collection is booked as a bonus, so the gains passed in may only
                // be of these two kinds.
                winner->Player->Bonuses.Add(gain.Item.GetBonus(), gain.Item.Count);
                request.Tell(winner->Id(), EventCode::Bonuses, winner->Player.Read().Bonuses);
            }
    }

    // Plays one round of one map. First the group is put in order and the entries follow the
    // profiles, then the round is played and its gains handed out, and last the players are told.
    // The order matters, because each step works on what the earlier ones left on the map.
    Outcome PlaySocialRound(Request& request, const std::string& id)
    {
        const auto stored = request.In().SocialMaps.Get(id);
        if (!stored)
            return Done;
        // Those who are gone leave first, so that FillGroups can give their places to neighbours
        // in the same round.
        LetGoneLeave(request, id);
        auto& map = stored->Edit();
        FillGroups(map);
        MoveGifts(map);
        for (const auto& group : map.Players)
            FreeStuckParts(request, *group);
        // The round is played on the map's entries, so they take over the profiles' news before
        // it. Neighbours have no profile, and a player whose profile is not found keeps his entry
        // as it was.
        for (const auto& player : map.GetAllPlayers())
            if (const auto profile =
                    SocialMapSample::IsNeighbour(player->Id) ? nullptr : FindSound(request, player->Id))
                RefreshEntry(request, *profile, *player);
        for (const auto& group : map.Players)
            FollowLeader(*group); // his name may be new
        // Taken in before Play, so that the round works with the progress made up to now.
        TakeTestProgress(request, map);
        const int number = SocialRound::NumberOf(Times::Now);
        // Asked with the same number as Play gets and before it changes the map; the answer is
        // used only after the gains are handed out.
        const bool isMarket = SocialRound::BringsOffers(map, number);
        HandOut(request, SocialRound::Play(map, number));
        for (const auto& player : map.GetAllPlayers())
            if (const auto profile =
                    SocialMapSample::IsNeighbour(player->Id) ? nullptr : FindSound(request, player->Id))
            {
                // Sold only now, so an offer is judged after the round and its gains, and the
                // entry sent below is newer than the trade.
                if (isMarket)
                    SellToNeighbour(request, *profile);
                SendSocialTests(request, *profile);
                if (!request.In().SocialMaps.IsWatching(player->Id, id)) // his persons may have come home
                    request.Tell(player->Id, EventCode::SocialMapPlayer, *player);
            }
        // It comes last, so the watchers see the round, the gains and the sales together in one
        // map.
        ShowSocialMap(request, map);
        return Done;
    }

    void AddSocialRounds(RequestTable& table)
    {
        // Each chore is a pair: the first function picks the id of a map, the second does the work
        // for it. The two are separate, so a map can be shown between its rounds without playing
        // one.
        table.SharedChore("the round of a social map", &TakeDue, &PlaySocialRound);
        table.SharedChore("showing a social map", &TakeUnseen, &ShowLatest);
    }
}
