// The other players: lists, ratings, friends and gifts.

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/LeagueData.h"
#include "common/player/progress/RatingPlace.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/people/Referall.h"
#include "common/protocol/people/Referer.h"
#include "common/protocol/people/Trofeer.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/requests/RatingQuery.h"
#include "common/protocol/requests/UserListQuery.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "common/protocol/results/UserListResult.h"
#include "common/social/Gifts.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialPacks.h"
#include "common/social/requests/GiftCommand.h"
#include "server/RequestTable.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"
#include "server/requests/Told.h"
#include "server/social/SocialPlace.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // The client names the length of a page itself; SendList and ListRating both clamp it to
        // 0..50, so one request cannot fetch a whole list.
        constexpr int LongestList = 50;
        // The two limits are counted apart, so strangers' questions cannot use up the room for
        // friends. The first one also bounds the favourites.
        constexpr int MostFriends = 200, MostQuestions = 50; // of strangers who would be friends

        // Takes the row as its own copy, so Online can be filled in from those who are here at the
        // moment of the answer.
        Ref<ChatUserResult> AsSeen(Request& request, ChatUserResult row)
        {
            row.Online = request.In().Online.contains(row.Id);
            return MakeRef<ChatUserResult>(std::move(row));
        }

        template <class T>
        std::vector<std::string> IdsOf(const std::vector<Ref<T>>& list)
        {
            std::vector<std::string> ids;
            for (const auto& entry : list)
                ids.push_back(entry->Id);
            return ids;
        }

        // On no social map the brigade is an empty list. For GetMembers that still means a group,
        // so the player gets no rows instead of the list of all.
        std::vector<Ref<SocialMapPlayer>> Brigade(Request& request)
        {
            const auto place = FindSocialPlace(request, request.Me());
            return place ? place->Group->Players : std::vector<Ref<SocialMapPlayer>>();
        }

        // Who belongs to a group of the player's own; nothing for the lists of all players.
        std::optional<std::vector<std::string>> GetMembers(Request& request, ERatingOrder group)
        {
            const auto& circle = request.Me().Friends.Read();
            switch (group)
            {
            case ERatingOrder::Friends: return IdsOf(circle.Friends);
            case ERatingOrder::Favorite: return IdsOf(circle.Favorits);
            case ERatingOrder::Sosedy: return circle.Sosedy;
            case ERatingOrder::Referrals:
            {
                // The inviter is kept in the account, not among the referrals, so he is added
                // here. Standing in front is not final: Acquaintances sorts the rows and then
                // moves him forward again.
                auto ids = IdsOf(circle.Referrals);
                if (const auto& inviter = request.ReadPlayer().Account.Referer)
                    ids.insert(ids.begin(), inviter->Id);
                return ids;
            }
            case ERatingOrder::Clans: return IdsOf(Brigade(request));
            // Nullopt and an empty vector mean different things to SendList: the first opens the
            // list of all players, the second is a group without members.
            default: return std::nullopt;
            }
        }

        // For friendship, or to a brigade.
        bool WaitsForAnswer(const FriendList& circle, const std::string& id)
        {
            // NeedApprove marks the one who is to answer: the other has asked, and this player has
            // not decided yet. One's own question stands as WaitApprove and does not count here.
            const auto waits = [&](const auto& known)
            { return known->Id == id && known->State == EFriendState::NeedApprove; };
            return std::ranges::any_of(circle.Friends, waits) || std::ranges::any_of(circle.Invites, waits);
        }

        // Those whom the player knows: sorted and looked through as the list of all is. Who invited him into the game
        // stands first, and so do the friends who wait for his answer.
        std::vector<Ref<ChatUserResult>> Acquaintances(Request& request, const std::vector<std::string>& ids,
                                                       const UserListQuery& query)
        {
            // Ids without a profile row, and names that do not match the filter, drop out here,
            // before the places are counted. The result can thus be shorter than the ids.
            std::vector<Ref<ChatUserResult>> rows;
            for (const auto& id : ids)
                if (auto row = request.In().Profiles.Row(id, query.Order); row && Profiles::HasName(*row, query.Filtr))
                    rows.push_back(AsSeen(request, *std::move(row)));
            const auto& inviter = request.ReadPlayer().Account.Referer;
            const auto isFirst = [&](const auto& row)
            {
                return query.Group == ERatingOrder::Friends
                           ? WaitsForAnswer(request.Me().Friends.Read(), row->Id)
                           : query.Group == ERatingOrder::Referrals && inviter && row->Id == inviter->Id;
            };
            // The order of these steps matters. Sorting comes first, then the stable partition
            // lifts the first ones without disturbing the order inside either part, and places are
            // given before the page is cut. Results 50, 90 and 70, where the 50 waits for an
            // answer, become 50, 90, 70 with places 1, 2, 3; with Skip 1 and Count 1 the 90 is
            // sent, still as place 2.
            std::ranges::stable_sort(rows, std::ranges::greater(), [](const auto& row) { return row->Result; });
            std::ranges::stable_partition(rows, isFirst);
            for (int place = 1; const auto& row : rows)
                row->Rating = place++;
            // Skipping past the end leaves an empty page: 45 rows with Skip 60 erase 45. Skip must
            // not be negative here, or the end of the erased range would lie before the beginning;
            // SendList clamps it first.
            rows.erase(rows.begin(), rows.begin() + std::min(std::ssize(rows), std::ptrdiff_t{query.Skip}));
            // The smaller of the two sizes means that resize can only shorten the list and never
            // adds null rows.
            rows.resize(std::min(rows.size(), static_cast<size_t>(query.Count)));
            return rows;
        }

        // "The same level" is the league that the hero's level belongs to. Who looks for a name finds it anywhere.
        LevelRange LevelsOf(Request& request, const UserListQuery& query)
        {
            // Without a hero there is no level to compare with, so the range stays at its default,
            // as it does when the player has not asked for his level or is looking for a name.
            const auto* hero = request.Me().CurrentHero();
            if (!hero || !query.SameLevel || !query.Filtr.empty())
                return {};
            // Both ends belong to the range, hence the minus one. If a league needed level 21 and
            // spanned 10 levels, the range would be 21 to 30.
            const int least = LeagueData::GetCurrentLeagueByLevalCount(hero->Level).NeededLevel;
            return {least, least + LeagueData::LevelPerLeague - 1};
        }

        // Places count from 1, over the whole list.
        void SendList(Request& request, UserListQuery query)
        {
            // Must come before the lists are made: Acquaintances does iterator arithmetic with
            // Skip and casts Count to an unsigned size, and both rely on numbers that are not
            // negative.
            query.Skip = std::clamp(query.Skip, 0, RatingPlace::LastCounted);
            query.Count = std::clamp(query.Count, 0, LongestList);
            auto& profiles = request.In().Profiles;
            const auto& me = request.Me().Id();
            // The range narrows the list of all and the player's own place. A group of
            // acquaintances is shown whatever the levels of its members.
            const auto levels = LevelsOf(request, query);
            UserListResult result;
            result.Group = query.Group;
            if (const auto members = GetMembers(request, query.Group))
                result.Players = Acquaintances(request, *members, query);
            else
                for (auto& row : profiles.List(query.Order, query.Filtr, query.Skip, query.Count, levels))
                {
                    // The size is the number of rows already put in, so with Skip 20 the first row
                    // gets 20 + 0 + 1 = 21. It has to be read before the push below.
                    row.Rating = query.Skip + static_cast<int>(result.Players.size()) + 1;
                    result.Players.push_back(AsSeen(request, std::move(row)));
                }
            // The player's own row goes beside the page, whether or not he is on it. Without a
            // profile row MainPlayer is left unset and the list is sent all the same.
            if (auto own = profiles.Row(me, query.Order))
            {
                // His place is the one among all players within these levels, also when the page
                // shows only friends or another group.
                own->Rating = profiles.PlaceOf(me, query.Order, levels);
                result.MainPlayer = AsSeen(request, *std::move(own));
            }
            request.Send(EventCode::UserList, result);
        }

        Outcome ListPlayers(Request& request, UserListQuery query)
        {
            // A comparison of enum values: whatever stands from TitanSosedy to TitanBuild in
            // ERatingOrder goes to the social map's lists. Moving values in that enum changes what
            // is caught here.
            if (query.Group >= ERatingOrder::TitanSosedy && query.Group <= ERatingOrder::TitanBuild)
                return ListNeighbours(request, query.Group);
            // An explicit filter wins, then the name, then the login. From here on only Filtr is
            // read, so the length check below covers whichever of them was taken.
            if (query.Filtr.empty())
                query.Filtr = !query.Name.empty() ? query.Name : query.Login;
            if (query.Filtr.size() > Request::LongestText)
                return Invalid("this name is too long");
            SendList(request, std::move(query));
            return Done;
        }

        // Several orders share a contest: the three Time orders and Day are one. Orders without a
        // case of their own end at CpMonth, so the caller has to sort out values that are no
        // member of the enum first.
        EContest ContestOf(ERatingOrder order)
        {
            switch (order)
            {
            case ERatingOrder::Main: return EContest::Main;
            case ERatingOrder::Save: return EContest::Save;
            case ERatingOrder::Explore: return EContest::Explore;
            case ERatingOrder::TimeCp: return EContest::CpLocation;
            case ERatingOrder::Time:
            case ERatingOrder::TimeAlly:
            case ERatingOrder::TimeEnemy:
            case ERatingOrder::Day: return EContest::Day;
            default: return EContest::CpMonth;
            }
        }

        // Must give the same measure by which the contest is ranked, since ListRating hands the
        // number to PlaceOf. Power on land is worked out from the player; the others are read from
        // his stored ratings.
        int ValueOf(const Player& player, EContest contest)
        {
            switch (contest)
            {
            case EContest::CpLocation: return Profiles::PowerOnLand(player);
            case EContest::Day: return player.Rating.Days.Value;
            case EContest::Main: return player.Rating.Main.Value;
            case EContest::Save: return player.Rating.Save.Value;
            case EContest::Explore: return player.Rating.Explore.Value;
            default: return player.Rating.CpMonth.Value;
            }
        }

        // The lists of the planet, by which its prizes are given. One with a location has only who is there.
        Outcome ListRating(Request& request, const RatingQuery& query)
        {
            // Both enums come from the client. Without this check an unknown order would quietly
            // be answered with the monthly contest by the default of ContestOf.
            if (!IsMember(query.Location) || !IsMember(query.Order))
                return Invalid("there is no such rating");
            auto& profiles = request.In().Profiles;
            const auto contest = ContestOf(query.Order);
            const int skip = std::clamp(query.Skip, 0, RatingPlace::LastCounted);
            UserListResult result;
            result.Group = query.Order;
            for (auto& row : profiles.ListBest(contest, query.Location, skip, std::clamp(query.Count, 0, LongestList)))
            {
                // Counted on from the skipped rows: with Skip 50 and three rows already in, the
                // next one is 50 + 3 + 1 = 54.
                row.Rating = skip + static_cast<int>(result.Players.size()) + 1;
                result.Players.push_back(AsSeen(request, std::move(row)));
            }
            const auto& me = request.Me().Id();
            if (auto own = profiles.Row(me))
            {
                // The row is fetched without this contest in mind, so its Result is replaced by
                // the contest's own value. The place is then asked for with that same number, and
                // the two agree in the answer.
                own->Result = ValueOf(request.ReadPlayer(), contest);
                own->Rating = profiles.PlaceOf(me, contest, own->Result, query.Location);
                result.MainPlayer = AsSeen(request, *std::move(own));
            }
            request.Send(EventCode::UserList, result);
            return Done;
        }

        // Points into the vector itself, so the pointer is good only until the list changes. Null
        // means that the id is not there.
        Ref<Friend>* Find(std::vector<Ref<Friend>>& list, const std::string& id)
        {
            const auto entry = std::ranges::find(list, id, [](const auto& known) { return known->Id; });
            return entry == list.end() ? nullptr : &*entry;
        }

        // Changes an entry of a player's list and tells him, if he is there.
        void Change(Request& request, Profile& owner, EFriendGroup group, const std::string& id, EFriendState state)
        {
            // One change object serves twice: it is applied to the stored list and sent to the
            // owner, so both follow the same step. AddDate is renewed with each change of state,
            // not only when the entry first appears.
            auto entry = MakeRef<Friend>();
            entry->Id = id;
            entry->State = state;
            entry->AddDate = Times::Now;
            FriendChangeResult change{entry, nullptr, group};
            // The row lets the owner see who the entry is about. When the id has no row the change
            // still goes through, with User left null.
            if (auto row = request.In().Profiles.Row(id))
                change.User = AsSeen(request, *std::move(row));
            owner.Friends->Change(change);
            request.Tell(owner.Id(), EventCode::Friend, change);
            // Has to follow the change of the list, because CountFriends counts that list anew.
            // The account is sent only if the number differs; a new question or a favourite leaves
            // it as it was.
            if (group == EFriendGroup::Friend && CountFriends(owner))
                request.Tell(owner.Id(), EventCode::Account, owner.Player->Account);
        }

        // Or the questions of strangers that wait for his answer.
        bool HasRoomFor(Profile& owner, bool questions)
        {
            // Entries that wait for the owner's answer are questions; all others, also those whom
            // he has asked himself, take a friend's place. A list of 210 with 15 questions has 195
            // taken places, so there is room for both kinds: 195 < 200 and 15 < 50.
            const auto isQuestion = [](const auto& known) { return known->State == EFriendState::NeedApprove; };
            const auto& list = owner.Friends.Read().Friends;
            const auto asked = std::ranges::count_if(list, isQuestion);
            return questions ? asked < MostQuestions : std::ssize(list) - asked < MostFriends;
        }

        // Who is asked becomes a friend when he asks back.
        Outcome Befriend(Request& request, Profile& other, bool isAdding)
        {
            auto& me = request.Me();
            const auto* known = Find(me.Friends->Friends, other.Id());
            // An entry in whatever state can be removed, so this also refuses a question or takes
            // back one's own. Both lists are changed, or one side would keep a friend who no
            // longer has him.
            if (!isAdding)
            {
                if (!known)
                    return Failed("he is no friend");
                Change(request, me, EFriendGroup::Friend, other.Id(), EFriendState::Removed);
                Change(request, other, EFriendGroup::Friend, me.Id(), EFriendState::Removed);
                return Done;
            }
            // NeedApprove is the one known state that passes: the other has asked, and adding him
            // now is the answer yes.
            if (known && (*known)->State != EFriendState::NeedApprove)
                return Failed("he is a friend, or was asked already");
            // The asker needs a friend's place in both cases. The other one's limit of questions
            // matters only for a new question, since an accepted one turns an entry he already has
            // into a friend.
            if (!HasRoomFor(me, false) || (!known && !HasRoomFor(other, true)))
                return Failed("there are too many friends, or people who would be some");
            // A first question leaves WaitApprove here and NeedApprove on the other side; an
            // answer makes both of them Friend. The two entries have to be written as a pair,
            // since each side later decides by its own.
            Change(request, me, EFriendGroup::Friend, other.Id(),
                   known ? EFriendState::Friend : EFriendState::WaitApprove);
            // The pointer is only compared with null here. The change above has touched the list
            // it points into, so the entry must not be read through it any more.
            Change(request, other, EFriendGroup::Friend, me.Id(),
                   known ? EFriendState::Friend : EFriendState::NeedApprove);
            // Only a new question is put into words. An answer reaches the other as the change of
            // his entry.
            if (!known)
                TellOther(request, other.Id(), "хочет дружить с вами");
            return Done;
        }

        Outcome DeclineInvitation(Request& request, const Profile& other)
        {
            auto& invites = request.Me().Friends->Invites;
            const auto invite = std::ranges::find(invites, other.Id(), [](const auto& known) { return known->Id; });
            if (invite == invites.end())
                return Failed("he has not invited the player");
            invites.erase(invite);
            // The invitation is erased directly and not through Change, so no single change goes
            // out; the whole friend list is sent in its place, after the erasing.
            request.Send(EventCode::Friends, *request.Me().Friends);
            return Done;
        }

        // A bare id stands for the gift of the chat.
        std::optional<GiftCommand> ReadGift(Request& request)
        {
            // If both parameters come, the bare id wins and the command is not read.
            if (const auto id = request.Read<std::string>(EParameterCode::Id))
                return GiftCommand{*id, ESocialPacks::LifeSocial};
            return request.Read<GiftCommand>(EParameterCode::BsonData);
        }

        Outcome Give(Request& request)
        {
            const auto gift = ReadGift(request);
            // A request without a readable gift and one for an unknown player end in the same
            // refusal.
            const auto other = gift ? request.Other(gift->UserId) : nullptr;
            if (!other)
                return Invalid("there is no such player");
            auto& me = request.Me();
            auto receiver = other->Params();
            if (const auto refusal = Gifts::Check(me.Params(), receiver, gift->GiftId))
                return Failed(refusal->Text);
            if (PacksList::Get(gift->GiftId)->Name->Type == EVictoryPrizeType::Mob && !receiver.TerraPlayer)
                return Failed("allies come to a map only");
            // Taking is also the counting, so this stands last among the checks: a gift refused
            // above uses up nothing of the day. The count lies with the receiver, so it is shared
            // by all who give to him.
            if (other->Ledger->Gifts.Take(1, Ledger::GiftsOfADay) == 0)
                return Failed("that player has had enough gifts for today");
            // Nothing is paid or handed over before this line. The currencies of both players are
            // sent after it, so that they show the new amounts.
            Gifts::Give(me.Params(), receiver, gift->GiftId);
            SendCurrencies(request);
            // The same gift is noted in both friend lists: with true for the giver here, with
            // false for the receiver below.
            request.Send(EventCode::Trofeer, *Gifts::Note(*me.Friends, other->Id(), gift->GiftId, true));
            CountGift(request);
            request.Tell(other->Id(), EventCode::Currency, other->Player->Currencies);
            TellOther(request, other->Id(), "подарок для вас");
            request.Tell(other->Id(), EventCode::Trofeer, *Gifts::Note(*other->Friends, me.Id(), gift->GiftId, false));
            return Done;
        }
    }

    // Counts only settled friendships and stores the number in the account. The result says
    // whether it changed: with 4 stored and 5 counted it writes 5 and returns true, so a caller
    // can save himself a message.
    bool CountFriends(Profile& owner)
    {
        const auto isFriend = [](const auto& known) { return known->State == EFriendState::Friend; };
        const auto count = static_cast<int>(std::ranges::count_if(owner.Friends.Read().Friends, isFriend));
        return std::exchange(owner.Player->Account.Friends, count) != count;
    }

    Outcome ChangeFriend(Request& request, const FriendCommand& command)
    {
        const auto other = request.Other(command.Id);
        // The player himself is refused as well, or he could befriend himself or send himself
        // gifts of friendship through his own list.
        if (!other || other->Id() == request.Me().Id())
            return Invalid("there is no such player");
        const bool isAdding = command.Command == EFriendCommand::Add;
        // Any command but Add counts as taking away. For the brigade that means declining an
        // invitation received from the other player.
        if (command.Group == ERatingOrder::TitanBrigady)
            return isAdding ? InviteToGroup(request, *other) : DeclineInvitation(request, *other);
        if (command.Group != ERatingOrder::Favorite)
            return Befriend(request, *other, isAdding);
        // Checked for adding only, so that a full list can still be made shorter.
        if (isAdding && std::ssize(request.Me().Friends->Favorits) >= MostFriends)
            return Failed("there are too many favourites");
        // A favourite is one-sided: only the player's own list changes, and the other hears
        // nothing of it.
        Change(request, request.Me(), EFriendGroup::Favorit, other->Id(),
               isAdding ? EFriendState::Friend : EFriendState::Removed);
        return Done;
    }

    void AddSocialRequests(RequestTable& table)
    {
        table.Payload(OperationCode::UserList, EAsker::Player, &ListPlayers).KeepsProfiles = true;
        table.Payload(OperationCode::GetRating, EAsker::Player, &ListRating).KeepsProfiles = true;
        table.Payload(OperationCode::FriendCommand, EAsker::Player, &ChangeFriend);
        // No parameters are named because Give reads them itself: either a bare id or a whole
        // command may come.
        table.Add<>(OperationCode::Gift, EAsker::Player, &Give);
    }
}
