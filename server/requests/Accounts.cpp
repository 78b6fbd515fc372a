// Who somebody is: registration, login and what the client is told then.

#include <fmt/ranges.h>

#include "common/player/DomainConfiguration.h"
#include "common/player/GameState.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/PlayerArchetype.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/people/ChatMessagesList.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/requests/DeviceStatistic.h"
#include "common/protocol/requests/Ping.h"
#include "common/protocol/requests/SocialAuth.h"
#include "common/social/map/EBiom.h"
#include "common/util/StringExtensions.h"
#include "server/Log.h"
#include "server/RequestTable.h"
#include "server/battle/Bosses.h"
#include "server/maps/Maps.h"
#include "server/maps/Wars.h"
#include "server/requests/Answers.h"
#include "server/requests/Career.h"
#include "server/requests/Ratings.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr const char* NoLoginYet = "Log"; // what a device says that was given none
        constexpr size_t LongestLogin = 64;       // bytes
        constexpr size_t LongestPassword = 128;

        // The rights of a developer hang on the login, compared letter by letter, and not on the
        // player's id. Enter sets Account.Admin by it, and ChangeLogin asks it before a login is
        // given up.
        bool IsListed(const World& world, const std::string& login)
        {
            return std::ranges::count(world.Settings.Developers, login) > 0;
        }

        // A throwaway account does the hashing, so the result has the form that IsPassword checks
        // in IsRight. The callers run this in the first function that they give to request.Later,
        // not in the handler itself.
        std::string HashOf(const std::string& password)
        {
            PlayerAccount account;
            account.SetPassword(password);
            return account.Password;
        }

        // The hash goes straight into the field: SetPassword would take it for a password and hash
        // it once more.
        bool IsRight(const std::string& hash, const std::string& password)
        {
            PlayerAccount account;
            account.Password = hash;
            return account.IsPassword(password);
        }

        // What Register and ChangeLogin ask of a new login and password before anything is hashed
        // or looked up. Whether the login is free is found out later.
        Outcome CheckNew(const std::string& login, const std::string& password)
        {
            if (!StringExtensions::IsValidPassword(password) || password.size() > LongestPassword)
                return Invalid("this password is too short or too long");
            // An empty login and one of spaces alone both fail, as neither has a character that is
            // not a space. The length counts bytes: 64 pass and 65 do not, so letters that take
            // two bytes each leave room for 32. NoLoginYet is refused because Login sends it to
            // LoginFirst before it looks for any account, so nobody could log in under it.
            if (login.size() > LongestLogin || login.find_first_not_of(' ') == login.npos || login == NoLoginYet)
                return Invalid("this can be nobody's login");
            return Done;
        }

        const Outcome Crowded = Denied("too many new players have come from this address: try again in an hour");
        // Register and ChangeLogin give this answer before they look whether the wanted login
        // exists, so it says nothing about that login.
        const Outcome AskedTooOften =
            Failed("too many logins that are taken: play without one and name it later, or try again in an hour");

        std::string WhoIs(const Session& session)
        {
            // The bytes are taken as they lie in memory, so From has to hold the first part of the
            // address in its first byte to be read the right way round. The cast compiles only
            // while From has four bytes.
            const auto bytes = std::bit_cast<std::array<uint8_t, 4>>(session.From);
            return fmt::format("peer {} at {}", session.Peer, fmt::join(bytes, "."));
        }

        // Whether there may be one more account. The player doesn't read why not, so the log tells the owner.
        Outcome CheckWelcome(Request& request)
        {
            auto answer = request.In().NewAccounts.Holds(request.By().From) ? Crowded : Done;
            // This test comes second and overwrites the answer of the first: when both reasons
            // hold, the player and the log are told about the disk.
            if (!request.In().HasRoom())
                answer = Denied("the server's disk is nearly full: it takes no new players");
            if (!answer.IsDone())
                Log::Write(fmt::format("{} gets no account: {}", WhoIs(request.By()), answer.Text));
            return answer;
        }

        // Who asks for login after login would learn who plays here.
        std::string AskerOf(Request& request)
        {
            // A player who is logged in is counted under his own id, wherever he connects from.
            // Peers without a player share one count for their address.
            return request.By().Me ? request.Me().Id() : std::to_string(request.By().From);
        }

        // Only here does the count of taken logins grow, under the same name by which Register and
        // ChangeLogin ask whether the asker is held back. Both have to go on using AskerOf, or the
        // count and the question would part.
        Outcome RefuseTaken(Request& request)
        {
            request.In().TakenLogins.Take(AskerOf(request));
            return Denied("this login is taken");
        }

        // A new player with his account. The hash stays out of the profile.
        Ref<Profile> AddPlayer(Request& request, const std::string& login, const std::string& hash)
        {
            auto player = MakeRef<Common::Player>(login, std::string());
            // Who begins behind the story also begins behind the hint that unlocks his list of heroes.
            if (request.In().Settings.Newcomers == "story")
                player->Tutorial.TutorialStep = ETutorialStep::T01Start;
            else
                player->Tutorial.Addition = ETutorialExpress::CapitanGoOut;
            // Counted before the account is added, so an attempt that loses its login to somebody
            // else counts for the address too.
            request.In().NewAccounts.Take(request.By().From);
            // The account comes first because it can be refused. The new player is then dropped
            // before a profile of him exists, and the callers have to expect a null.
            if (!request.In().Accounts.Add({player->_id, login, hash}))
                return nullptr;
            player->CurrenciesNds.AddNextBonus(0);
            auto profile = request.In().Profiles.Add(player);
            return profile;
        }

        // Makes the account and its player but does not enter the world with it: the session stays
        // as it was until a login follows. The checks that can refuse come first, so that no hash
        // is made for a request that fails them.
        Outcome Register(Request& request, const std::string& login, const std::string& password,
                         const std::string& firstName, const std::string& lastName, const std::string& email)
        {
            if (const auto check = CheckNew(login, password); !check.IsDone())
                return check;
            if (const auto check = CheckWelcome(request); !check.IsDone())
                return check;
            if (request.In().TakenLogins.Holds(AskerOf(request)))
                return AskedTooOften;
            if (request.In().Accounts.Find(login))
                return RefuseTaken(request);
            return request.Later([password] { return HashOf(password); },
                                 [=](Request& request, const std::string& hash)
                                 {
                                     const auto profile = AddPlayer(request, login, hash);
                                     // The login was free before the password was hashed, but
                                     // another request may have taken it in the meantime.
                                     // Accounts.Add, called in AddPlayer, has the last word.
                                     if (!profile)
                                         return Denied("this login is taken");
                                     auto& account = profile->Player->Account;
                                     account.FirstName = firstName;
                                     account.LastName = lastName;
                                     account.Email = email;
                                     return Done;
                                 });
        }

        // Takes leave of the player that the session still has, so it has to run before BeginAnew
        // puts another or none in his place. Logout calls it, and so does Enter when somebody logs
        // in as another player over the same connection.
        void Leave(Request& request)
        {
            // The times of the bosses are set only for a player who is in the world and has a map.
            if (request.By().IsInWorld && request.Me().Map->Exists())
                Bosses::SetTimes(request);
            auto& account = request.Player().Account;
            account.Online = false;
            account.LastExitGame = Times::Now;
            account.LastExitDateTime = DateTime::UtcNow();
            request.In().Online.erase(request.Me().Id());
            request.In().Accounts.NoteVisit(request.Me().Id(), request.By().From); // he may have been here for weeks
            // Who says goodbye has his messages; a connection that just ends may have lost the last ones.
            auto& messages = request.In().Messages;
            messages.Confirm(request.Me().Id(), Times::Now - (request.By().IsGone ? Messages::Doubt : 0));
            messages.Forget(request.Me().Id());
        }

        // Whole days since the clock's zero, rounded down: second 86'399 is still day 0 and second
        // 86'400 begins day 1. No time zone is added, so the day turns at the same moment for all
        // players.
        int DayOf(int second)
        {
            return second / 86'400;
        }

        // Weeks begin on Monday; the global clock began on a Wednesday.
        int WeekOf(int second)
        {
            // With that Wednesday as day 0, Sunday is day 4 and (4 + 2) / 7 gives week 0, while
            // Monday is day 5 and (5 + 2) / 7 gives week 1.
            return (DayOf(second) + 2) / 7;
        }

        // What was said to all who share a room with him while he was away. His client knows what he has heard already.
        void SendRooms(Request& request)
        {
            const auto& player = request.ReadPlayer();
            // A set, because the names can coincide: without a brigade the third name equals the
            // second, and the room would otherwise be sent twice. An empty name can get in as well
            // and is skipped when the rooms are sent.
            std::set<std::string> rooms{player.Brigada, player.SocialMap, player.SocialMap + player.Brigada};
            // Without a social map the name of the place would stand alone, and all players who
            // have no map would share that room.
            if (!player.SocialMap.empty())
                for (const auto place : ValuesOf<EBiom>())
                    rooms.insert(player.SocialMap + NameOf(place));
            for (const auto& room : rooms)
                if (auto said = request.In().Messages.OfChannel(room); !room.empty() && !said.empty())
                    request.Send(EventCode::ChatMessages, ChatMessagesList{room, std::move(said)});
        }

        // The peer is this player from now on. Who was it before has lost the connection, or plays on another device.
        Outcome Enter(Request& request, const Ref<Profile>& profile)
        {
            auto& world = request.In();
            auto& session = request.By();
            // Asked before anything is changed, so a blocked account leaves the session with the
            // player that it had.
            if (profile->Player->Account.Banned)
                return {EErrorCode::UserBlocked, "this account is blocked"};
            // Needs the former player still in the session, so it stands before BeginAnew. Who
            // logs in again as the same player does not leave first.
            if (session.Me && session.Me != profile)
                Leave(request);
            // The peer that had this player until now has to be noted before the entry in Online
            // is overwritten below. The same peer logging in again replaces nobody.
            if (const auto before = world.Online.find(profile->Id());
                before != world.Online.end() && before->second != session.Peer)
                request.Replaced = before->second;

            // From here on the request speaks for the new player. The calls below that take only
            // the request depend on it, so none of them may move above this line.
            session.BeginAnew(profile);
            world.Online[profile->Id()] = session.Peer;
            world.Accounts.NoteVisit(profile->Id(), session.From);
            auto& account = profile->Player->Account;
            // Both comparisons need the time of the last login, so they stand before LastEnterGame
            // is set to now. The count of deleted heroes starts again with the first login of a
            // new week.
            if (WeekOf(account.LastEnterGame) != WeekOf(Times::Now))
                profile->Player->HeroDeletes = 0;
            // Counts days with a login, not logins: two on one day add one at most, while one at
            // second 86'399 and the next at 86'400 fall on different days.
            if (DayOf(account.LastEnterGame) != DayOf(Times::Now))
                ++account.DaysInGame;
            GiveReferralCode(request);
            PayThanks(*profile);
            Career::Mend(request);
            CountFriends(*profile);
            Ratings::BeginPeriods(world, *profile);
            if (profile->CurrentHero())
                Ratings::SetPower(request);
            NameFirstMap(request);
            account.Online = true;
            account.LastEnterGame = Times::Now;
            account.LastEnterDateTime = DateTime::UtcNow();
            // Worked out anew at each login, so a login that is taken off the list loses the mark
            // when its player next enters.
            account.Admin = IsListed(world, account.Login);

            Log::Write(fmt::format("{} logs in as player {}", WhoIs(session), profile->Id()));

            request.SendValue(EventCode::Time, Times::Now);
            request.Send(EventCode::UpdateDomainConfiguration, DomainConfiguration::Create(),
                         EParameterCode::DomainConfiguration);
            // Sent after the account's fields have been set above, so that the client's copy
            // already has the new day count, times and rights.
            SendProfile(request);
            Career::GiveFlagBox(request);
            SendInventory(request);
            request.Send(EventCode::Archetype, ArchetypeOf(*profile->Player));
            FindInvites(request);
            request.Send(EventCode::Friends, *profile->Friends);
            SendRooms(request);
            // The missed messages travel in the same kind of list as those of the rooms, with the
            // player's own id where a room has its name.
            if (auto missed = world.Messages.TakeUndelivered(profile->Id()); !missed.empty())
                request.Send(EventCode::ChatMessages, ChatMessagesList{profile->Id(), std::move(missed)});
            return Done;
        }

        Outcome EnterAs(Request& request, const Accounts::Account& account)
        {
            // An account can be found while its player cannot. That is answered as a failure and
            // not as a refusal, since the login itself was right.
            const auto profile = request.In().Profiles.Get(account.Player);
            return profile ? Enter(request, profile) : Failed("this account has no player");
        }

        // The first login of a device: its password alone makes the account, or finds it again.
        Outcome LoginFirst(Request& request, const std::string& password)
        {
            // The same limits as in CheckNew, but there is no login to look at. An overlong
            // password is turned away here, before any work is spent on it.
            if (!StringExtensions::IsValidPassword(password) || password.size() > LongestPassword)
                return Invalid("this password is too short or too long");
            // Two things made from one password: First finds the account again, and Hash is stored
            // if a new one has to be made.
            struct Keys
            {
                Bytes First;
                std::string Hash;
            };
            // Both are made at once, before it is known whether the account exists; for a known
            // device the hash goes unused. The accounts are captured by reference and have to
            // outlive this work.
            return request.Later([password, &accounts = request.In().Accounts]
                                 { return Keys{accounts.FirstKey(password), HashOf(password)}; },
                                 [](Request& request, const Keys& keys)
                                 {
                                     auto& accounts = request.In().Accounts;
                                     // Looked up before CheckWelcome, so a device that has its
                                     // account gets in even when its address or the disk allows no
                                     // new players.
                                     if (const auto known = accounts.FindFirst(keys.First))
                                         return EnterAs(request, *known);
                                     if (const auto check = CheckWelcome(request); !check.IsDone())
                                         return check;
                                     const auto profile = AddPlayer(request, accounts.NewLogin(), keys.Hash);
                                     if (!profile)
                                         return Failed("try again");
                                     // Ties the key to the new player. Without it the next login
                                     // with this password would find nothing and make one more
                                     // account. It comes before Enter, so the tie holds even if
                                     // entering fails.
                                     accounts.SetFirst(profile->Id(), keys.First);
                                     return Enter(request, profile);
                                 });
        }

        // What was typed stays out of the log: it may be a password in the wrong field.
        Outcome RefuseLogin(Request& request, const std::string& login, const std::optional<Accounts::Account>& account)
        {
            // Each refusal after the check counts, for a login that nobody has as well as for a
            // wrong password. The answer below is the same for both, and only the log tells them
            // apart, by the player's id.
            request.In().LoginBrake.OnWrong(request.By().From, login);
            Log::Write(fmt::format("{} fails to log in as {}", WhoIs(request.By()),
                                   account ? "player " + account->Player : "somebody unknown"));
            return Denied("no such login, or another password");
        }

        // An unknown login takes as long as a wrong password, so that nobody can find out who plays here.
        Outcome Login(Request& request, const std::string& login, const std::string& password)
        {
            // Has to come before the search for an account: this word is no login but the sign of
            // a device that has none yet.
            if (login == NoLoginYet)
                return LoginFirst(request, password);
            const auto from = request.By().From;
            const auto account = request.In().Accounts.Find(login);
            // The brake is also told whether this account has been seen at this address before.
            // Enter and Leave note those visits.
            const bool isKnown = account && request.In().Accounts.IsKnownAt(account->Player, from);
            if (request.In().LoginBrake.Holds(from, login, isKnown))
                return Denied("too many wrong passwords: wait a minute");
            // A copy, for two uses: the check can run without touching the accounts, and the step
            // after it can see whether the stored hash is still the one that was checked.
            const auto hash = account ? account->Password : std::string();
            const auto check = [hash, password]
            {
                // Made once, at the first unknown login, and kept. Made anew each time, it would
                // add the cost of hashing to that of checking, and an unknown login would take
                // longer than a wrong password. The language has it made only once even if several
                // checks begin together.
                static const auto nobody = HashOf("nobody has this one");
                return IsRight(hash.empty() ? nobody : hash, password);
            };
            return request.Later(check,
                                 [login, hash](Request& request, bool isRight)
                                 {
                                     // It may have been changed meanwhile.
                                     const auto account = request.In().Accounts.Find(login);
                                     // A right password is not enough. Without an account there is
                                     // nobody to enter as, even if the words match the hash kept
                                     // for unknown logins, and a hash that has changed since means
                                     // that an outdated password was checked.
                                     if (!isRight || !account || account->Password != hash)
                                         return RefuseLogin(request, login, account);
                                     // Only a login by name comes through here; LoginFirst goes to
                                     // EnterAs directly and leaves its key in place.
                                     request.In().Accounts.EndFirst(account->Player);
                                     return EnterAs(request, *account);
                                 });
        }

        // The request says who somebody is and brings no proof that could be checked: to believe it would let anybody
        // in as anybody.
        Outcome RefuseSocialAuth(Request&, const SocialAuth&)
        {
            return Denied("this server cannot check a sign-in by another service");
        }

        // Gives the player a new login and password together. A developer who keeps his login
        // passes the test of rights below, so he can still change his password.
        Outcome ChangeLogin(Request& request, const std::string& login, const std::string& password)
        {
            if (const auto check = CheckNew(login, password); !check.IsDone())
                return check;
            // Whoever registered the old one would have the rights.
            if (IsListed(request.In(), request.ReadPlayer().Account.Login) &&
                request.ReadPlayer().Account.Login != login)
                return Denied("this login has the rights of a developer: take it out of the server's settings first");
            if (request.In().TakenLogins.Holds(AskerOf(request)))
                return AskedTooOften;
            return request.Later([password] { return HashOf(password); },
                                 [=](Request& request, const std::string& hash)
                                 {
                                     // The player was there when the request came, but he may have
                                     // logged out while the password was being hashed. The lines
                                     // below need him.
                                     if (!request.By().Me)
                                         return Denied("log in first");
                                     // Whether the login is free is decided here and not by an
                                     // earlier search, so nothing can come between the question
                                     // and the change. A refusal counts against the asker.
                                     if (!request.In().Accounts.Change(request.Me().Id(), login, hash))
                                         return RefuseTaken(request);
                                     // The profile has its own copy of the login, and Enter reads
                                     // the rights from that copy. It changes only after the
                                     // accounts have accepted the new one, so that the two stay
                                     // alike.
                                     request.Player().Account.Login = login;
                                     request.Answer(EParameterCode::LoginReg, login);
                                     request.Answer(EParameterCode::Password, password);
                                     return Done;
                                 });
        }

        Outcome Logout(Request& request)
        {
            // Leave works on the session's player, so the session is emptied only afterwards.
            Leave(request);
            request.By().BeginAnew(nullptr);
            return Done;
        }

        Outcome GetProfile(Request& request)
        {
            SendProfile(request);
            return Done;
        }

        Outcome GetInventory(Request& request)
        {
            SendInventory(request);
            return Done;
        }

        Outcome TellTime(Request& request, int)
        {
            request.SendValue(EventCode::Time, Times::Now);
            return Done;
        }

        Outcome AnswerPing(Request& request, Ping ping)
        {
            ++ping.Count;
            request.Answer(EParameterCode::BsonData, ping);
            return Done;
        }

        Outcome SetStatus(Request& request, const GameState& state)
        {
            request.By().Place = state;
            auto& maps = request.In().SocialMaps;
            // Either of the two screens counts, so going from one to the other keeps the watch.
            // Any other screen ends it.
            const bool isLooking =
                state.SubScreen == ESubScreen::SocialMap || state.SubScreen == ESubScreen::SocialMapTitan;
            if (!isLooking)
                maps.Unwatch(request.Me().Id());
            else if (const auto& map = request.ReadPlayer().SocialMap; !map.empty())
                maps.Watch(request.Me().Id(), map); // after a lost connection he does not ask for it again
            return Done;
        }

        Outcome SetTutorial(Request& request, const TutorialOptoins& options)
        {
            // The step comes from the client as a number and need not be one that the enum has. It
            // is checked before anything is stored.
            if (!IsMember(options.TutorialStep))
                return Invalid("there is no such step");
            auto& tutorial = request.Player().Tutorial;
            // Kept before the options are overwritten as a whole. A player at step 5 whose client
            // sends step 3 stays at 5 but gets the other options as sent; a developer goes back to
            // 3.
            const auto reached = tutorial.TutorialStep;
            tutorial = options;
            if (!request.IsDeveloper())
                tutorial.TutorialStep = std::max(reached, options.TutorialStep); // the story does not begin again
            request.Send(EventCode::TutorialOptoins, tutorial);
            return Done;
        }

        Outcome ReportDevice(Request& request, const DeviceStatistic& report)
        {
            return request.In().DeviceReports.Save(request.Me().Id(), report) ? Done : Invalid("this is too long");
        }

        Outcome Survey(Request& request, int points)
        {
            auto& account = request.Player().Account;
            // Asked before the count and the time of the last survey are changed, as IsCanOpros
            // belongs to the same account and may depend on them.
            if (points < 0 || !account.IsCanOpros())
                return Denied("there is no survey now");
            ++account.Opros;
            account.LastOpros = Times::Now;
            request.Send(EventCode::Account, account);
            const auto promised = Lootbox::GetOpros();
            // When the box can't be given, its worth is paid in gold instead. Only then are the
            // currencies sent from here.
            if (!GiveBox(request, promised).IsDone())
            {
                request.Player().AddGold(GoldInPlaceOf(request, *promised), ECurrencySource::Loot);
                SendCurrencies(request);
            }
            return Done;
        }
    }

    void SendProfile(Request& request)
    {
        // The places in the ratings are looked for only once this session's NextPlaces has come,
        // and before the profile goes out. Until then it is sent without a new search.
        if (Times::Now >= request.By().NextPlaces)
            Ratings::FindPlaces(request);
        request.Send(EventCode::PlayerProfile, request.ReadPlayer(), EParameterCode::ProfileData);
    }

    void SendInventory(Request& request)
    {
        request.Send(EventCode::UpdateInventory, request.Me().Inventory.Read(), EParameterCode::InventoryData);
    }

    void AddAccountRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        // The keys stand in the order of the handler's parameters after the request: LoginReg
        // becomes login, Password becomes password, and so on. Four of these five are plain
        // strings of the same type, as is the last, so two keys that change places would still
        // compile.
        table.Add<Key::LoginReg, Key::Password, Key::UserFirstName, Key::UserLastName, Key::Email>(
            Code::Registration, EAsker::Anybody, &Register);
        table.Add<Key::LoginReg, Key::Password>(Code::Login, EAsker::Anybody, &Login);
        table.Add<Key::LoginReg, Key::Password>(Code::ChangeLogin, EAsker::Player, &ChangeLogin);
        // KeepsProfiles marks requests whose handlers here never ask for the writable player.
        // GetProfile lacks it although it only sends, because SendProfile may first look for
        // places in the ratings. A handler that begins to change the player has to lose the mark.
        table.Payload(Code::SocialAuth, EAsker::Anybody, &RefuseSocialAuth).KeepsProfiles = true;
        // EAsker::Player is for handlers that use request.Me() or the player's data without asking
        // whether there is one, as Logout does. Those open to anybody have to manage without a
        // player.
        table.Add<>(Code::Logout, EAsker::Player, &Logout);
        table.Add<>(Code::GetProfile, EAsker::Player, &GetProfile);
        table.Add<>(Code::GetInventory, EAsker::Player, &GetInventory).KeepsProfiles = true;
        table.Id(Code::Time, EAsker::Anybody, &TellTime).KeepsProfiles = true;
        table.Payload(Code::Ping, EAsker::Anybody, &AnswerPing).KeepsProfiles = true;
        table.Payload(Code::GameStatus, EAsker::Player, &SetStatus).KeepsProfiles = true;
        table.Payload(Code::TutorialOptoins, EAsker::Player, &SetTutorial);
        table.Payload(Code::DeviceStatisticAdd, EAsker::Player, &ReportDevice).KeepsProfiles = true;
        table.Id(Code::Opros, EAsker::Player, &Survey);
    }
}
