/*
 * Checks the colours given to numbers, chances, classes and people. The second test builds a
 * player with a neighbour, a friend and later a referral. It then asks for the colour of a chat
 * author, a bare id and a result row, which shows which relation wins when several apply.
 */
#include "client/toolkit/looks/Colors.h"

#include "client/core/player/PlayerModel.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/Friend.h"
#include "common/protocol/results/ChatUserResult.h"

namespace Trelvane::Client
{
    TEST(ColorsTest, ValuesAtTheirEdges)
    {
        // Full brightness is 256, so 255 stays just below it.
        EXPECT_EQ(Colors::Color256(256), Color::White);
        EXPECT_LT(Colors::Color256(255).R, 1);

        // A limit belongs to the better colour: 0.09 is red, 0.1 already yellow and 0.3 already
        // green.
        EXPECT_EQ(Colors::GetChanceColor(0.09F), Color::Red);
        EXPECT_EQ(Colors::GetChanceColor(0.1F), Color::Yellow);
        EXPECT_EQ(Colors::GetChanceColor(0.3F), Color::Green);

        EXPECT_EQ(Colors::GetClassColor(EHeroClass::Judge), (Color{0.5F, 0, 0.5F, 1}));
        EXPECT_EQ(Colors::GetClassColor(EHeroClass::Attendant), Color::FromBytes(255, 120, 67));
        EXPECT_EQ(Colors::GetClassColor(static_cast<EHeroClass>(37)), Color::White);
    }

    TEST(ColorsTest, PeopleByWhatTheyAreToThePlayer)
    {
        PlayerModel model;
        // The global points at a local, so it has to be cleared before the test ends, or later
        // code would follow a dead pointer.
        PlayerModel::I = &model;
        model.Player = MakeRef<Player>();
        model.Player->_id = "player-0001";
        model.Character = MakeRef<Character>();
        model.Character->Name = "Kara";
        model.Friends.Sosedy = {"neighbour-1"};
        auto pal = MakeRef<Friend>();
        pal->Id = "friend-0001";
        pal->State = EFriendState::Friend;
        model.Friends.Friends = {pal};
        auto referred = MakeRef<Referall>();
        referred->Id = "neighbour-1"; // both: that he was brought along counts more

        const auto from = [](const char* owner)
        {
            ChatMessage message;
            message.OwnerId = owner;
            return Colors::GetColor(message);
        };
        // An id of nine digits counts as the system, one of ten does not, and an empty id is plain
        // white as well.
        EXPECT_EQ(from("123456789"), Colors::SystemColor);
        EXPECT_EQ(from("1234567890"), Color::White);
        EXPECT_EQ(from(""), Color::White);
        EXPECT_EQ(from("neighbour-1"), Colors::SosedColor);
        EXPECT_EQ(from("friend-0001"), Colors::FriendColor);

        EXPECT_EQ(Colors::GetColor("neighbour-1"), Colors::SosedColor);
        model.Friends.Referrals = {referred};
        EXPECT_EQ(Colors::GetColor("neighbour-1"), Colors::TRYellow);

        ChatUserResult row;
        row.Id = "player-0001";
        row.HeroName = "Kara";
        // The player's id with the current hero's name gives solid green; another hero name under
        // the same id gives a paler, partly transparent colour.
        EXPECT_EQ(Colors::GetColor(row), (Color{0, 0.5F, 0, 1}));
        row.HeroName = "Another";
        EXPECT_EQ(Colors::GetColor(row), (Color{0.3F, 0.8F, 0.6F, 0.7F}));
        row.Id = "friend-0001";
        EXPECT_EQ(Colors::GetColor(row), Colors::FriendColor);
        PlayerModel::I = nullptr;
    }
}
