/*
 * Plays several clients against a test server and checks what one player's request does to
 * another: gifts, friends, player lists, nicknames and referral codes. A test sends requests
 * through Ask or AskWith and compares the returned error code. It then looks for the effect in the
 * events a client has received, in its money or in its profile. Arrange changes a profile directly
 * where playing up to that state would take too long, and Pass moves time on for the daily limits.
 * Much depends on order, since events, money and used-up limits carry over from one step to the
 * next within a test.
 */
#include "common/protocol/people/FriendList.h"
#include "common/protocol/people/PlayerInfo.h"
#include "common/protocol/people/Referer.h"
#include "common/protocol/people/Trofeer.h"
#include "common/protocol/requests/ChengeReferalCodeRequest.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/requests/ReferalCodeRequest.h"
#include "common/protocol/requests/UserListQuery.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/protocol/results/UserListResult.h"
#include "common/social/requests/GiftCommand.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    using SocialTest = ServerTest;

    // The sum of 29 is chosen so that two gifts at ten trophies each leave 9, one short of a
    // third. It also shows that the refused gifts are free: had one of them cost ten, the second
    // accepted gift could not be paid.
    TEST_F(SocialTest, AGiftIsPaidWithTrophiesAndWaitsForWhoIsAway)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob");
        const auto annId = ProfileOf(ann)._id, bobId = ProfileOf(bob)._id;
        const auto give = [&](const std::string& to, ESocialPacks pack)
        { return AskWith(ann, OperationCode::Gift, GiftCommand{to, pack}); };
        Give(ann, ECurrency::Trofey, 29);
        EXPECT_EQ(give(annId, ESocialPacks::Gold), EErrorCode::OperationFailed);
        EXPECT_EQ(give("nobody", ESocialPacks::Gold), EErrorCode::OperationInvalid);
        EXPECT_EQ(give(bobId, ESocialPacks::Mobs), EErrorCode::OperationFailed) << "he has no map";
        EXPECT_EQ(give(bobId, ESocialPacks::Gold), EErrorCode::Ok);
        // Bob is told through his own client, possibly later than Ann gets her answer, so the test
        // waits for the event instead of reading it at once.
        EXPECT_TRUE(Until([&] { return bob.Event<PlayerCurrencies>(EventCode::Currency).Gold == 500; }));

        EXPECT_EQ(Ask(bob, OperationCode::Logout), EErrorCode::Ok);
        // A request without a pack is valid too. It costs the same ten trophies but brings one
        // LifeSocial, which is why Bob's gold still stands at 500 after his login.
        EXPECT_EQ(Ask(ann, OperationCode::Gift, {{Key::Id, bobId}}), EErrorCode::Ok);
        EXPECT_EQ(give(bobId, ESocialPacks::Gold), EErrorCode::OperationFailed) << "nine are left";
        EXPECT_EQ(ann.Event<Trofeer>(EventCode::Trofeer).Sent, 20);
        EXPECT_EQ(Login(bob, "Bob", "password"), EErrorCode::Ok);
        EXPECT_EQ(Money(bob), 500);
        EXPECT_EQ(Money(bob, ECurrency::LifeSocial), 1);
        // Sent and Recieved count trophies and not gifts: two gifts of ten make 20 on both sides,
        // including the one made while Bob was logged out.
        EXPECT_EQ(bob.Event<FriendList>(EventCode::Friends).Trofeers.at(0)->Recieved, 20);
    }

    // Both passes of the loop do the same; just the expected result differs. In the first the news
    // of the gift is due, in the second it must already be used up.
    TEST_F(SocialTest, WhoWasAwayHearsOnceWhatOthersHaveDoneForHim)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob");
        const auto bobId = ProfileOf(bob)._id;
        Give(ann, ECurrency::Trofey, 100);
        ASSERT_EQ(Ask(bob, OperationCode::Logout), EErrorCode::Ok);
        ASSERT_EQ(AskWith(ann, OperationCode::Gift, GiftCommand{bobId, ESocialPacks::Gold}), EErrorCode::Ok);
        for (const bool isNew : {true, false})
        {
            ASSERT_EQ(Login(bob, "Bob", "password"), EErrorCode::Ok);
            ASSERT_EQ(AskWith(bob, OperationCode::GetTerra, GetTerraCommand{ProfileOf(bob).CurrentTerra}),
                      EErrorCode::Ok);
            EXPECT_TRUE(bob.Event<InfoMessage>(EventCode::Info).Message.empty()) << "his screen could not show it yet";
            // Login and GetTerra leave the news waiting. It is handed over at GameStart, and this
            // is also the moment from which it counts as told.
            ASSERT_EQ(Command(bob, EServerCommand::GameStart), EErrorCode::Ok);
            EXPECT_EQ(!bob.Event<InfoMessage>(EventCode::Info).Message.empty(), isNew);
            // Without this the message of the first pass would still be found in the second, and
            // the test could not tell an old message from a repeated one.
            bob.Events.clear();
            ASSERT_EQ(Ask(bob, OperationCode::Logout), EErrorCode::Ok);
        }
    }

    // Bob can take ten gifts a day. Of twelve tries the last two are refused and cost Ann nothing:
    // 1000 - 10 * 10 = 900 trophies.
    TEST_F(SocialTest, NobodyReceivesGiftsWithoutEnd)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob");
        Give(ann, ECurrency::Trofey, 1000);
        const GiftCommand gift{ProfileOf(bob)._id, ESocialPacks::Gold};
        // The answers are ignored on purpose, as two of them are refusals; the sums below show how
        // many gifts went through.
        for (int i = 0; i < 12; ++i)
            AskWith(ann, OperationCode::Gift, gift);
        EXPECT_EQ(Money(bob), 10 * 500);
        EXPECT_EQ(Money(ann, ECurrency::Trofey), 900);
        // Bob's gifts for today are used up at this point, so his 5 likes for the lent code prove
        // that thanks are counted apart from gifts.
        const ReferalCodeRequest code(ProfileOf(bob).Account.ReferalCode, "a device", false);
        ASSERT_EQ(AskWith(ann, OperationCode::ReferalCode, code), EErrorCode::Ok);
        EXPECT_TRUE(ProfileOf(ann).Account.ReferalCodeUsed);
        EXPECT_EQ(Money(bob, ECurrency::Like), 5) << "thanks are no gifts";
        Pass(86'400);
        EXPECT_EQ(AskWith(ann, OperationCode::Gift, gift), EErrorCode::Ok);
    }

    // Levels, days and trophies are set so that each order gives another sequence: Bob leads by
    // days, Eve by trophies. Ann asks every time, and her level 5 decides who counts as the same
    // level.
    TEST_F(SocialTest, PlayersAreListedByTheirOrderLevelAndName)
    {
        const struct
        {
            const char* Name;
            int Level, Days, Trophies;
        } players[] = {{"Ann", 5, 3, 10}, {"Bob", 11, 9, 0}, {"Eve", 12, 6, 40}};
        std::vector<TestClient*> clients;
        for (const auto& row : players)
        {
            auto& client = *clients.emplace_back(&Play(row.Name));
            Arrange(client,
                    [&](Profile& profile)
                    {
                        profile.Player->GetCurrentCharacter()->Level = row.Level;
                        profile.Player->Rating.Days.Value = row.Days;
                        profile.Player->Currencies.AddMoney(ECurrency::Trofey, row.Trophies);
                    });
        }
        auto& ann = *clients.front();
        // Writes an answer as one line, "rank.name=value " for each row and then Ann's own rank,
        // so "1.Bob=9 2.Eve=6 3.Ann=3 3" ends with her third place.
        const auto list = [&](const UserListQuery& query)
        {
            EXPECT_EQ(AskWith(ann, OperationCode::UserList, query), EErrorCode::Ok);
            std::string names;
            const auto result = ann.Event<UserListResult>(EventCode::UserList);
            for (const auto& row : result.Players)
                names += fmt::format("{}.{}={} ", row->Rating, row->HeroName, row->Result);
            return names + std::to_string(result.MainPlayer->Rating);
        };
        using enum ERatingOrder;
        EXPECT_EQ(list({.Group = Rating, .Order = Day}), "1.Bob=9 2.Eve=6 3.Ann=3 3");
        EXPECT_EQ(list({.Group = Rating, .Order = Social}), "1.Eve=40 2.Ann=10 3.Bob=0 2");
        // Ranks are counted before the page is cut: skipping one row still shows Ann as 2, not as
        // 1.
        EXPECT_EQ(list({.Count = 1, .Skip = 1, .Group = Rating, .Order = Social}), "2.Ann=10 2");
        // Eve at level 12 is too far from Ann's 5 while Bob at 11 is not, so Ann moves up to
        // second place.
        EXPECT_EQ(list({.SameLevel = true, .Group = Rating, .Order = Day}), "1.Bob=9 2.Ann=3 2");
        // A name filter outweighs SameLevel: Eve is found despite her level, and Ann is third
        // again. Case makes no difference.
        EXPECT_EQ(list({.SameLevel = true, .Group = Rating, .Order = Day, .Filtr = "ev"}), "1.Eve=6 3");

        for (auto* client : {clients[1], clients[2]})
            EXPECT_EQ(AskWith(ann, OperationCode::FriendCommand,
                              FriendCommand(ProfileOf(*client)._id, EFriendCommand::Add, Friends)),
                      EErrorCode::Ok);
        // Ann has no row among her friends, yet her own rank is still given: with 10 trophies she
        // stands between Eve's 40 and Bob's 0.
        EXPECT_EQ(list({.Group = Friends, .Order = Social}), "1.Eve=40 2.Bob=0 2");
        EXPECT_EQ(list({.Count = 1, .Skip = 1, .Group = Friends, .Order = Day}), "2.Eve=6 3");
        EXPECT_EQ(list({.Group = Friends, .Order = Day, .Filtr = "BO"}), "1.Bob=9 3");

        // Bob ends the friendship and then asks for it anew, which turns him from a friend of Ann
        // into someone with an open request.
        for (const auto command : {EFriendCommand::Remove, EFriendCommand::Add})
            EXPECT_EQ(
                AskWith(*clients[1], OperationCode::FriendCommand, FriendCommand(ProfileOf(ann)._id, command, Friends)),
                EErrorCode::Ok);
        // With room for one row, Bob comes before Eve although she has more trophies: open
        // requests go ahead of the chosen order.
        EXPECT_EQ(list({.Count = 1, .Group = Friends, .Order = Social}), "1.Bob=0 2") << "he waits for an answer";
    }

    // The search looks at parts of both nickname and hero name. Hiding takes away the nickname
    // alone, so the hero can still be found.
    TEST_F(SocialTest, AHiddenNicknameIsNeitherFoundNorShown)
    {
        auto &ann = Play("Анна"), &bob = Play("Bob");
        ASSERT_EQ(Ask(ann, OperationCode::ChangeNick, {{Key::Id, "Shadow"}}), EErrorCode::Ok);
        const auto found = [&](const char* name)
        {
            EXPECT_EQ(AskWith(bob, OperationCode::UserList, UserListQuery{.Filtr = name}), EErrorCode::Ok);
            return bob.Event<UserListResult>(EventCode::UserList).Players.size();
        };
        EXPECT_EQ(found("hado"), 1u);
        ASSERT_EQ(Ask(ann, OperationCode::HideName, {{Key::Id, 1}}), EErrorCode::Ok);
        EXPECT_EQ(found("hado"), 0u);
        // Capital letters match the small ones in the hero's name, so case is ignored beyond the
        // Latin alphabet as well.
        EXPECT_EQ(found("НН"), 1u);
        ASSERT_EQ(Ask(bob, OperationCode::GetPlayerInfo, {{Key::Id, ProfileOf(ann)._id}}), EErrorCode::Ok);
        EXPECT_EQ(Replied<PlayerInfo>().PlayerName, "");

        ASSERT_EQ(CreateHero(ann, "Eva"), EErrorCode::Ok);
        Arrange(ann, [](Profile& profile) { profile.Player->GetCharacterByName("Eva")->Level = 5; });
        EXPECT_EQ(found("va"), 1u);
        EXPECT_EQ(found("hado"), 0u) << "one row stands for all her heroes";
    }

    // Ann's thanks for today are used up before Bob enters her code. His thanks are therefore owed
    // and paid at her next login, once: the second visit still finds 5 likes, not 10.
    TEST_F(SocialTest, FriendsWhoComeInCrowdsAreThankedForDayByDay)
    {
        constexpr int day = 86'400, likes = 5, mostKnown = 200;
        auto &ann = Play("Ann"), &bob = Play("Bob");
        Arrange(ann,
                [](Profile& profile)
                {
                    profile.Ledger->PaidThanks.Take(Ledger::GiftsOfADay.InStore, Ledger::GiftsOfADay);
                    // Twice as many as are kept, so that the next referral has to push old ones
                    // out.
                    for (int i = 0; i < 2 * mostKnown; ++i)
                        profile.Friends->Referrals.push_back(MakeRef<Referall>());
                });
        EXPECT_EQ(AskWith(bob, OperationCode::ReferalCode,
                          ReferalCodeRequest(ProfileOf(ann).Account.ReferalCode, "b", false)),
                  EErrorCode::Ok);
        EXPECT_TRUE(
            Until([&] { return ann.Event<FriendChangeResult>(EventCode::Friend).Group == EFriendGroup::Referral; }));
        EXPECT_EQ(Money(ann, ECurrency::Like), 0);
        for (int visit = 0; visit < 2; ++visit)
        {
            Pass(day);
            EXPECT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
            EXPECT_EQ(Money(ann, ECurrency::Like), likes);
        }
        Arrange(ann,
                [&](Profile& profile)
                {
                    EXPECT_EQ(profile.Ledger->Gifts.Used, 0) << "they take no present's place";
                    const auto& known = profile.Friends.Read().Referrals;
                    ASSERT_EQ(known.size(), size_t{mostKnown});
                    // The list is cut from the front: Bob, who came last, must survive.
                    EXPECT_EQ(known.back()->Id, ProfileOf(bob)._id);
                });
    }

    TEST_F(SocialTest, ACodeWelcomesEachPlayerAndEachDeviceOnce)
    {
        using enum EReferralRequestResult;
        auto &ann = Play("Ann"), &bob = Play("Bob"), &eve = Play("Eve");
        const auto code = ProfileOf(ann).Account.ReferalCode;
        // The request itself is answered with Ok even when the code is refused; the verdict comes
        // in the event, which is what this returns.
        const auto use = [&](TestClient& client, const std::string& text, const char* device)
        {
            EXPECT_EQ(AskWith(client, OperationCode::ReferalCode, ReferalCodeRequest(text, device, false)),
                      EErrorCode::Ok);
            return client.Event<ReferalCodeRequest>(EventCode::ReferalCodeResult).requestResult;
        };
        EXPECT_EQ(use(ann, code, "a"), SenderSelf);
        // Ann is away while her code is used, so her 5 likes have to wait for the login further
        // down.
        EXPECT_EQ(Ask(ann, OperationCode::Logout), EErrorCode::Ok);
        EXPECT_EQ(use(bob, "", "b"), PlayerNotFound);
        EXPECT_EQ(use(bob, code, "b"), Success);
        EXPECT_EQ(use(bob, code, "another"), CodeAlreadyUsed);
        EXPECT_EQ(use(eve, code, "b"), DeviceAlreadyExists);
        // The refusal for the known device has not cost Eve her one chance: another code from a
        // new device still works.
        EXPECT_EQ(use(eve, ProfileOf(bob).Account.ReferalCode, "e"), Success);

        EXPECT_EQ(ProfileOf(bob).Account.Referer->Name, "Ann");
        EXPECT_EQ(Money(bob, ECurrency::Trofey), 50);
        // The group holds both directions: Ann, whose code Bob used, and Eve, who used his.
        EXPECT_EQ(AskWith(bob, OperationCode::UserList, UserListQuery{.Group = ERatingOrder::Referrals}),
                  EErrorCode::Ok);
        const auto listed = bob.Event<UserListResult>(EventCode::UserList).Players;
        ASSERT_EQ(listed.size(), 2u);
        EXPECT_EQ(listed[0]->HeroName + listed[1]->HeroName, "AnnEve");
        EXPECT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
        EXPECT_EQ(Money(ann, ECurrency::Like), 5);
        EXPECT_EQ(ProfileOf(ann).Account.ReferalCode, code);
    }

    TEST_F(SocialTest, ACodeIsChangedOnceADayToOneThatNobodyHas)
    {
        using enum EChengeReferalCodeResult;
        auto &ann = Play("Ann"), &bob = Play("Bob");
        // As with referral codes, a refusal arrives in the event beside an Ok. A malformed code is
        // different: it is rejected with an error code, so that case is asked without this helper.
        const auto change = [&](TestClient& client, const char* code)
        {
            EXPECT_EQ(AskWith(client, OperationCode::ChengeReferalCode, ChengeReferalCodeRequest(code)),
                      EErrorCode::Ok);
            return client.Event<ChengeReferalCodeRequest>(EventCode::ChengeReferalCode).result;
        };
        EXPECT_EQ(AskWith(ann, OperationCode::ChengeReferalCode, ChengeReferalCodeRequest("a&b=c")),
                  EErrorCode::OperationInvalid);
        EXPECT_EQ(change(ann, "Queen"), Success);
        // Codes that differ in case alone count as the same.
        EXPECT_EQ(change(bob, "QUEEN"), CodeAlreadyUsed);
        EXPECT_EQ(change(ann, "Empress"), ChengedToday);
        Pass(86'400);
        // This also gives "Queen" back, which is why Bob can have it in the next step.
        EXPECT_EQ(change(ann, "Empress"), Success);
        EXPECT_EQ(change(bob, "QUEEN"), Success);
    }
}
