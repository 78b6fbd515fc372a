/*
 * Moves the clock over the turn of a month and checks that the prizes of the ratings are paid
 * once, to players who are away too, and that the ratings then begin anew. PlayAs gives a player
 * his standing, and CrossInto passes the time and lets the server finish its work. Standings are
 * set on the 16th, so they belong to the month that ends when the test crosses into the 1st.
 */
#include "common/player/heroes/Character.h"
#include "common/protocol/requests/RatingQuery.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/protocol/results/UserListResult.h"
#include "common/terra/Location.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    namespace
    {
        class RatingsTest : public ServerTest
        {
        protected:
            static constexpr int Day = 86'400, Round = 600;

            // The game's clock counts seconds from a global start; they are scaled to ticks
            // because DateTime takes those.
            static DateTime::Fields Today()
            {
                return DateTime{(Times::GlobalStartConst + Times::Now) * Times::TicksInGlobalSecond}.Split();
            }

            // To a round after the beginning of the next such day.
            void CrossInto(int day)
            {
                const auto reached = Today();
                // At 13:20:30 this passes 86400 - 46800 - 1200 - 30 + 600 = 38970 seconds and
                // arrives at 00:10:00 of the next day. The whole days added below keep that hour.
                // At least one midnight is crossed, even if today already is the day asked for.
                Pass(Day - reached.Hour * 3600 - reached.Minute * 60 - reached.Second + Round);
                while (Today().Day != day)
                    Pass(Day);
                Server->Wake();
                for (int turn = 0; turn < 100; ++turn) // what players share is done piece by piece
                    Server->Run(0);
            }

            TestClient& PlayAs(const std::string& name, int power, int targets)
            {
                auto& client = Play(name);
                Arrange(client,
                        [&](Profile& profile)
                        {
                            profile.Player->Rating.CpMonth.Set(power);
                            profile.Player->Rating.Main.Set(targets);
                        });
                return client;
            }
        };
    }

    TEST_F(RatingsTest, EachPeriodIsPaidOnceAndThenAllBeginAnew)
    {
        CrossInto(16);
        auto& anna = PlayAs("anna", 900'000, 5);
        auto& bert = PlayAs("bert", 800'000, 9);
        auto& carl = PlayAs("carl", 700'000, 0);
        // New players may own some of these already, so the prizes are measured against the
        // amounts at the start.
        const int crystals = Money(anna, ECurrency::Crystal), keys = Money(anna, ECurrency::BossKeys);
        const auto carlId = ProfileOf(carl)._id;
        for (auto* client : {&bert, &carl})
            Arrange(*client,
                    [&](Profile& profile)
                    {
                        profile.Player->Location = ELocation::L5Shahty;
                        profile.Player->Rating.Days.Set(client == &carl ? 180 : 3);
                    });
        carl.Disconnect();
        ASSERT_TRUE(Until([&] { return !Server->In().Online.contains(carlId); }));
        Server->In().Database.Write("DELETE FROM visits WHERE player = ?", carlId); // he has left the game

        CrossInto(1);
        const auto ofDays = LocationTypeData::Type(ELocation::L5Shahty)->RewardDays;
        EXPECT_EQ(Money(bert, ofDays), 1);
        EXPECT_EQ(Server->In().Profiles.Get(carlId)->Player.Read().Currencies.GetMoney(ofDays), 0);
        // Since carl is away, his prizes wait as a single entry in the news of his ledger. The
        // ring is looked for after he has logged in again.
        EXPECT_EQ(Server->In().Profiles.Get(carlId)->Ledger.Read().News.size(), 1U) << "of both his prizes";
        EXPECT_EQ(Money(anna, ECurrency::ChaosRing), 1);
        EXPECT_EQ(Money(anna, ECurrency::BossKeys), keys + 1);
        EXPECT_EQ(Money(anna, ECurrency::Crystal), crystals + 20);
        // In this rating bert leads with 9 against 5, while anna leads the monthly one with
        // 900,000.
        EXPECT_EQ(ProfileOf(bert).Bonuses.Count(EBonus::RatingMain1), 1);
        EXPECT_EQ(ProfileOf(bert).Rating.Main.Value, 0);
        EXPECT_EQ(ProfileOf(anna).Rating.CpMonth.Value, 0);
        EXPECT_EQ(ProfileOf(anna).Rating.CpMonth.Place, 0) << "who has nothing to show passes for the first";

        const int paid = Money(anna, ECurrency::ChaosRing);
        // No server runs while the sixty days pass. The new one has to catch up from what was
        // stored, without paying anna a second time.
        Server.reset();
        Pass(60 * Day);
        Start();
        CrossInto(3);
        Reconnect(carl);
        EXPECT_EQ(Login(carl, "carl", "password"), EErrorCode::Ok);
        const auto away = ProfileOf(carl);
        EXPECT_EQ(away.Currencies.GetMoney(ECurrency::ChaosRing), 1) << "he was the third of the first month";
        EXPECT_EQ(away.Rating.CpMonth.Value, away.Characters[0]->CP);
        EXPECT_EQ(away.Rating.CpMonth.Place, 1);
        Reconnect(anna);
        EXPECT_EQ(Login(anna, "anna", "password"), EErrorCode::Ok);
        EXPECT_EQ(Money(anna, ECurrency::ChaosRing), paid);
    }

    TEST_F(RatingsTest, AWinnerWhoseProfileIsDamagedTakesNoPrizeFromTheOthers)
    {
        CrossInto(16);
        auto& anna = PlayAs("anna", 900'000, 5);
        const auto bertId = ProfileOf(PlayAs("bert", 800'000, 9))._id;
        Server.reset();
        Start();
        // The restart comes first so that bert's profile is no longer held in memory from his
        // login and has to be read from the damaged row.
        Server->In().Database.Write("UPDATE documents SET bytes = x'00' WHERE owner = ? AND name = 'player'", bertId);
        Reconnect(anna);
        ASSERT_EQ(Login(anna, "anna", "password"), EErrorCode::Ok);
        CrossInto(1);
        EXPECT_EQ(Money(anna, ECurrency::ChaosRing), 1);
    }
}
