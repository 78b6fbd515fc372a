/*
 * Keeps the war over the places under one hub, which players and bosses take from each other. The
 * places are one stored list that all requests share. Chores run its clock: days are counted,
 * battles decided, and new ones opened where the two sides meet. A player's requests read the list
 * through WarOver and send him the places, the best fighters or his invites. Other code calls in
 * as he lands, plays, finishes an operation and leaves; those calls do nothing where there is no
 * war.
 */
#include "server/maps/Wars.h"

#include <algorithm>

#include "common/operations/LocationWar.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/people/SocialInvite.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/protocol/results/ListContainer.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapSample.h"
#include "common/terra/Location.h"
#include "common/terra/holding/PlayerLocations.h"
#include "server/RequestTable.h"
#include "server/SoundProfile.h"
#include "server/requests/Answers.h"
#include "server/social/SocialPlace.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int Day = 86'400;
        constexpr int Rest = 3 * Day; // after a war, until the next one over the same place
        // The first is what he must hold, not what he pays: with two lives one is taken, with one
        // he is refused. Power has to exceed its price, so 10 is too little and 11 leaves 1.
        constexpr int LivesToLand = 2, PowerToLand = 10;
        constexpr int TopCount = 10;
        constexpr size_t MostInvites = 20;

        // The camp counts as the players' whatever its own war says, so there is a front even
        // before anything is won. A place in battle, or one without a war, counts as the other
        // side's.
        bool IsPlayersLand(const LocationWars& wars, ELocation place)
        {
            const auto war = wars.GetWar(place);
            return place == ELocation::L5KovchegPlayers || (war && war->State == EWarState::PlayersWin);
        }

        // Where the land of the two sides meets.
        bool IsFront(const LocationWars& wars, const LocationWar& war)
        {
            // Works both ways: a won place next to a lost one is on the front too, and can be
            // fought over again.
            const bool isOurs = IsPlayersLand(wars, war.LocationId);
            return std::ranges::any_of(war.GetLocation()->Path,
                                       [&](ELocation next) { return IsPlayersLand(wars, next) != isOurs; });
        }

        // There the next war begins.
        void MoveFront(LocationWars& wars)
        {
            // Outside a battle FinishTime is when the last one ended: one that ended at noon on
            // day 10 can begin again from noon on day 13. A state set here counts at once for the
            // places later in the list, as IsFront reads the same wars.
            for (const auto& war : wars.Wars)
                if (war->State != EWarState::Battle && war->FinishTime + Rest <= Times::Now && IsFront(wars, *war))
                    war->SetState(EWarState::Battle);
        }

        // Expects an empty list: it adds a war for each map under the hub without looking for one
        // that is there, so a second run would double them.
        void MakeWars(LocationWars& wars)
        {
            constexpr auto hub = ELocation::L5Kovcheg;
            wars.Location = hub;
            for (const auto& [id, place] : LocationTypeData::Locations())
                if (place->Parent == hub && place->IsMap())
                {
                    auto& war = *wars.Wars.emplace_back(MakeRef<LocationWar>(id));
                    war.FinishTime = -Rest; // nobody has fought here yet
                    if (id == ELocation::L5KovchegPlayers)
                        war.SetState(EWarState::Battle);
                }
            // Only now, with all places in the list: IsFront asks for the neighbours, and one not
            // yet added would have no war to read.
            MoveFront(wars);
        }

        // Null for a location that is no map, and callers also have to expect it for a map without
        // a war.
        Ref<LocationWar> WarOver(Request& request, ELocation place)
        {
            return LocationTypeData::Type(place)->IsMap() ? request.In().Wars->GetWar(place) : nullptr;
        }

        // Bosses and operations grow with the number of players: who has stopped playing must not count. His next day
        // on that land enters him again.
        void ForgetGone(World& world, LocationWar& war)
        {
            // Gathered first, as erasing from the map inside the loop over it would invalidate the
            // loop's iterator.
            std::vector<std::string> gone;
            for (const auto& [id, player] : war.Players)
                if (!StillPlays(world, id, Times::Week))
                    gone.push_back(id);
            for (const auto& id : gone)
                war.Players.erase(id);
        }

        // Also those that have passed while the server was stopped.
        void EndDays(World& world, LocationWars& wars)
        {
            // The new day is stored at once, so a second call on the same day stops at the next
            // test.
            const int today = Times::Now / Day, last = std::exchange(wars.Day, today);
            if (last == today)
                return;
            for (const auto& war : wars.Wars)
            {
                ForgetGone(world, *war);
                // Only days within the battle count. With last = 100 and today = 105, a battle
                // that ends on day 103 gets 3 days, and one that ends on day 110 gets 5. A last of
                // 0 means that no day was counted yet, and the difference would be the whole
                // calendar.
                if (last > 0 && war->State == EWarState::Battle)
                    war->OnDayEnd(std::max(0, std::min(today, war->FinishTime / Day) - last));
            }
        }

        // Battles are decided, and new ones begin.
        Outcome GoOn(Request& request)
        {
            auto& wars = *request.In().Wars;
            // Before the results: EndDays passes over wars that are no longer in battle, so one
            // decided first would lose its last days.
            EndDays(request.In(), wars);
            for (const auto& war : wars.Wars)
            {
                war->CheckResult();
                // The boss's bar follows the time: with Max 100 and a length of 1000, 250 left
                // gives 100 - 25 = 75. The test of the length keeps a place without one from a
                // division by zero.
                if (const int length = war->GetLocation()->Time; war->State == EWarState::Battle && length > 0)
                    war->Boss->Progress = std::clamp(
                        war->Boss->Max - (war->FinishTime - Times::Now) * war->Boss->Max / length, 0, war->Boss->Max);
            }
            // Last, so that places decided just now already shape the front.
            MoveFront(wars);
            return Done;
        }

        // They end at any moment, and days pass also while the server is stopped: nobody sees a war that is over.
        Outcome EndWars(Request& request)
        {
            const auto& wars = request.In().Wars.Read();
            const bool isDue =
                wars.Day != Times::Now / Day ||
                std::ranges::any_of(wars.Wars, [](const auto& war)
                                    { return war->State == EWarState::Battle && war->FinishTime <= Times::Now; });
            return isDue ? GoOn(request) : Done;
        }

        Outcome SendWars(Request& request, ELocation hub)
        {
            // Another hub of the right group is no error: it gets an empty list.
            if (LocationTypeData::Type(hub)->Group != ELocationGroup::Location)
                return Invalid("there are no wars over this location");
            FindInvites(request); // the places are marked with them
            request.Send(EventCode::Friends, *request.Me().Friends);
            LocationWars summary(hub);
            if (hub == ELocation::L5Kovcheg) // the others have no places to fight for
                for (const auto& war : request.In().Wars->Wars)
                    summary.Wars.push_back(war->GetWarBase());
            request.Send(EventCode::LocationWars, summary);
            return Done;
        }

        Outcome SendBest(Request& request, ELocation place)
        {
            const auto war = WarOver(request, place);
            if (!war)
                return Invalid("there is no war over this place");
            request.Send(EventCode::LocationWar, war->GetWarTop(TopCount));
            return Done;
        }

        // Who has not been to the players' camp yet sees every other place as the bosses' land.
        EWarState StateAsSeen(Request& request, const LocationWar& war)
        {
            // Having a record of the camp is what counts as having been there. This changes only
            // what he is shown and what he pays, never the war itself.
            return war.LocationId == ELocation::L5KovchegPlayers ||
                           request.ReadPlayer().Locations->Get(ELocation::L5KovchegPlayers)
                       ? war.State
                       : EWarState::BossWin;
        }

        // Whom he would join: made-up neighbours give way.
        SocialMapPlayers BrigadeOf(Request& request, const std::string& inviter)
        {
            SocialMapPlayers brigade;
            // An inviter without a profile or a place gives an empty brigade, not a refusal.
            const auto other = request.In().Profiles.Get(inviter);
            if (const auto found = other ? FindSocialPlace(request, *other) : std::nullopt)
                std::ranges::copy_if(found->Group->Players, std::back_inserter(brigade.Players),
                                     [](const auto& player) { return !SocialMapSample::IsNeighbour(player->Id); });
            return brigade;
        }

        Outcome SendInvites(Request& request, ELocation place)
        {
            ListContainer<SocialInviteInfo> list;
            const auto war = WarOver(request, place);
            FindInvites(request);
            for (const auto& invite : request.Me().Friends->Invites)
            {
                const auto row = request.In().Profiles.Row(invite->Id);
                // Without a war all invites are passed over and an empty list goes out, where
                // SendBest refuses.
                if (!war || !row || invite->Location != place)
                    continue;
                // A copy, so that the state and brigade set for the screen do not end up in his
                // stored invites.
                const auto shown = MakeRef<SocialInvite>(*invite);
                const auto seen = war->GetWarBase();
                seen->State = StateAsSeen(request, *war);
                shown->SetState(*seen, BrigadeOf(request, invite->Id));
                list.List.push_back({shown, row->Zvanie, row->Login.empty() ? row->HeroName : row->Login, row->Hero});
            }
            request.Send(EventCode::SocialInvites, list);
            return Done;
        }
    }

    Stored<LocationWars> OpenWars(Documents& documents)
    {
        return {documents, "world", "wars", {.Make = &MakeWars}};
    }

    // Each refusal comes before its payment, so a failed landing costs nothing.
    Outcome PayLanding(Request& request, const Location& place)
    {
        auto& currencies = request.Player().Currencies;
        const auto war = WarOver(request, place.Id);
        if (!war && place.Group != ELocationGroup::Location) // a chapter
            return Done;
        // A life is the price of a battle, of the camp in any state, and of a place without a war;
        // the rest cost power. It goes by what he sees: a newcomer pays power even where a battle
        // is already on.
        if (!war || StateAsSeen(request, *war) == EWarState::Battle || place.Id == ELocation::L5KovchegPlayers)
        {
            if (currencies.GetLifes() < LivesToLand)
                return Failed("a landing takes a spare life");
            currencies.SetLifes(currencies.GetLifes() - 1);
            return Done;
        }
        if (currencies.GetMoney(ECurrency::Power) <= PowerToLand)
            return TooDear;
        request.Player().AddMoney(ECurrency::Power, -PowerToLand, ECurrencySource::War);
        // The true state this time: landing on a place that the players hold starts no battle.
        if (war->State == EWarState::BossWin)
            war->SetState(EWarState::Battle); // he is the first to fight for it
        return Done;
    }

    // Goes by the true state, not by what he sees. The camp gives its bonus only once its war is
    // won, though IsPlayersLand counts it from the start.
    EStartMapBonus GetPlaceBonus(Request& request, ELocation place)
    {
        const auto war = WarOver(request, place);
        return war && war->State == EWarState::PlayersWin ? war->GetLocation()->CaptureBonus : EStartMapBonus::None;
    }

    void JoinWar(Request& request)
    {
        if (const auto war = WarOver(request, request.ReadTerra().Location))
            war->OnPlayerEnterTerra(request.Player(), request.Terra());
    }

    void UpdateWar(Request& request)
    {
        if (const auto war = WarOver(request, request.ReadTerra().Location))
            war->UpdatePlayer(request.Player(), request.Terra());
    }

    // Has to run while the map is still there, as the place is read from it; without a map it does
    // nothing.
    void LeaveWar(Request& request)
    {
        if (const auto war = request.Me().Map->Exists() ? WarOver(request, request.ReadTerra().Location) : nullptr)
            war->OnPlayerLeaveTerra(request.ReadPlayer());
    }

    // The place is that of the player passed in, who need not be the one who asks.
    void CountFlags(Request& request, Profile& player, int flags)
    {
        if (const auto war = WarOver(request, player.Player.Read().Location))
            war->OnFinishOperation(player.Player.Read(), flags);
    }

    // Makes the list anew on each call. From the old one only the askings are carried over, and
    // those only while the friend still passes the tests below.
    void FindInvites(Request& request)
    {
        auto& friends = *request.Me().Friends;
        const auto before = std::exchange(friends.Invites, {});
        const auto hasAsked = [&](const std::string& id)
        {
            return std::ranges::any_of(before, [&](const auto& invite)
                                       { return invite->Id == id && invite->State == EFriendState::NeedApprove; });
        };
        const auto mine = FindSocialPlace(request, request.Me());
        // He needs no invite to a place where he already plays in the same group. The same
        // location in another group still counts as elsewhere.
        const auto livesHere = [&](const Player& other, const SocialPlace& place)
        {
            return mine && mine->Group == place.Group && request.Me().Map->Exists() &&
                   other.Location == request.ReadPlayer().Location;
        };
        for (const auto& known : friends.Friends)
        {
            const bool isAsking = hasAsked(known->Id);
            // A friend who has asked is kept while offline, others must be online. When more than
            // twenty would fit, the order of the friends' list decides.
            if (known->State != EFriendState::Friend || friends.Invites.size() >= MostInvites ||
                (!isAsking && !request.In().Online.contains(known->Id)))
                continue;
            const auto other = FindSound(request, known->Id);
            const auto place = other ? other->Player.Read().Location : ELocation::None;
            const auto brigade = other ? FindSocialPlace(request, *other) : std::nullopt;
            // The brigade is tested first: without a profile there is none, and the None set above
            // is never looked up.
            if (!brigade || !LocationTypeData::Type(place)->IsMap() || livesHere(other->Player.Read(), *brigade))
                continue;
            auto invite = MakeRef<SocialInvite>();
            invite->Id = known->Id;
            invite->Location = place;
            invite->State = isAsking ? EFriendState::NeedApprove : EFriendState::Friend;
            friends.Invites.push_back(invite);
        }
    }

    void AddWarRequests(RequestTable& table)
    {
        table.Id(OperationCode::LocationWars, EAsker::Hero, &SendWars);
        table.Id(OperationCode::LocationPlayers, EAsker::Hero, &SendBest);
        table.Id(OperationCode::GetInvites, EAsker::Hero, &SendInvites);
        // The round goes through everything, which also moves the bosses' bars and opens fronts
        // whose rest is over. The other chore calls the same GoOn only when a day has changed or a
        // battle has run out.
        table.RoundChore("the wars", 1, &GoOn);
        table.WorldChore("wars that are over", &EndWars);
    }
}
