// Players find each other, talk and become friends.

#include "ErrorWatch.h"
#include "client/chat/ChatController.h"
#include "client/chat/ChatMenuController.h"
#include "client/chat/EventInformerController.h"
#include "client/chat/UnreadTotal.h"
#include "client/chat/messages/ChatSendController.h"
#include "client/chat/people/ChatUserItemController.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/player/ReportsSaver.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/DeveloperToggle.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/EEquipmentType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/shop/Lot.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/requests/ChengeReferalCodeRequest.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/requests/ReferalCodeRequest.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "common/protocol/results/UserListResult.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/requests/GiftCommand.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/FixedTexts.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/MemberTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/EChatContent.h"
#include "common/util/StringExtensions.h"
#include "platform/device/Screen.h"
#include "platform/input/Input.h"
#include "roads/BattleRoad.h"
#include "roads/Neighbour.h"
#include "roads/Told.h"
#include "server/Profile.h"
#include "server/Settings.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Walks the client through its chat together with Bob, a Neighbour who speaks to the same
        // server as a second player. The helpers are scenes in a fixed order: most of them start
        // on the screen where the one before has stopped. The long test plays the world twice and
        // edits the stored profiles in between, so the second play must show what came in the
        // hero's absence. What the hero does is checked on both sides, on his own screen or model
        // and by what Bob has received. The lobby tests try the same talk outside the world,
        // through a lost connection, a change of player and a long pause.
        class ChatRoadTest : public WorldRoad
        {
        };

        // A suite of its own, because it is walked Once while the other is walked Twice.
        class LobbyChatRoadTest : public WorldRoad
        {
        };

        // The talk has to be open already, so callers wait for the field before they come here.
        void Talk(ScriptedPlayer& player, const std::string& text)
        {
            player.Write("#Written", text);
            player.Tap("#Send");
        }

        // Looks only into the friends the client holds, without asking the server. After a change
        // it is therefore asked again and again inside AwaitServer until the news has come.
        EFriendState FriendshipWith(const std::string& id)
        {
            return FriendListExt::GetFriendState(PlayerModel::I->Friends.Friends, id);
        }

        // Bob must have his code before the hero sends it, or the server would not know whose it
        // is. The presents are then opened one after another until none is left, with a pause in
        // which the opened one can go.
        void ComeByInvitation(ScriptedPlayer& player, Neighbour& bob)
        {
            bob.InviteBy("BOB77");
            ServerController::Game->SendReferralCode("BOB77", "this device", true);
            player.Await("#Presents");
            player.Look("Invited", 2);
            while (player.Sees("#Present(Clone)"))
            {
                player.Tap("#Present(Clone)");
                player.Wait(2);
            }
        }

        void MeetInPublic(ScriptedPlayer& player, Neighbour& bob)
        {
            player.Tap("#Mail");
            player.Await("#ChatsHead");
            player.Look("Public");
            player.Tap("#Room(Clone)"); // the first one is the world's
            player.Await("#Written");
            Talk(player, "2 + 2 = 4");
            player.Await("2 + 2 = 4");
            // The line on the hero's own screen does not prove that it has reached anybody, so Bob
            // is asked too.
            player.AwaitServer([&] { return bob.Hears("2 + 2 = 4"); });
            // What looks like markup has to appear letter by letter. Were it obeyed, only a large
            // 5 would be seen and this wait would not end.
            bob.Say("W", "<size=90>5</size>");
            player.Await("<size=90>5</size>");
            player.Look("World", 2);
            // Addressed to the hero's own id and not to W, so it opens a talk between the two and
            // is counted as unread.
            bob.Say(PlayerModel::Id(), "3 + 4 = 7"); // he shows himself, and their talk waits behind him
            player.AwaitServer([&] { return ChatSaver::I().UnreadCount(bob.Id) == 1; });
            player.Tap("#Message(Clone)/Other");
            player.Await("#Outfit");
            // Looking at the speaker must not count as reading him: his private line stays unread
            // while his outfit lies over it.
            EXPECT_EQ(ChatSaver::I().UnreadCount(bob.Id), 1) << "nobody has read it yet";
            player.Tap("#CloseHero");
            player.Await("3 + 4 = 7");
            player.Look("Speaker", 1);
            player.Tap("#FriendsTab"); // on an upright screen the talk lies over the lists, and goes
            player.Await("the friends", [&] { return player.CanTap("#ListPage(Clone)/TopImage"); });
            player.Tap("#TalksTab");
            // On a wide screen the talk stays open when the tab changes and has to be closed by
            // its own button; on an upright one the tab has put it away.
            if (UIPlayController::IsHorisontal)
                player.Tap("#CloseBox");
            player.AwaitGone("#Written");
        }

        // Each thing has a chat of its own, found by its name.
        void TalkAboutAWeapon(ScriptedPlayer& player)
        {
            // This weapon is given to nobody. It is made only to learn the name under which its
            // chat is found.
            const auto weapon = BaseWeaponTypes::Goliath().ToWeapon(ERarety::Regular, -1);
            weapon->Complects.clear();
            const auto name = TextLocalExt::Name(AnyItem(weapon));
            player.Tap(TextLocalExt::GetText(EChatContent::Weapon));
            player.Write("#Search", name);
            // The search takes the name as it is, but the entry in the list is written in
            // capitals, so the tap has to look for that form.
            player.Tap(StringExtensions::ToUpper(name));
            player.Await("#Written");
            Talk(player, "3 + 3 = 6");
            player.Await("3 + 3 = 6");
            player.Look("Weapon", 2);
            player.Tap(UIPlayController::IsHorisontal ? "#CloseBox" : "#TalksTab"); // back to the list
            player.AwaitGone("#Written");
        }

        // Finds Bob by his name among all players and asks him. He accepts only after the request
        // has reached him, and the friendship counts once the client's own list shows it.
        void Befriend(ScriptedPlayer& player, Neighbour& bob)
        {
            player.Wait(2);
            player.Tap("#ChatsHead");
            player.Tap("#PeopleHead");
            player.Await("#User(Clone)");
            player.Write("#Search", "Bob");
            player.Await("the list", [] { return true; });
            player.Wait(1);
            player.Look("Rating");
            player.Tap("#User(Clone)");
            player.Await("#Befriend");
            player.Look("Acts");
            // Reads the name on the selected entry anew at each call. It is compared before and
            // after the friendship, since the change in the lists must not move the choice to
            // somebody else.
            const auto place = [] { return ChatMenuController::I()->SelectedItem->HeroName->Content; };
            const auto before = place();
            player.Tap("#Befriend");
            player.AwaitServer([&] { return bob.IsAsked(); });
            bob.Accept(PlayerModel::Id());
            player.AwaitServer([&] { return FriendshipWith(bob.Id) == EFriendState::Friend; });
            EXPECT_EQ(place(), before);
        }

        void TalkAlone(ScriptedPlayer& player, Neighbour& bob)
        {
            player.Tap("#Write");
            player.Await("#Written");
            Talk(player, "1");
            player.AwaitServer([&] { return bob.Hears("1"); });
            // The press and release of Return and the next letter come in one frame. The 2 must go
            // out alone and the 3 must stay in the field; if the field were emptied later, the 3
            // would be lost, and if it were read later, Bob would get 23.
            player.Write("#Written", "2");
            for (const auto kind : {InputEvent::EKind::KeyDown, InputEvent::EKind::KeyUp})
                Input::Current().Add({.Kind = kind, .Key = EKey::Return});
            player.Type("3"); // in the same frame: he types fast
            EXPECT_EQ(player.Written("#Written"), "3");
            player.AwaitServer([&] { return bob.Hears("2"); });
            // A message of 400 digits without a space tries how the talk breaks long lines. Three
            // of the digits are enough to find it.
            bob.Say(PlayerModel::Id(), std::string(400, '7'));
            player.Await("777");
            player.Look("Talk", 2);
            const auto size = Screen::Size();
            // Turns the screen the other way: a wide one becomes 800 by 1024, an upright one 1280
            // by 720. The old size is kept and put back below, since later steps choose their taps
            // by the shape of the screen.
            Screen::SetSize(size.Width > size.Height ? ScreenSize{800, 1024} : ScreenSize{1280, 720});
            player.Wait(1);
            Talk(player, "turned"); // its buttons are still on the screen
            player.Await("turned");
            player.Look("TalkTurned", 1);
            Screen::SetSize(size);
            player.Wait(1);
            player.Tap("#CloseBox");
            player.AwaitGone("#Written");
            player.Wait(2);
            player.Tap("#Look");
            player.Await("#Outfit");
            player.Look("Hero", 3);
        }

        // What the menu beside a friend offers, in the list of all players and in that of the friends.
        void UseActs(ScriptedPlayer& player, Neighbour& bob)
        {
            // The same question as in FriendshipWith, but put to the list of favourites: Friend
            // here means only that Bob is in that list.
            const auto isFavourite = [&]
            { return FriendListExt::GetFriendState(PlayerModel::I->Friends.Favorits, bob.Id) == EFriendState::Friend; };
            player.Tap("#CloseHero"); // on an upright screen he stands before the lists
            player.Tap("#Favour");
            player.AwaitServer(isFavourite);
            player.Tap(StringExtensions::ToUpper(TextLocalExt::GetText(ERatingOrder::Favorite)));
            player.Await("#User(Clone)");
            player.Tap("#User(Clone)");
            player.Look("Favourites", 1);
            player.Tap("#Unfavour");
            // Both are checked, the list the client holds and the button, which must offer the
            // opposite again.
            player.AwaitServer([&] { return !isFavourite(); });
            player.Await("#Favour");

            player.Tap("#FriendsTab");
            player.Tap("#ListPage(Clone)/TopImage");
            player.Tap("#User(Clone)");
            player.Await("#Give");
            player.Look("FriendActs");
            // The gift is paid for in trophies, of which the profile got 20 for this. Only a
            // smaller number than before is asked for, so the price may change.
            const int trophies = PlayerModel::I->GetMoney(ECurrency::Trofey);
            player.Tap("#Give");
            player.AwaitServer([&] { return PlayerModel::I->GetMoney(ECurrency::Trofey) < trophies; });
            player.Await(LocalText::Get("ChatGiven"));
            player.Look("Given");
            player.AwaitGone(LocalText::Get("ChatGiven"));
            player.Tap("#Invite");
            player.AwaitServer([&] { return bob.IsInvited(); });
            // The notice is a separate sign: Bob has the invitation already, and now the hero must
            // be told that it was sent.
            player.Await(LocalText::Get("ChatInvitationSent"));
            player.Look("ToBrigade");
            player.AwaitGone(LocalText::Get("ChatInvitationSent"));
        }

        // A gift, the end of a day and a thing bought: all of it can be read again.
        void LiveOn(ScriptedPlayer& player, Neighbour& bob, const std::string& piece, int price)
        {
            // Bob uses the hero's code and then sends his gift, and the hero sees the gift
            // announced before the trade begins.
            bob.UseCode(PlayerModel::I->Player->Account.ReferalCode);
            bob.Give(PlayerModel::Id());
            player.Await(InLanguage("подарок для вас"));
            player.Look("Gift", 2);
            bob.Sell(piece, price);
            auto& game = *ServerController::Game;
            // The lots are asked for only after Bob has put his up, so that the answer can contain
            // it.
            game.SendVidachaLots({}, EEquipmentType::Weapon, false);
            player.AwaitServer([] { return !PlayerModel::I->Inventory->Lots.empty(); });
            const auto lot = PlayerModel::I->Inventory->Lots.front();
            PlayerModel::I->BuyItem(*lot);
            // The first lot was bought without looking whose it is. This wait proves it: only
            // Bob's weapon has this id.
            player.AwaitServer([&] { return PlayerModel::I->Inventory->HasItem(piece); });
            game.SendGetReport();
            // The day was ended in the stored profile before this play, so there is a report to be
            // fetched. ReadReports opens it later.
            player.AwaitServer([] { return !ReportsSaver::GetReports(ReportsSaver::Days).empty(); });
        }

        void ReadWhatCame(ScriptedPlayer& player, const Neighbour& bob)
        {
            player.Tap("#Mail");
            player.Await("#ChatsHead");
            player.Tap("#FriendsTab");
            player.Tap("#ListPage(Clone)/TopImage");
            player.Await("#User(Clone)");
            // With many friends the server names the strongest only. Who has written is there all the same.
            ServerController::Game->OnUserListEvent(UserListResult{.Group = ERatingOrder::Friends});
            player.Wait(1);
            player.Await("#User(Clone)");
            player.Look("Friends", 2);
            player.Tap("#User(Clone)");
            player.Tap("#Write");
            player.Await("6 * 7 = 42");
            // This was said in the first play, so the client must have kept it or got it back.
            player.Await("777"); // what was said before is still there
            player.Look("Read", 2);
            player.Tap("#CloseBox");
            player.AwaitGone("#Written");
            player.Tap("#Unfriend");
            // Asks only that they are friends no more and leaves open which other state follows.
            player.AwaitServer([&] { return FriendshipWith(bob.Id) != EFriendState::Friend; });
            player.Look("Unfriended", 2);
        }

        // The hero has a level to spend, added to his profile before this play. He reads an
        // explanation, then picks one entry from each of the two groups, and the window may go
        // only when his level no longer waits to be spent.
        void Grow(ScriptedPlayer& player)
        {
            player.Tap("#LevelUp");
            player.Await("#Primaries");
            player.Look("Level", 2);
            player.Tap("#Dao/LevelParam(Clone)/Info");
            player.Look("Explained", 1);
            player.Tap("#CloseHelp");
            player.Tap("#Primaries/LevelParam(Clone)");
            player.Look("Chosen", 1);
            player.Tap("#Dao/LevelParam(Clone)");
            player.AwaitServer([] { return !PlayerModel::I->Character->IsNeedLevelup(); });
            player.AwaitGone("#Primaries");
            player.Look("Grown", 2);
            player.Tap("#OptionsTab");
            player.Look("Options", 2);
            player.Tap("#Back/Close");
            // The closing tap is followed by three more, 0.8, 1.6 and 2.4 seconds after it. Some
            // fall into the closing itself and some after it, and none of them may bring the menu
            // back.
            for (int tap = 0; tap < 3; ++tap) // it takes more than a second, and he is impatient
            {
                player.Wait(0.8F);
                player.TapNow("#Back/Close");
            }
            EXPECT_FALSE(player.Sees("#FriendsTab"));
        }

        // Opens three kinds of report, one after the other. They rest on earlier steps: the attack
        // was written into the stored profile, the day was ended there, and the lot is the weapon
        // bought in LiveOn.
        void ReadReports(ScriptedPlayer& player)
        {
            player.Tap("#LogsTab");
            player.Tap("#LogHead"); // away, the reports are below
            const std::pair<const char*, std::string> kinds[] = {{"Attack", TextResource::ОффлайнУрон},
                                                                 {"Day", TextResource::ОтчетыПоДням},
                                                                 {"Lot", TextResource::Аукцион}};
            // A tap on the title unfolds a section and a second one folds it again, so there is
            // only one open at a time and the next tap on a report cannot hit one of another kind.
            for (const auto& [name, title] : kinds)
            {
                player.Tap(title);
                player.Look(std::string("Reports") + name, 2);
                player.Tap("#Report(Clone)");
                player.Look(name, 2);
                // On a wide screen the report is put away by a second tap on it, while on an
                // upright one it has a button of its own.
                player.Tap(UIPlayController::IsHorisontal ? "#Report(Clone)" : "#Reports(Clone)/Close"); // away again
                player.Tap(title);
                player.Wait(2);
            }
        }

        void ReadMail(ScriptedPlayer& player)
        {
            player.Tap("#TalksTab");
            player.Tap("#MailHead");
            player.Await("#Letter(Clone)");
            player.Look("Mail", 2);
            player.Tap("#Letter(Clone)/Title");
            player.Await("#Letter(Clone)/Words");
            player.Tap("#Letter(Clone)/Mark");
            player.Look("Letter", 2);
            player.Tap("#Deals");
            player.Look("Deals", 1);
            player.Tap("#Marked");
            player.Await(LocalText::Get("MailEmpty"));
            player.Tap("#Letters");
            // After the empty list the letter has to be there again, so choosing another list has
            // only hidden it.
            player.Await("#Letter(Clone)");
            UIPlayController::I->CloseCurrentUI();
            player.AwaitGone("#Deals");
        }

        void WatchTheLog(ScriptedPlayer& player)
        {
            player.Tap("#Mail");
            player.Tap("#FriendsTab");
            HeroUnit().IsImmortal = true;
            Summon(EMob::BugWarrior, 2);
            // The log is opened during a real battle, for the checks below are about what its end
            // and its start do to an open menu.
            player.Await("a battle", [] { return PlayerLinks::IsBattle; });
            const auto chat = UIObjects::Loaded<ChatController>();
            chat->ShowLogs(); // his picture leads there now
            player.Await("the log", [&] { return chat->LogsToggle->IsOn(); });
            player.Look("Log", 6);
            // The end and the new start of the battle are called by hand, so nothing here depends
            // on when the enemies really fall or lose sight of him.
            PlayerLinks::BattleFinish();
            EXPECT_TRUE(chat->LogsToggle->IsOn()) << "he reads it now";

            PlayerLinks::BattleStart(); // they are still there
            player.Tap("#Back/Close");
            player.AwaitGone("#FriendsTab");
            // The menu was opened before the battle. When it closes, the hero must be back in the
            // fight and not in some window that shows him news.
            EXPECT_EQ(UIController::I->SubScreen(), ESubScreen::OuterBattle) << "news waits for its end";
        }
    }

    TEST_P(ChatRoadTest, StrangersBecomeFriendsAndMissNoMessage)
    {
        MakeHero([](Trelvane::Server::Profile& profile)
                 { profile.Player->Currencies.AddMoney(ECurrency::Trofey, 20); });
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                PlayerModel::I->TerraPlayer->Social->BrigadName = "Asty"; // the server has only Russian names
                Neighbour bob(Server);
                bob.Begin("Bob");
                ComeByInvitation(player, bob);
                MeetInPublic(player, bob);
                TalkAboutAWeapon(player);
                Befriend(player, bob);
                TalkAlone(player, bob);
                UseActs(player, bob);
                player.Tap("#Back/Close");
                player.AwaitGone("#ChatsHead");
            }));

        // Both are filled in while Bob's profile is changed and are needed in the second play, so
        // they live outside the two lambdas.
        std::string piece;
        int price = 0;
        Server.ChangeProfile(Neighbour::Login,
                             [&](Trelvane::Server::Profile& profile)
                             {
                                 const auto sword = BaseWeaponTypes::Goliath().ToWeapon(ERarety::Regular, 100);
                                 // The weapon gets into Bob's own inventory, since he can only
                                 // offer what he has. Its id and price are noted for the sale in
                                 // LiveOn.
                                 profile.Inventory->TryAddToInventory(sword, true);
                                 piece = sword->_id;
                                 price = sword->Price;
                             });
        // No world is being played now, so the hero's id is taken from what the server has stored.
        const auto absent = Server.Stored(Server.IssuedLogin())._id;
        Server.Start();
        {
            // The braces end Bob's visit before the server is stopped. The server runs here for
            // him alone, which makes his line one that the hero could not receive at once.
            Neighbour bob(Server);
            bob.Enter();
            bob.Say(absent, "6 * 7 = 42");
        }
        Server.Stop();
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                profile.Player->Currencies.AddMoney(ECurrency::Gold, 50'000);
                auto& hero = *profile.Player->Characters.at(0);
                // Gives the level that Grow is going to spend.
                hero.Levelup.AddLevel(hero);
                auto& holding = profile.Map->EditHolding();
                holding.Counters.Begin -= 600; // a day on this land is over
                // A reference to the place in the holding, which first gets a new report and then
                // a new attack inside it; the fields can be set only in this order.
                auto& report = holding.Reverse.LastOfflineAttak;
                report = MakeRef<OfflineAttakReport>();
                report->Attack = MakeRef<ReverseAttack>();
                report->Attack->Time = Times::Now;
                report->Result = EReverseAttackResult::Capture;
                report->Power = 120;
                report->Damage = 0.4F;
            });
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                AllowError("Param "); // a new hero has no destiny yet
                player.Look("Unread");
                const auto* total = UIPlayController::I->GetComponentBelow<UnreadTotal>();
                // Stops the walk if the counter is not found, because the next line reads through
                // it.
                ASSERT_TRUE(total);
                EXPECT_EQ(total->GetComponent<EventInformerController>()->Count, 1)
                    << "Bob spoke in his absence; the rest was read as it came";
                Neighbour bob(Server);
                // Bob was registered in the first play, so he only enters now and does not begin
                // anew.
                bob.Enter();
                // LiveOn comes first because the reports read later are made there. Bob is sent
                // away only when he has nothing more to do, and before his talk is read, to show
                // that his words outlive him.
                LiveOn(player, bob, piece, price);
                Grow(player);
                bob.SendHeroAway("Bob"); // what he has said stays
                ExpectError("there is no such player");
                ReadWhatCame(player, bob);
                ReadReports(player);
                ReadMail(player);
                WatchTheLog(player);
                ExpectTold({"sign_up", "Progression", "Social", "Items", "spend_virtual_currency", "select_content",
                            "Economy", "Startegy", "Meta", "Currencies"}); // the last four are his day
            }));
    }

    TEST_P(LobbyChatRoadTest, PlayersTalkInTheLobbyToo)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                DeveloperToggle::IsAdmin = true;
                UIController::I->GoToLobby(ESubScreen::LobbyRegistration, 0);
                player.Tap("#ByAccount");
                player.Await(LocalText::Get("AuthNotHere"));
                player.Look("SignIn", 2);
                Neighbour bob(Server);
                bob.Begin("Bob");
                bob.Accept(PlayerModel::Id()); // nobody has asked him yet: he asks
                player.Await(InLanguage("хочет дружить с вами"));
                player.Look("Asked", 1);
                // In the long test the same Accept answered a request and made them friends. Here
                // it comes first, so it leaves Bob waiting for the hero's consent.
                EXPECT_EQ(FriendshipWith(bob.Id), EFriendState::NeedApprove);
                player.Tap("#ChatButton");
                player.Tap("#Room(Clone)");
                player.Await("#Written");
                Talk(player, "2 * 3 = 6");
                player.Await("2 * 3 = 6");
                player.Look("Talk", 2);

                player.Write("#Written", "3 * 3 = 9");
                // The line is written but not sent before the server stops. It has to outlast the
                // failed sending, the notice and the new connection.
                Server.Stop();
                ChatMenuController::I()->Chat->SendMessage(); // the client does not know yet
                player.Await(LocalText::Get("NoConnection"));
                EXPECT_EQ(player.Written("#Written"), "3 * 3 = 9") << "nothing that was written is lost";
                // The server must run again before the hero asks for a new connection, or the
                // notice would not go.
                Server.Start();
                player.Tap(LocalText::Get("ConnectAgain"));
                player.AwaitGone(LocalText::Get("NoConnection"));
                player.Wait(2);
                // The line is sent by the hero's own tap once he is connected again.
                player.Tap("#Send");
                player.Await("3 * 3 = 9");
                player.Tap("#Back/Close");
                player.Await("#ChatButton");
            }));
    }

    // A line left unsent by one player must not wait in the field for the next one who logs in on
    // the same device.
    TEST_P(LobbyChatRoadTest, WhoComesNextFindsNothingOfWhoHasLoggedOut)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                // This Neighbour lasts only for the one statement. His account stays with the
                // server, and it is the one the hero logs in to below.
                Neighbour(Server).Begin("Bob");
                UIController::I->GoToLobby(ESubScreen::LobbyRegistration, 0);
                player.Tap("#ChatButton");
                player.Tap("#Room(Clone)");
                player.Write("#Written", "4 * 4 = 16"); // and does not send it
                player.Tap("#CloseBox");
                player.AwaitGone("#Written");
                player.Tap("#Back/Close");

                player.Tap("#OtherPlayer");
                player.Tap("#ChatButton");
                player.Await(LocalText::Get("NotLoggedIn"));
                player.Look("LoggedOut", 1);
                // The notice is a button as well: it leads to the fields for login and password.
                player.Tap(LocalText::Get("NotLoggedIn"));
                player.Write("#LoginField", Neighbour::Login);
                player.Write("#PasswordField", "password");
                player.Tap(TextResource::Войти);
                // The tap only starts the login. The walk may go on when the model holds the other
                // player, or the chat would still be opened as nobody.
                player.AwaitServer([] { return PlayerModel::I->Player->Account.Login == Neighbour::Login; });
                player.Tap("#ChatButton");
                player.Look("NextRooms", 2);
                player.Tap("#Room(Clone)");
                player.Await("#Written");
                EXPECT_EQ(player.Written("#Written"), "");
                Talk(player, "5 * 5 = 25");
                player.Await("5 * 5 = 25");
                player.Look("NextTalk", 2);
            }));
    }

    // The server keeps no place for him meanwhile, and days pass.
    TEST_P(LobbyChatRoadTest, WhoHasLoggedOutMayTakeHisTime)
    {
        // Being a constant expression, it can be used in the lambdas below without being captured.
        constexpr int days = 3;
        MakeHero();
        // Set before the world is played, so that the server lets go of a player who has logged
        // out after 10 seconds and the walk need not wait long.
        Server.Set([](Trelvane::Server::Settings& settings) { settings.SecondsToLogIn = 10; });
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                const int before = PlayerModel::I->Player->Account.DaysInGame;
                UIController::I->GoToLobby(ESubScreen::LobbyRegistration, 0);
                player.Tap("#OtherPlayer");
                // The stored profile is changed below, so the walk first waits until the
                // connection has really ended.
                player.Await("the server to let him go",
                             [] { return ServerController::I->CurrentState == Network::EClientState::Disconnected; });
                player.Look("LetGo", 3);
                EXPECT_FALSE(player.Sees(LocalText::Get("NoConnection"))) << "he misses nothing";

                Server.Stop();
                // The server is stopped while the stored player is changed. His last visit moves
                // back by 3 * 24 = 72 hours, as if he had been away for three days.
                Server.Change(ServerController::GetLogin(),
                              [](Player& stored) { stored.Account.LastEnterGame -= days * 24 * Times::Hour; });
                Server.Start();
                Neighbour bob(Server);
                bob.Begin("Bob");
                // Said while the hero is logged out, with the id that the client still remembers.
                bob.Say(PlayerModel::Id(), "6 * 6 = 36");

                player.Tap(TextResource::Войти);
                player.Await("his profile", [] { return PlayerModel::IsPlayer; });
                player.Look("BackInTheLobby", 2);
                // Days are counted by visits and not by the calendar: after three days away a 1
                // becomes 2 and not 4.
                EXPECT_EQ(PlayerModel::I->Player->Account.DaysInGame, before + 1);
                player.Tap("#ChatButton");
                player.Tap("#Room(Clone)");
                player.Await("#Written");
                Talk(player, "7 * 7 = 49");
                player.Await("7 * 7 = 49");
                // Bob has been connected since before the hero came back, so this shows that the
                // new connection carries talk both to the screen and to others.
                player.AwaitServer([&] { return bob.Hears("7 * 7 = 49"); });
                player.Tap("#Back/Close");
                player.Tap("#StartButton");
                // The way from the lobby back into the world has to work after this pause as well,
                // and the talks are opened once more from there.
                EnterWorld(player);
                player.Look("BackInTheWorld");
                player.Tap("#Mail");
                player.Tap("#TalksTab");
                player.Look("Missed", 2);
            }));
    }

    WALK(ChatRoadTest, Twice)
    WALK(LobbyChatRoadTest, Once)
}
