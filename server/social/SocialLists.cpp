// The lists of the titan's window.

#include <algorithm>

#include "common/protocol/people/ERatingOrder.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/protocol/results/ListContainer.h"
#include "common/protocol/results/UserListResult.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/map/SocialMapInfo.h"
#include "server/social/SocialPlace.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int MostStars = 6;

        // Begins with a copy of the player's stored row, or an empty one if he has none, and then
        // overwrites what the map knows better. Rating carries stars here and not a place: a
        // Zvanie of 8 is sent as 6.
        Ref<ChatUserResult> RowOf(Request& request, const SocialMapPlayer& player)
        {
            auto row = player.Player ? MakeRef<ChatUserResult>(*player.Player) : MakeRef<ChatUserResult>();
            row->Id = player.Id;
            row->Result = player.Cp;
            row->Rating = std::min(MostStars, ToNumber(player.Zvanie)); // shown as stars
            row->Online = request.In().Online.contains(player.Id);
            return row;
        }

        // Works on copies of the brigades, so sorting and numbering leave the map as it was. Equal
        // strengths keep the map's order but still get places one after the other.
        void ListBrigades(Request& request, const SocialMapInfo& map)
        {
            ListContainer<SocialMapBrigada> list;
            for (const auto& group : map.Players)
                list.List.push_back(group->Brigada);
            std::ranges::stable_sort(list.List, std::ranges::greater(), &SocialMapBrigada::CP);
            for (int place = 1; auto& brigade : list.List)
                brigade.Rating = place++;
            request.Send(EventCode::SocialBrigads, list);
        }

        // A brigade without a titan has no builders, so the list made from it is empty.
        bool BuildsTitan(const SocialMapPlayers& group, const std::string& player)
        {
            return group.Titan &&
                   std::ranges::any_of(group.Titan->Parts, [&](const auto& part) { return part->PlayerId == player; });
        }
    }

    Outcome ListNeighbours(Request& request, ERatingOrder order)
    {
        const auto place = FindSocialPlace(request, request.Me());
        if (!place)
            return Failed("the player is on no social map");
        // This order is answered with brigades of the whole map under an event of its own; the
        // others list players of the asker's group.
        if (order == ERatingOrder::TitanBrigady)
        {
            ListBrigades(request, *place->Stored->Peek());
            return Done;
        }
        UserListResult result;
        result.Group = order;
        result.MainPlayer = RowOf(request, *place->Me);
        // TitanSosedy shows the whole group. The other orders leave only those who hold a part of
        // its titan.
        for (const auto& player : place->Group->Players)
            if (order == ERatingOrder::TitanSosedy || BuildsTitan(*place->Group, player->Id))
                result.Players.push_back(RowOf(request, *player));
        // The place in this list shows a badge: those who lead stand first, the others by their strength.
        const auto leaders = LeadersOf(*place->Group);
        // The distance to the end ranks the leaders: of three, the first has 3, the second 2, the
        // third 1. Someone who is not found has 0 and comes after them, whatever his strength.
        // Result decides only between equal distances, which in effect means among the others.
        std::ranges::stable_sort(result.Players, std::ranges::greater(),
                                 [&](const auto& row)
                                 {
                                     const auto leader = std::ranges::find(leaders, row->Id, &SocialMapPlayer::Id);
                                     return std::pair(leaders.end() - leader, row->Result);
                                 });
        request.Send(EventCode::UserList, result);
        return Done;
    }
}
