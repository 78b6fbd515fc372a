/*
 * Seats players in the groups of the shared social maps, frees their seats again and tells those
 * concerned. EnterSocialMap is the main path: it finds the hub of the player's location, leaves a
 * place that no longer fits, and joins the group of a friend, the former one or one with room. A
 * player's SocialMap and Brigada must agree with the member lists, since FindSocialPlace starts
 * from the first and then searches the lists. The order of members carries rank: newcomers go to
 * the end, and FollowLeader has to run after members change.
 */
#include "server/social/SocialPlace.h"

#include <algorithm>

#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/ChatMessages.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/people/News.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialPacks.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/actions/SocialRound.h"
#include "common/social/map/SocialMapSample.h"
#include "common/terra/Location.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/SoundProfile.h"
#include "server/requests/Told.h"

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
            // A location without a parent is its own hub, so it shares its maps with the locations
            // that name it as parent.
            return location.Parent == ELocation::None ? location.Id : location.Parent;
        }

        std::vector<Ref<SocialMapPlayer>> RealPlayers(const SocialMapPlayers& group)
        {
            // The copy keeps the order of the group, so its front is the real player who came
            // first. The members themselves are shared with the group, not copied.
            auto players = group.Players;
            std::erase_if(players, [](const auto& player) { return SocialMapSample::IsNeighbour(player->Id); });
            return players;
        }

        // A group of his own location with a free place, or one in which only made-up neighbours live.
        int FindSite(const SocialMapInfo& map, ELocation location)
        {
            // The first group without real players is only remembered, because a later group of
            // his own location still goes before it. If site 0 is empty and site 1 is of his
            // location with room, the answer is 1. With neither kind the answer stays -1.
            int empty = -1;
            for (int site = 0; const auto& group : map.Players)
            {
                // Made-up neighbours take up no room, since Join sends one away for the newcomer.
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
            // Only unfinished parts become free for others; a completed one keeps the id of its
            // builder.
            if (group.Titan)
                for (const auto& part : group.Titan->Parts)
                    if (part->PlayerId == player && !part->IsCompleted())
                        part->PlayerId.clear();
        }

        void SetNeighbours(Request& request, Profile& player, std::vector<std::string> ids)
        {
            // An unchanged list is neither written nor sent. The comparison minds the order of the
            // ids, which holds as long as Acquaint gathers them in the order of the map.
            if (player.Friends.Read().Sosedy == ids)
                return;
            player.Friends->Sosedy = std::move(ids);
            request.Tell(player.Id(), EventCode::Friends, *player.Friends);
        }

        // Who really lives on the map knows all others there. Who is away learns it when he comes.
        void Acquaint(Request& request, const SocialMapInfo& map)
        {
            std::vector<std::string> all;
            for (const auto& group : map.Players)
                for (const auto& player : RealPlayers(*group))
                    all.push_back(player->Id);
            // With A, B and C on the map, A gets B and C. A player who is offline is skipped here
            // and gets his list at the end of EnterSocialMap.
            for (const auto& id : all)
                if (const auto player = request.In().Online.contains(id) ? request.Other(id) : nullptr)
                {
                    auto others = all;
                    std::erase(others, id);
                    SetNeighbours(request, *player, std::move(others));
                }
        }

        // The group must belong to the map, and the map must be open for writing. The id must not
        // be a reference into the member who is removed, because it is still needed after the
        // erase.
        void TakeOff(const SocialMapInfo& map, SocialMapPlayers& group, const std::string& player)
        {
            std::erase_if(group.Players, [&](const auto& member) { return member->Id == player; });
            FreeParts(group, player);
            // This comes after the erase: MoveGifts looks for givers who are no longer among the
            // map's players.
            MoveGifts(map);
        }

        // The new player takes the place of a made-up one, if there is any.
        void SendAwayNeighbour(const SocialMapInfo& map, SocialMapPlayers& group)
        {
            const auto neighbour = std::ranges::find_if(group.Players, [](const auto& player)
                                                        { return SocialMapSample::IsNeighbour(player->Id); });
            // The id is copied because TakeOff destroys its hold on the member and then still
            // compares the id with the titan's parts.
            if (neighbour != group.Players.end())
                TakeOff(map, group, std::string((*neighbour)->Id));
        }

        // He takes along what he has not accepted yet.
        void Leave(Request& request, Profile& player, const SocialPlace& place)
        {
            // The gifts are handed over before TakeOff. They are not cleared from the entry, as
            // the entry itself leaves the group below.
            if (!place.Me->Gifts.empty())
            {
                PlayerParams goods(player.Player.Edit());
                // Without a map of his own the goods are added with the player's record alone.
                if (player.Map->Exists())
                {
                    player.Map->EditHolding();
                    goods.TerraPlayer = player.Map->Peek()->Players.front();
                }
                for (const auto& gift : place.Me->Gifts)
                    goods.AddItem(*gift->Name, ECurrencySource::Universal);
            }
            TakeOff(place.Stored->Edit(), *place.Group, player.Id());
            // From here on FindSocialPlace finds nothing for him. A caller who wants him to come
            // back to this brigade must copy the two ids before and set them again, as
            // LetGoneLeave does.
            player.Player->SocialMap = player.Player->Brigada = "";
            // The new leader has to be set before the members are told, since what they get holds
            // the brigade's name, which may be the leader's.
            FollowLeader(*place.Group);
            TellMembers(request, *place.Group);
        }

        // The site must be a valid index into the map's groups; the -1 of FindSite may not come
        // here.
        void Join(Request& request, StoredSocialMap& stored, int site)
        {
            auto& map = stored.Edit();
            auto& group = *map.Players[static_cast<size_t>(site)];
            // A group without real players moves to the newcomer's location. In a group with real
            // players the location stays, wherever the newcomer has landed.
            if (RealPlayers(group).empty())
                group.Location = request.ReadTerra().GetLocation().Id;
            // This runs before the busy places are gathered, so the place of the made-up neighbour
            // counts as free.
            SendAwayNeighbour(map, group);
            std::vector<int> busy;
            for (const auto& player : group.Players)
                busy.push_back(player->Place);
            // He is added at the end, so he ranks behind all who were there before him.
            group.Players.push_back(MakeRef<SocialMapPlayer>(request.ReadParams(), site, busy));

            auto& player = request.Player();
            // Both ids must be set before TellDeed: it finds his place by the map and addresses
            // the news by the brigade.
            player.SocialMap = map._id;
            player.Brigada = group.GetId();
            FollowLeader(group);
            SocialRound::CountBrigades(map);
            ShowSocialMap(request, map);
            TellDeed(request, EChatReplica::Enter);
        }

        struct Site
        {
            Ref<StoredSocialMap> Stored;
            int Index;
        };

        bool HasRoom(const SocialMapPlayers& group)
        {
            return RealPlayers(group).size() < SocialMapPlayers::PlayersLimit;
        }

        // The group of the friend who invites; none when the player is in it, or cannot join it from where he landed:
        // it keeps the place of its first landing, and its members may have gone on to the next one.
        std::optional<Site> FindInvited(Request& request, const std::string& inviter)
        {
            const auto& friends = request.Me().Friends.Read().Friends;
            // An invitation counts only from a confirmed friend; for others no profile is even
            // fetched, and the player is placed as if nobody had invited him.
            const auto other = FriendListExt::GetFriendState(friends, inviter) == EFriendState::Friend
                                   ? request.In().Profiles.Get(inviter)
                                   : nullptr;
            const auto place = other ? FindSocialPlace(request, *other) : std::nullopt;
            if (!place || place->Stored->Peek()->Location != HubOf(request.ReadTerra().GetLocation()) ||
                !HasRoom(*place->Group) || place->Group->GetSocmapPlayer(request.ReadPlayer()))
                return std::nullopt;
            const auto& groups = place->Stored->Peek()->Players;
            // The group is found by identity, not by its id. The index stays right when the player
            // leaves his old place, because that removes members and not groups.
            return Site{place->Stored, static_cast<int>(std::ranges::find(groups, place->Group) - groups.begin())};
        }

        // That of his brigade, when he has lost his place there while he was away.
        std::optional<Site> FindFormer(Request& request, ELocation hub)
        {
            // This reads the two ids that EnterSocialMap clears afterwards, so it has to be called
            // before that.
            const auto& me = request.ReadPlayer();
            const auto stored = request.In().SocialMaps.Get(me.SocialMap);
            if (!stored || stored->Peek()->Location != hub)
                return std::nullopt;
            const auto& groups = stored->Peek()->Players;
            const auto group =
                std::ranges::find_if(groups, [&](const auto& other) { return other->GetId() == me.Brigada; });
            if (group == groups.end() || !HasRoom(**group))
                return std::nullopt;
            return Site{stored, static_cast<int>(group - groups.begin())};
        }

        // Where there are no neighbours nobody has a brigade. Who comes back from there looks for his own.
        void KeepBrigade(Request& request, bool hasNeighbours)
        {
            const auto& me = request.ReadPlayer();
            // Example: a player of map 7 enters a chapter. The ledger gets 7, and EnterSocialMap
            // then clears his own field. Further places without neighbours find the field empty
            // and leave the ledger as it is.
            if (!hasNeighbours && !me.SocialMap.empty())
            {
                request.Me().Ledger->SocialMap = me.SocialMap;
                request.Me().Ledger->Brigada = me.Brigada;
            }
            else if (hasNeighbours && me.SocialMap.empty() && !request.Me().Ledger.Read().SocialMap.empty())
            {
                // Back at a hub, the field is 7 again and the ledger is emptied, so the copy
                // serves once. If he is no longer a member there, FindSocialPlace finds nothing
                // and EnterSocialMap tries FindFormer.
                request.Player().SocialMap = std::exchange(request.Me().Ledger->SocialMap, "");
                request.Player().Brigada = std::exchange(request.Me().Ledger->Brigada, "");
            }
        }

        // Where there are no neighbours, he could neither see his offers nor take them back.
        void EndOffers(Request& request)
        {
            if (request.ReadPlayer().ListExchanges.empty())
                return;
            auto goods = request.Me().Params();
            // The list is emptied as the loop begins, so each offer gives its goods back once.
            for (const auto& offer : std::exchange(request.Player().ListExchanges, {}))
                goods.AddItem(*offer->From, ECurrencySource::Universal);
        }

        void FindPlace(Request& request, ELocation hub)
        {
            auto& maps = request.In().SocialMaps;
            const auto location = request.ReadTerra().GetLocation().Id;
            // The maps come oldest first, so free places on older maps are filled before a new map
            // is made.
            for (const auto& id : maps.Of(hub))
                if (const auto stored = maps.Get(id))
                    if (const int site = FindSite(*stored->Peek(), location); site >= 0)
                        return Join(request, *stored, site);
            // On a new map where no group fits, the first one is taken, since Join needs a valid
            // index.
            const auto stored = maps.Add(SocialMapSample::Create(hub));
            Join(request, *stored, std::max(0, FindSite(*stored->Peek(), location)));
        }
    }

    std::vector<Ref<SocialMapPlayer>> LeadersOf(const SocialMapPlayers& group)
    {
        auto leaders = RealPlayers(group);
        // At most three come back: the leader and two behind him. Without the min, a group of two
        // would be filled up with a null entry.
        leaders.resize(std::min(leaders.size(), size_t{1 + Subliders}));
        return leaders;
    }

    void FollowLeader(SocialMapPlayers& group)
    {
        const auto real = RealPlayers(group);
        // A made-up neighbour leads only when no real player is left. In an empty group the name
        // and the titan's leader id become empty.
        const auto& members = real.empty() ? group.Players : real;
        group.Brigada.LiderName = members.empty() ? "" : members.front()->Name;
        if (group.Titan)
            group.Titan->LiderId = members.empty() ? "" : members.front()->Id;
    }

    void MoveGifts(const SocialMapInfo& map)
    {
        // The map is const, but its gifts are reached through shared references and do change, so
        // the caller must have opened the map with Edit.
        const auto everybody = map.GetAllPlayers();
        for (const auto& holder : everybody)
        {
            // The new giver must be someone other than the holder, or the gift would seem to come
            // from himself. With A and B on the map, a gift held by A whose giver is gone now lies
            // with B. A holder who is alone keeps the old giver's id.
            const auto other = std::ranges::find_if(everybody, [&](const auto& player) { return player != holder; });
            for (const auto& gift : holder->Gifts)
                if (!map.GetSocmapPlayer(gift->UserFrom) && other != everybody.end())
                    gift->UserFrom = (*other)->Id;
        }
    }

    bool BeginAtWholeLoad(TitanPart& part)
    {
        // With a load of 10 and a progress of 37, 7 is taken off, 30 stays and the answer is true;
        // 40 stays 40 and gives false. A load of 0 takes nothing off and avoids a division by
        // zero.
        const int load = part.GetMaxSend(), over = load > 0 ? part.Progress % load : 0;
        part.Progress -= over;
        return over > 0;
    }

    std::optional<SocialPlace> FindSocialPlace(Request& request, Profile& player)
    {
        // No place is found in two cases: the player names no known map, or he names one whose
        // groups no longer list him. LetGoneLeave makes the second on purpose, so a filled
        // SocialMap does not prove that he has a place.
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
        // Edit is reached only when a place is found, so a player without one does not mark a map
        // for writing.
        return SocialActor{place->Stored->Edit(), *place->Group, *place->Me, player.Params()};
    }

    void EnterSocialMap(Request& request, const std::string& inviter)
    {
        const auto hub = HubOf(request.ReadTerra().GetLocation());
        // KeepBrigade must run before the place is looked up, because it may bring back the map id
        // by which FindSocialPlace searches.
        KeepBrigade(request, hub != ELocation::None);
        const auto place = FindSocialPlace(request, request.Me());
        // The invitation is settled before the player leaves his old place, so one that cannot be
        // followed does not cost him that place.
        auto invited = FindInvited(request, inviter);
        if (hub == ELocation::None)
            EndOffers(request);
        // He moves when he has no place, follows an invitation or has come to another hub.
        // Otherwise he keeps his place and only the lists and ranks below are refreshed.
        if (!place || invited || place->Stored->Peek()->Location != hub)
        {
            if (place)
            {
                Leave(request, request.Me(), *place);
                auto& map = place->Stored->Edit();
                // Leave has told only his old group. The count of brigades, the view of the map
                // and the lists of neighbours concern the whole map and follow here.
                SocialRound::CountBrigades(map);
                ShowSocialMap(request, map);
                Acquaint(request, map);
            }
            else if (!request.ReadPlayer().SocialMap.empty())
            {
                // He names a map but has no place on it. An invitation goes before his former
                // brigade.
                if (!invited)
                    invited = FindFormer(request, hub);
                // The ids are cleared even if nothing is joined below, so he does not keep
                // pointing to a place he has lost. Join sets them anew.
                request.Player().SocialMap = request.Player().Brigada = "";
            }
            if (invited)
            {
                Join(request, *invited->Stored, invited->Index);
                // Only an invitation that led to a place is used up; one that could not be
                // followed stays in his list.
                std::erase_if(request.Me().Friends->Invites, [&](const auto& invite) { return invite->Id == inviter; });
            }
            else if (hub != ELocation::None)
                FindPlace(request, hub);
        }
        // The place is looked up again, as the one found above may be the one he has left. Without
        // a place his list of neighbours is emptied.
        if (const auto now = FindSocialPlace(request, request.Me()))
            Acquaint(request, *now->Stored->Peek());
        else
            SetNeighbours(request, request.Me(), {});
        // His role follows from the final order of the group, so this comes after Join.
        RefreshSocialism(request, request.Me());
    }

    void LetGoneLeave(Request& request, const std::string& mapId)
    {
        constexpr int away = 2 * Times::Week;

        // The id must name a known map, as the result of Get is used without a check.
        const auto& map = *request.In().SocialMaps.Get(mapId)->Peek();
        auto real = map.GetAllPlayers();
        std::erase_if(real, [](const auto& player) { return SocialMapSample::IsNeighbour(player->Id); });
        // The partition puts those who still play first and returns the rest, so gone is the tail
        // of real. The loop below runs over this list of its own while Leave shortens the groups.
        const auto gone = std::ranges::partition(real, [&](const auto& player)
                                                 { return StillPlays(request.In(), player->Id, away); });
        // With two of five gone, the two may lose their places; with five of five gone, all stay.
        if (gone.empty() || gone.size() == real.size()) // nobody is there who could need their places
            return;
        for (const auto& member : gone)
        {
            const auto player = FindSound(request, member->Id);
            // The profile has the last word: an exit noted within the two weeks keeps him his
            // place.
            if (!player || player->Player.Read().Account.LastExitGame > Times::After(-away)) // before visits were noted
                continue;
            // The profile must lead back to this very entry. If it names another map or another
            // member, nothing is taken from him here.
            if (const auto place = FindSocialPlace(request, *player); place && place->Me == member)
            {
                // Leave clears the brigade's id, so it is copied before.
                const auto brigade = player->Player.Read().Brigada;
                Leave(request, *player, *place);
                // With the ids set but no entry in the group, his next EnterSocialMap tries
                // FindFormer first, and he gets his brigade back if it still has room.
                player->Player->SocialMap = mapId; // by these he finds back
                player->Player->Brigada = brigade;
            }
        }
        // Once after the loop is enough, since the lists are built from those who remain.
        Acquaint(request, map);
    }

    void RefreshEntry(Request& request, Profile& player, SocialMapPlayer& entry)
    {
        const auto& profile = player.Player.Peek();
        entry.SetPlayerData(*profile);
        entry.Name = profile->Account.NickName;
        // Without a map of his own, what the entry shows of his land stays as it was.
        if (player.Map->Exists())
        {
            const auto& map = player.Map->Peek();
            const PlayerParams params(profile, map->Players.front(), map);
            entry.GetInfoPlayer(params);
            // A whole entry is made from his land just to take its Builds; place, gifts and the
            // rest of the existing entry are not replaced.
            entry.Builds = SocialMapPlayer(params).Builds;
        }
        entry.OnLine = entry.Player->Online = request.In().Online.contains(entry.Id); // a killed server leaves it on
    }

    // His ship takes drones until his first titan quest is done, also if he has chosen a part meanwhile: it takes one
    // material at a time, and of the part's he may have none.
    static bool AwaitsDrones(const TerraPlayer& holding)
    {
        // No quests at all, or no titan quest among them, counts as not waiting.
        const auto quest = holding.Dayliks ? holding.Dayliks->GetDaylik(ETask::Titan) : nullptr;
        // The first titan quest is known by its amount, which equals one load of the first part.
        // If one of the two changes without the other, it is no longer recognised.
        return quest && quest->State == EDaylikState::Started &&
               quest->FirstTask().Count == TitanPart::First().GetMaxSend();
    }

    // Who came first leads; the next two may use the spaceport's guns. Who builds no part of the titan has a ticket.
    void RefreshSocialism(Request& request, Profile& player)
    {
        const auto place = FindSocialPlace(request, player);
        // Without a place or a map of his own nothing changes; EnterSocialMap calls this for such
        // players too.
        if (!place || !player.Map->Exists())
            return;
        const auto& group = *place->Group;
        const auto leaders = LeadersOf(group);
        // Who is not among the leaders gets their number as rank: with three leaders the fourth
        // player has rank 3, which is not below 3, and so he is a plain member.
        const auto rank = std::ranges::find(leaders, place->Me) - leaders.begin();
        const auto part = group.Titan ? group.Titan->GetPart(player.Id()) : nullptr;

        auto& holding = player.Map->EditHolding();
        if (!holding.Social)
            holding.Social = MakeRef<PlayerSocialism>();
        auto& social = *holding.Social;
        social.Role = rank == 0                    ? EBrigadMember::Lider
                      : rank < std::ssize(leaders) ? EBrigadMember::Sublider
                                                   : EBrigadMember::Member;
        social.BrigadName = group.Brigada.GetNameOrLiderName();
        // He gets a copy of the part, so later progress on the map reaches him only with another
        // refresh.
        social.TitanPart = part && !AwaitsDrones(holding) ? MakeRef<TitanPart>(*part) : nullptr;
        // The ticket depends on the part itself and not on what is shown: who waits for drones
        // with a part already chosen sees no part and has no ticket either.
        social.TitanBilets = part ? 0 : 1;
    }

    void TellMembers(Request& request, const SocialMapPlayers& group)
    {
        for (const auto& member : RealPlayers(group))
            if (const auto player = FindSound(request, member->Id); player && player->Map->Exists())
            {
                // One departure can move the rank of everyone behind, so each member is worked out
                // anew and gets his own state.
                RefreshSocialism(request, *player);
                request.Tell(member->Id, EventCode::Socialism, *player->Map->ReadHolding().Social);
            }
    }

    void ShowSocialMap(Request& request, const SocialMapInfo& map)
    {
        auto& maps = request.In().SocialMaps;
        // Asked once and before sending, because the call itself notes the second as used or puts
        // the map among those that wait.
        const bool isForAll = maps.MayShow(map._id);
        const auto* const me = request.By().Me.get();
        // The asker sees his own change at once, even when the others must wait for the next
        // second, but he too has to be watching this map. Without an asking player me is null and
        // only the common limit decides.
        request.TellAll(EventCode::SocialMap, map, [&](const std::string& player)
                        { return (isForAll || (me && me->Id() == player)) && maps.IsWatching(player, map._id); });
    }

    void TellDeed(Request& request, std::string_view deed)
    {
        const auto place = FindSocialPlace(request, request.Me());
        if (!place)
            return;
        ChatMessage news;
        news.NewId();
        news.OwnerId = news.Name = ChatMessages::Argus;
        news.Hero = EMob::GeneralArgus;
        news.Type = EMessageType::World;
        news.Time = Times::Now;
        // The brigade's id is the channel; the other TellDeed searches the same one for repeats.
        news.Reciver = request.ReadPlayer().Brigada;
        news.Text = News::Text(place->Me->Name, deed);
        request.In().Messages.Add(news);
        request.TellAll(EventCode::ChatMessage, news,
                        [&](const std::string& id)
                        {
                            return std::ranges::any_of(place->Group->Players,
                                                       [&](const auto& player) { return player->Id == id; });
                        });
    }

    void TellDeed(Request& request, EChatReplica deed)
    {
        constexpr int pause = 300; // seconds until the same news is told again: it would push people's talk out

        const auto place = FindSocialPlace(request, request.Me());
        // With only made-up neighbours around him there is nobody to tell.
        if (!place || RealPlayers(*place->Group).size() <= 1)
            return;
        const auto told = request.In().Messages.OfChannel(request.ReadPlayer().Brigada);
        // The text is built just as the stored news was, so equal text means the same deed under
        // the same name. News told at second 1000 is held back up to 1299 and may be told again at
        // 1300.
        const auto isNews = [&, text = News::Text(place->Me->Name, NameOf(deed))](const auto& message)
        { return message->Text == text && message->Time > Times::Now - pause; };
        if (std::ranges::none_of(told, isNews))
            TellDeed(request, NameOf(deed));
    }

    Outcome InviteToGroup(Request& request, Profile& other)
    {
        const auto place = FindSocialPlace(request, request.Me());
        if (!place)
            return Failed("the player has no brigade");
        const auto& friends = request.Me().Friends.Read().Friends;
        if (FriendListExt::GetFriendState(friends, other.Id()) != EFriendState::Friend)
            return Denied("only a friend can be invited");
        // Made-up neighbours do not fill the group, so a friend can still be invited in their
        // place.
        if (!HasRoom(*place->Group) || place->Group->GetSocmapPlayer(other.Player.Read()))
            return Failed("he is in this brigade, or it is full");
        auto invite = MakeRef<SocialInvite>();
        invite->Id = request.Me().Id();
        invite->Location = request.ReadPlayer().Location; // as the planet's map shows it
        invite->State = EFriendState::NeedApprove;
        const auto isMine = [&](const auto& known) { return known->Id == invite->Id; };
        // This must be known before Change is applied, which may put the invitation into the list.
        const bool isNew = std::ranges::none_of(other.Friends.Read().Invites, isMine);
        FriendChangeResult change{invite, nullptr, EFriendGroup::Invite};
        // If no row is found for the asker, the change goes out without a user.
        if (auto row = request.In().Profiles.Row(request.Me().Id()))
            change.User = MakeRef<ChatUserResult>(*std::move(row));
        other.Friends->Change(change);
        request.Tell(other.Id(), EventCode::Friend, change);
        // A repeated invitation still updates the list and sends the event, but the message in
        // words goes out only when none from the asker was waiting.
        if (isNew)
            TellOther(request, other.Id(), "зовёт вас в бригаду");
        return Done;
    }

    void ShowTitan(Request& request, const SocialMapPlayers& group)
    {
        // The group must have a titan, as it is used here without a check; callers have to make
        // sure of that.
        request.TellAll(
            EventCode::Titan, *group.Titan, [&](const std::string& id)
            { return std::ranges::any_of(group.Players, [&](const auto& player) { return player->Id == id; }); });
    }
}
