/*
 * Plays the wars over locations from the side of a client: a player lands somewhere, time passes,
 * and the tests read what that did to the wars, to his purse and to his ratings. Questions go out
 * as requests, and the answers are read from the events that the client has received. Where a
 * state would take too long to reach by play, a test edits the server's own wars or the player's
 * profile first. Such edits to the wars are followed by a save of the documents before play goes
 * on. Several tests also stop the server, let time pass and start it again.
 */
#include "common/operations/LocationWar.h"
#include "common/operations/LocationWars.h"
#include "common/player/shop/StarterPack.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/people/SocialInvite.h"
#include "common/protocol/results/ListContainer.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/terra/Location.h"
#include "common/terra/holding/PlayerLocations.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    namespace
    {
        class WarsTest : public ServerTest
        {
        protected:
            // Sends a new request at each call, so the war it returns is as the server sees it
            // now, and it can be polled inside Until. It uses EXPECT because gtest allows ASSERT
            // only in functions that return void. Callers dereference the result without a check.
            Ref<LocationWar> WarOver(TestClient& client, ELocation place)
            {
                EXPECT_EQ(Ask(client, OperationCode::LocationWars,
                              {{ToNumber(EParameterCode::Id), ToNumber(ELocation::L5Kovcheg)}}),
                          EErrorCode::Ok);
                return client.Event<LocationWars>(EventCode::LocationWars).GetWar(place);
            }

            // Hands back the server's answer instead of checking it, since the tests need refused
            // landings as much as granted ones.
            EErrorCode Land(TestClient& client, ELocation place)
            {
                return AskWith(client, OperationCode::GetTerra, GetTerraCommand{"", place});
            }

            int Lives(TestClient& client) { return ProfileOf(client).Currencies.GetLifes(); }
        };
    }

    TEST_F(WarsTest, WhoHasLeftHisMapChoosesTheNextOneAndPaysForIt)
    {
        auto& ann = PlayOnMap("Ann");
        ASSERT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(ann).CurrentTerra, "");
        // Read after the map has been left, so that the difference below is the price of the
        // landing alone.
        const int lives = Lives(ann);

        EXPECT_EQ(WarOver(ann, ELocation::L5Kovcheg1)->State, EWarState::Battle) << "it borders on the players' camp";
        ASSERT_EQ(Land(ann, ELocation::L5Kovcheg1), EErrorCode::Ok);
        EXPECT_EQ(MapOf(ann)->Location, ELocation::L5Kovcheg1);
        EXPECT_EQ(Lives(ann), lives - 1);

        // Behind the front it takes power, and the first who lands begins the war.
        EXPECT_EQ(WarOver(ann, ELocation::L5Kovcheg5)->State, EWarState::BossWin);
        // Ten is refused, and one more is enough and leaves 1: the price is ten, and the last
        // point of power may not be spent.
        Give(ann, ECurrency::Power, 10);
        EXPECT_EQ(Land(ann, ELocation::L5Kovcheg5), EErrorCode::OperationFailed);
        EXPECT_EQ(MapOf(ann)->Location, ELocation::L5Kovcheg1) << "a refusal leaves him where he is";
        Give(ann, ECurrency::Power, 1);
        EXPECT_EQ(Land(ann, ELocation::L5Kovcheg5), EErrorCode::Ok);
        EXPECT_EQ(Money(ann, ECurrency::Power), 1);
        EXPECT_EQ(WarOver(ann, ELocation::L5Kovcheg5)->State, EWarState::Battle);
        EXPECT_EQ(WarOver(ann, ELocation::L5Kovcheg1)->BossesFlags, 1) << "he has left that land";

        // The war over L5Kovcheg1 is in battle, so the price is a life as before. With one life
        // left the landing is refused, so the last one is kept here too.
        Arrange(ann, [](Profile& profile) { profile.Player->Currencies.SetLifes(1); });
        EXPECT_EQ(Land(ann, ELocation::L5Kovcheg1), EErrorCode::OperationFailed);
    }

    // He sees all but the players' camp as the bosses' land until he has been there.
    TEST_F(WarsTest, ANewcomerPaysWhatHisMapShows)
    {
        auto& ann = PlayOnMap("Ann");
        Arrange(ann,
                [](Profile& profile)
                {
                    // Without a rating entry for the camp he counts as someone who has never been
                    // there, and the neighbouring land is shown to him as the bosses'.
                    std::erase_if(profile.Player->Locations->LocationsRating,
                                  [](const auto& place) { return place->Id == ELocation::L5KovchegPlayers; });
                });
        const int lives = Lives(ann);
        Give(ann, ECurrency::Power, 11);
        ASSERT_EQ(Land(ann, ELocation::L5Kovcheg1), EErrorCode::Ok);
        // 11 - 10 = 1: he has paid in power, although the war is in battle and others pay a life
        // for the same landing.
        EXPECT_EQ(Money(ann, ECurrency::Power), 1);
        EXPECT_EQ(Lives(ann), lives);
        EXPECT_EQ(WarOver(ann, ELocation::L5Kovcheg1)->State, EWarState::Battle) << "the war itself goes on";
    }

    TEST_F(WarsTest, AWarIsDecidedByItsEndAndTheFrontMoves)
    {
        auto& ann = PlayOnMap("Ann");
        {
            Server->In().Wars->GetWar(ELocation::L5Kovcheg1)->PlayersFlags = 15; // the bosses get one a day
            Server->In().Documents.Save();
        }
        // Lets the full length of the war pass. The fifteen flags set above have to outnumber
        // those that the bosses gather in that time.
        Pass(LocationTypeData::Type(ELocation::L5Kovcheg1)->Time);
        // The server decides the war in its own time, so the state is asked for again and again
        // until it changes.
        ASSERT_TRUE(Until([&] { return WarOver(ann, ELocation::L5Kovcheg1)->State == EWarState::PlayersWin; }));
        EXPECT_EQ(WarOver(ann, ELocation::L5Kovcheg3)->State, EWarState::Battle) << "the next one towards the bosses";
    }

    TEST_F(WarsTest, AWarThatEndsWhileTheServerRestsIsDecidedWhenHeLooks)
    {
        // The client is not kept in a variable, because clearing Clients below would leave the
        // reference dangling.
        PlayOnMap("Ann");
        Clients.clear();
        Server.reset();
        // The war ends while no server is running, and the extra day puts that end well into the
        // past.
        Pass(LocationTypeData::Type(ELocation::L5Kovcheg1)->Time + Times::Day);
        Start();
        auto& ann = Connect();
        ASSERT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
        // Who wins is left open here; what counts is that the war is not still in battle at the
        // first look.
        EXPECT_NE(WarOver(ann, ELocation::L5Kovcheg1)->State, EWarState::Battle);
    }

    TEST_F(WarsTest, TheBossesGetTheirFlagsOfDaysThatTheServerHasMissed)
    {
        auto& ann = PlayOnMap("Ann");
        const auto flags = [&] { return WarOver(ann, ELocation::L5Kovcheg1)->BossesFlags; };
        Pass(600);
        // A day has to be on record before the clock jumps, because the missed days are counted
        // from it.
        ASSERT_TRUE(Until([&] { return Server->In().Wars.Read().Day > 0; }));
        EXPECT_EQ(flags(), 0) << "the first day of a new server";
        // Three days at one flag a day make the three flags expected below.
        Pass(3 * 86'400);
        EXPECT_TRUE(Until([&] { return flags() == 3; })) << flags();
    }

    TEST_F(WarsTest, AVisitDoesNotUndoAVictory)
    {
        auto& ann = PlayOnMap("Ann");
        {
            // The reference is const, but the war behind it is the server's own and can be
            // changed.
            const auto war = Server->In().Wars->GetWar(ELocation::L5Kovcheg1);
            war->SetState(EWarState::PlayersWin);
            Server->In().Documents.Save();
        }
        Give(ann, ECurrency::Power, 11);
        ASSERT_EQ(Land(ann, ELocation::L5Kovcheg1), EErrorCode::Ok);
        // Landing on the bosses' land begins a war, as the first test shows. The same landing must
        // not reopen a war that the players have won.
        EXPECT_EQ(WarOver(ann, ELocation::L5Kovcheg1)->State, EWarState::PlayersWin);
    }

    TEST_F(WarsTest, HisDaysAndFlagsEndWithTheLocationAndItsTargetsCountOn)
    {
        auto& ann = PlayOnMap("Ann");
        Arrange(ann,
                [](Profile& profile)
                {
                    auto& player = *profile.Player;
                    player.Rating.Days.Set(7);
                    player.Rating.Main.Set(5);
                    // The pack begins on day 7 and three more days follow, so the count stands at
                    // 10 when he lands. Of the seven days bought, 7 - 3 = 4 are left. Beginning it
                    // after the Add would leave all seven.
                    StarterPack::Begin(player);
                    player.Rating.Days.Add(3);
                    player.GetCurrentCharacter()->Rating.Flags.Set(9);
                    profile.Map->EditHolding().Targets->TargetMain = 20;
                });
        ASSERT_EQ(Land(ann, ELocation::L5Kovcheg1), EErrorCode::Ok);
        const auto player = ProfileOf(ann);
        EXPECT_EQ(player.Rating.Days.Value, 0);
        // The current count starts again at 0, while the highest one, 7 + 3 = 10, stays.
        EXPECT_EQ(player.Rating.Days.Max, 10);
        EXPECT_EQ(StarterPack::GetDaysLeft(player), 4) << "it is bought for seven days in all";
        // The 5 he had and the 20 from the targets of the land he leaves.
        EXPECT_EQ(player.Rating.Main.Value, 25);
        EXPECT_EQ(player.Characters.front()->Rating.Flags.Value, 0);
    }

    // What the lists of the best tell is renewed with each day.
    TEST_F(WarsTest, ADayRenewsHisEntry)
    {
        auto& ann = PlayOnMap("Ann");
        ASSERT_EQ(Land(ann, ELocation::L5Kovcheg1), EErrorCode::Ok);
        Pass(600);
        // Asked before the list, so that the new day has reached his entry by the time the list is
        // read. The entry itself dates from the landing.
        ASSERT_EQ(Ask(ann, OperationCode::GetDayReport), EErrorCode::Ok);
        ASSERT_EQ(
            Ask(ann, OperationCode::LocationPlayers, {{ToNumber(EParameterCode::Id), ToNumber(ELocation::L5Kovcheg1)}}),
            EErrorCode::Ok);
        const auto best = ann.Event<Ref<LocationWar>>(EventCode::LocationWar)->PlayersByCP;
        ASSERT_EQ(best.size(), 1u);
        EXPECT_EQ(best.front()->Days, 1);
    }

    // Bosses and operations grow with their number.
    TEST_F(WarsTest, WhoHasStoppedPlayingCountsNoLonger)
    {
        constexpr int day = 86'400;
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        Give(bob, ECurrency::Power, 11);
        for (auto* client : {&ann, &bob})
            ASSERT_EQ(Land(*client, ELocation::L5Kovcheg1), EErrorCode::Ok);
        Pass(10 * day);
        ASSERT_EQ(Ask(ann, OperationCode::Logout), EErrorCode::Ok);
        // Counts the entries in the server's own war, so that no request from a client is needed.
        const auto count = [&] { return Server->In().Wars.Read().GetWar(ELocation::L5Kovcheg1)->Players.size(); };
        Server->DoChores();
        // The check comes before the two days pass, so it sees 0, 2, 4 and 6 days since the
        // logout. The check after the loop sees 8, and by then Ann is dropped. The ten days before
        // her logout do not count against her.
        for (int days = 2; days <= 8; days += 2) // more at once would be a rest of the server
        {
            EXPECT_EQ(count(), 2u) << days;
            Pass(2 * day);
            Server->Run(0);
            Server->DoChores();
        }
        EXPECT_EQ(count(), 1u) << "he who is here stays";
    }

    // The rounds that his party has missed are played before he can log in: its enemies would be as weak as for nobody.
    TEST_F(WarsTest, WhoComesBackAfterALongRestOfTheServerHasCountedAllTheTime)
    {
        auto& ann = PlayOnMap("Ann");
        ASSERT_EQ(Land(ann, ELocation::L5Kovcheg1), EErrorCode::Ok);
        Pass(12 * Times::Minute); // until the time is kept
        Server->DoChores();
        Server->Run(0);
        Clients.clear();
        Server.reset();
        // Longer than the eight days after which a player who stays away is dropped in the test
        // above, so the entry survives only if the server's rest is not held against her.
        Pass(9 * Times::Day);
        Start();
        // Nobody has logged in yet: the entry has to be there before she comes back.
        Server->Run(2);
        EXPECT_EQ(Server->In().Wars.Read().GetWar(ELocation::L5Kovcheg1)->Players.size(), 1U);
    }

    TEST_F(WarsTest, AFriendWhoPlaysInvites)
    {
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        const auto bobs = ProfileOf(bob)._id;
        Arrange(ann,
                [&](Profile& profile)
                {
                    // The friendship is entered on Ann's side alone, and Bob's list is left as it
                    // is.
                    auto known = MakeRef<Friend>();
                    known->Id = bobs;
                    known->State = EFriendState::Friend;
                    profile.Friends->Friends.push_back(known);
                });
        const auto invites = [&](ELocation place)
        {
            EXPECT_EQ(Ask(ann, OperationCode::GetInvites, {{ToNumber(EParameterCode::Id), ToNumber(place)}}),
                      EErrorCode::Ok);
            return ann.Event<ListContainer<SocialInviteInfo>>(EventCode::SocialInvites).List;
        };
        EXPECT_TRUE(invites(MapOf(bob)->Location).empty()) << "they live side by side already";
        ASSERT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::Ok);
        // Sends no request: it reads the friend list that the client has already received.
        const auto marks = [&ann] { return ann.Event<FriendList>(EventCode::Friends).Invites.size(); };
        EXPECT_EQ(marks(), 1u) << "on the planet, where she chooses her next land";
        const auto here = invites(MapOf(bob)->Location);
        ASSERT_EQ(here.size(), 1u);
        EXPECT_EQ(here.front().Invite->Id, bobs);
        EXPECT_EQ(here.front().Invite->State, EFriendState::Friend);
        EXPECT_TRUE(invites(ELocation::L5Kovcheg5).empty());

        const auto him = ProfileOf(bob);
        const auto map = Server->In().SocialMaps.Get(him.SocialMap);
        // Adds a full PlayersLimit of strangers on top of those already in Bob's group, so it is
        // full however many were there. For a group without him the loop condition fails at once.
        for (const auto& group : map->Edit().Players)
            for (int i = 0; group->GetSocmapPlayer(him) && i < SocialMapPlayers::PlayersLimit; ++i)
                group->Players.emplace_back(MakeRef<SocialMapPlayer>())->Id = fmt::format("player {}", i);
        EXPECT_EQ(invites(MapOf(bob)->Location).front().Invite->State, EFriendState::WaitApprove) << "no place is left";

        EXPECT_EQ(Ask(bob, OperationCode::Logout), EErrorCode::Ok);
        // The result is not needed. Since marks asks for nothing itself, this exchange lets the
        // client take in what the server has sent since Bob's logout.
        WarOver(ann, ELocation::L5Kovcheg1);
        EXPECT_EQ(marks(), 0u) << "he has gone";
    }
}
