#include "server/social/SocialPlace.h"

#include <algorithm>

#include "common/player/Player.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialMapSample.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/actions/SocialRound.h"
#include "common/social/actions/SocialWork.h"
#include "common/terra/Location.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int Subliders = 2;

        // The location to whose social map a map belongs; none for chapters and places of one's own.
        ELocation HubOf(const Location& location)
        {
            if (location.Group == ELocationGroup::Chapter || !location.IsMap())
                return ELocation::None;
            return location.Parent == ELocation::None ? location.Id : location.Parent;
        }

        std::vector<Ref<SocialMapPlayer>> RealPlayers(const SocialMapPlayers& group)
        {
            auto players = group.Players;
            std::erase_if(players, [](const auto& player) { return SocialMapSample::IsNeighbour(player->Id); });
            return players;
        }

        // A group of his own location with a free place, or one in which only made-up neighbours live.
        int FindSite(const SocialMapInfo& map, ELocation location)
        {
            int empty = -1;
            for (int site = 0; const auto& group : map.Players)
            {
                const auto real = RealPlayers(*group).size();
                if (group->Location == location && real < SocialMapPlayers::PlayersLimit)
                    return site;
                if (real == 0 && empty < 0)
                    empty = site;
                ++site;
            }
            return empty;
        }

        void FreeParts(SocialMapPlayers& group, const std::string& player)
        {
            if (group.Titan)
                for (const auto& part : group.Titan->Parts)
                    if (part->PlayerId == player && !part->IsCompleted())
                        part->PlayerId.clear();
        }

        // The new player takes the place of a made-up one, if there is any.
        void SendAwayNeighbour(SocialMapPlayers& group)
        {
            const auto neighbour = std::ranges::find_if(group.Players, [](const auto& player)
                                                        { return SocialMapSample::IsNeighbour(player->Id); });
            if (neighbour == group.Players.end())
                return;
            FreeParts(group, (*neighbour)->Id);
            group.Players.erase(neighbour);
        }

        void Leave(Request& request, const std::string& mapId)
        {
            const auto stored = request.In().SocialMaps.Get(mapId);
            if (!stored)
                return;
            auto& map = stored->Edit();
            for (const auto& group : map.Players)
                if (std::erase_if(group->Players, [&](const auto& player) { return player->Id == request.Me().Id(); }))
                    FreeParts(*group, request.Me().Id());
            SocialRound::CountBrigades(map);
            ShowSocialMap(request, map);
        }

        void Join(Request& request, StoredSocialMap& stored, int site)
        {
            auto& map = stored.Edit();
            auto& group = *map.Players[static_cast<size_t>(site)];
            if (RealPlayers(group).empty())
                group.Location = request.ReadTerra().GetLocation().Id;
            SendAwayNeighbour(group);
            std::vector<int> busy;
            for (const auto& player : group.Players)
                busy.push_back(player->Place);
            group.Players.push_back(MakeRef<SocialMapPlayer>(request.ReadParams(), site, busy));

            auto& player = request.Player();
            player.SocialMap = map._id;
            player.Brigada = group.GetId();
            if (const auto real = RealPlayers(group); real.size() == 1)
            {
                group.Brigada.LiderName = real.front()->Name;
                group.Titan->LiderId = real.front()->Id;
            }
            SocialRound::CountBrigades(map);
            ShowSocialMap(request, map);
        }

        void FindPlace(Request& request, ELocation hub)
        {
            auto& maps = request.In().SocialMaps;
            const auto location = request.ReadTerra().GetLocation().Id;
            for (const auto& id : maps.Of(hub))
                if (const auto stored = maps.Get(id))
                    if (const int site = FindSite(*stored->Peek(), location); site >= 0)
                        return Join(request, *stored, site);
            const auto stored = maps.Add(SocialMapSample::Create(hub));
            Join(request, *stored, std::max(0, FindSite(*stored->Peek(), location)));
        }
    }

    std::optional<SocialPlace> FindSocialPlace(Request& request, Profile& player)
    {
        const auto stored = request.In().SocialMaps.Get(player.Player.Read().SocialMap);
        if (!stored)
            return std::nullopt;
        for (const auto& group : stored->Peek()->Players)
            for (const auto& member : group->Players)
                if (member->Id == player.Id())
                    return SocialPlace{stored, group, member};
        return std::nullopt;
    }

    std::optional<SocialActor> ActOnSocialMap(Request& request, Profile& player)
    {
        const auto place = FindSocialPlace(request, player);
        if (!place)
            return std::nullopt;
        return SocialActor{place->Stored->Edit(), *place->Group, *place->Me, player.Params()};
    }

    void EnterSocialMap(Request& request)
    {
        const auto hub = HubOf(request.ReadTerra().GetLocation());
        const auto place = FindSocialPlace(request, request.Me());
        if (!place || place->Stored->Peek()->Location != hub)
        {
            const auto old = request.ReadPlayer().SocialMap;
            if (place)
                Leave(request, old);
            if (!old.empty())
                request.Player().SocialMap = request.Player().Brigada = "";
            if (hub != ELocation::None)
                FindPlace(request, hub);
        }
        RefreshSocialism(request, request.Me());
    }

    // Who came first leads; the next two may use the spaceport's guns. Who builds no part of the titan has a ticket.
    void RefreshSocialism(Request& request, Profile& player)
    {
        const auto place = FindSocialPlace(request, player);
        if (!place || !player.Map->Exists())
            return;
        const auto& group = *place->Group;
        const auto real = RealPlayers(group);
        const auto rank = std::ranges::find(real, place->Me) - real.begin();
        const auto part = group.Titan ? group.Titan->GetPart(player.Id()) : nullptr;

        auto& holding = player.Map->EditHolding();
        if (!holding.Social)
            holding.Social = MakeRef<PlayerSocialism>();
        auto& social = *holding.Social;
        social.Role = rank == 0           ? EBrigadMember::Lider
                      : rank <= Subliders ? EBrigadMember::Sublider
                                          : EBrigadMember::Member;
        social.BrigadName = group.Brigada.GetNameOrLiderName();
        social.TitanPart = part ? MakeRef<TitanPart>(*part) : nullptr;
        social.TitanBilets = part ? 0 : 1;
    }

    void ShowSocialMap(Request& request, const SocialMapInfo& map)
    {
        request.TellAll(EventCode::SocialMap, map,
                        [&](const std::string& player) { return request.In().SocialMaps.IsWatching(player, map._id); });
    }

    void ShowTitan(Request& request, const SocialMapPlayers& group)
    {
        request.TellAll(EventCode::Titan, *group.Titan,
                        [&](const std::string& id)
                        { return std::ranges::any_of(group.Players, [&](const auto& player) { return player->Id == id; }); });
    }
}
