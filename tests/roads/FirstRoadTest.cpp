/*
 * Plays the way from the lobby to a hero by taps and typed text, then compares what the server has
 * stored with what the player was shown. A test is built of one or more runs, and the server's
 * records outlast a run, so a later one meets the accounts, heroes and money of the earlier.
 * Between runs a test may change a record or take another device, which starts with an account of
 * its own. The script helpers build on one another and end by waiting for the next state of the
 * screen, so their order in a script matters.
 */
#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "client/core/player/PlayerModel.h"
#include "client/lobby/ModelChanger.h"
#include "client/lobby/StartMenuController.h"
#include "client/ui/LocalText.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/operations/AchivementType.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EStartHeroBonus.h"
#include "common/player/progress/AchivementTypeData.h"
#include "common/protocol/people/Referer.h"
#include "common/texts/TextLocalExt.h"
#include "platform/objects/Object.h"
#include "platform/objects/Transform.h"
#include "roads/RoadTest.h"

// From the first start of the game to a hero, and back the next day.
namespace Trelvane::Roads
{
    namespace
    {
        using namespace Common;
        using testing::ElementsAre;
        using TextLocalExt::Name;

        constexpr auto Mail = "veledra@trelvane.ru";

        // In the language of the run, which the game has chosen by the time that anything is seen.
        template <class... Values>
        std::string T(const std::string& key, const Values&... values)
        {
            return Client::LocalText::Get(key, values...);
        }

        // The names keep the order of the player's list, so a comparison with ElementsAre checks
        // the number of heroes and their order as well as the names.
        std::vector<std::string> HeroesOf(const Player& player)
        {
            std::vector<std::string> names;
            for (const auto& hero : player.Characters)
                names.push_back(hero->Name);
            return names;
        }

        void AwaitLobby(ScriptedPlayer& player)
        {
            player.Await("#StartButton");
            player.Wait(2);
        }

        // Works from the lobby or while the lobby is still loading, since it waits for the start
        // button itself. The news button is taken as the sign that the hero screen has come.
        void OpenHeroScreen(ScriptedPlayer& player)
        {
            AwaitLobby(player);
            player.Tap(T("Герои"));
            player.Await("#ShowNews");
        }

        // From the generator on.
        void MakeRandomHero(ScriptedPlayer& player, const std::string& name)
        {
            // The name field must already be on the screen. The making is tapped twice as an
            // impatient player would, and the stored lists later show a single hero for it.
            player.Write("#NameField", name);
            player.TapTwice(T("CreateDEFAULTHERO"));
            player.Await(T("Продолжить"));
        }

        void MakeFirstHero(ScriptedPlayer& player)
        {
            OpenHeroScreen(player);
            player.Tap(T("CreateHero"));
            MakeRandomHero(player, "Veledra");
        }

        // Gives the present account the login Mail and leaves it otherwise as it was: a hero made
        // before this call is found again under the new login. It returns only when the address is
        // on the screen, so the server's record may then be asked for by Mail.
        void TakeLogin(ScriptedPlayer& player, const std::string& password)
        {
            player.Tap("#MoreOptions");
            player.Tap(T("Изменитьлогин"));
            player.Write("#LoginField", Mail);
            player.Write("#PasswordField", password);
            player.TapTwice("#StartButton");
            player.Await(T("Герои"));
            player.Await(Mail);
        }

        void CloseMessage(ScriptedPlayer& player, const std::string& message, const std::string& picture)
        {
            player.Await(message);
            player.Look(picture);
            // The message is closed by a tap on its own text. The wait for its hint to go keeps
            // the next tap of the script from landing on the message.
            player.Tap(message);
            player.AwaitGone(T("TapToClose"));
        }

        class FirstRoadTest : public RoadTest
        {
        protected:
            FirstRoadTest() { StartsInLobby = true; }
        };
    }

    // The first run makes the account and the hero, and the second starts the same game again and
    // must be greeted by the hero's name. The name typed has 17 characters and only the first 10
    // are stored, so \"Veledra the First\" becomes \"Veledra th\" in the greeting too.
    TEST_P(FirstRoadTest, ANewcomerMakesAHeroAndIsGreetedNextDay)
    {
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                player.Look("Splash");
                AwaitLobby(player);
                EXPECT_TRUE(player.Sees(T("Welcome")));
                player.Look("Lobby");
                // The handler is not removed here and may outlive this script, so it shares
                // ownership of the counter instead of pointing to a local variable.
                const auto profiles = MakeRef<int>(0);
                Client::PlayerModel::I->OnUpdatePlayerProfile.Add([profiles] { ++*profiles; });
                player.Tap(T("Прогресс")); // the way on is open from every tab
                player.Await("(0/50)");
                player.TapTwice("#StartButton");
                player.Await("#ShowNews");
                player.Look("NoHeroes", 3);
                player.Tap(T("CreateHero"));
                player.Look("Generator");

                // A name of one space must count as empty and keep the button shut.
                player.Write("#NameField", " ");
                EXPECT_FALSE(player.CanTap("#StartButton"));
                MakeRandomHero(player, "Veledra the First");
                // Waits for at least two updates, not exactly two, so a surplus one does not hang
                // the script here but is caught by the exact count further down, after the picture
                // and the drag have given it time to come.
                player.AwaitServer([&] { return *profiles >= 2; });
                player.Look("Hero", 2);

                const auto& figure = Client::ModelChanger::I->ModelHolder->GetTransform();
                player.Drag("#Model", {-40, 0});
                // A drag of 40 to the left turns the figure from 195 to 235, one degree for each
                // unit, with one degree of tolerance.
                EXPECT_NEAR(figure.Angles().Y, 195 + 40, 1);

                EXPECT_EQ(*profiles, 2); // one for the screen, one for the new hero

                player.Tap(T("Продолжить"));
                player.Await(T("LandClickToStart"));
                player.Look("EndOfTheRoad", 0);
            }));
        const auto stored = Server.Stored(Server.IssuedLogin());
        // Asserted, not merely expected, because the lines below index the first hero and must not
        // run on an empty list.
        ASSERT_THAT(HeroesOf(stored), ElementsAre("Veledra th"));
        EXPECT_EQ(stored.Characters[0]->HeroType, EMob::Geox);
        EXPECT_THAT(stored.Characters[0]->Classes, ElementsAre(EHeroClass::Warrior));

        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                AwaitLobby(player);
                EXPECT_TRUE(player.Sees(T("WelcomeBack", "Veledra th")));
                player.Look("Greeted");
                player.Tap(T("Друзья")); // and changes his mind before that tab has come
                player.Tap(T("Прогресс"));
                player.Await("(0/50)");
                player.Look("Progress", 2);
                const auto& tabs = *Client::StartMenuController::I->_logoButtons;
                const auto isOpen = [&](const auto* tab) { return tab->SelfImage->Sprite == tabs.ChooseButton; };
                // Counting the tabs that wear the chosen sprite shows more than the open page
                // does: if the abandoned tab had kept its mark, the count would be 2.
                EXPECT_EQ(std::ranges::count_if(tabs.GetComponentsBelow<Client::LogoButtonHelper>(), isOpen), 1);
                player.Tap("#AccountTab");
                OpenHeroScreen(player);
                player.Tap("#ShowAchievements");
                player.Look("Achievements");
                player.Tap("#ShowNews");
                player.Look("News");
                player.Tap("#ToAccount");
                player.Await(T("WelcomeBack", "Veledra th"));
            }));
        // Two runs on one device must leave one account; a second would mean that the game had not
        // kept its login.
        EXPECT_EQ(Server.CountPlayers(), 1);
    }

    // Goes through the steps of race, class and armament. The way on stays shut until something is
    // chosen, and the stored hero must carry all three choices and the name written last.
    TEST_P(FirstRoadTest, AHeroIsMadeByHandInThreeSteps)
    {
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                OpenHeroScreen(player);
                player.Tap(T("FreeSlot"));
                player.Write("#NameField", "Ilmar");
                player.Tap(T("CustomHero"));
                player.Tap(T("Openheroeditor"));
                player.Look("Destiny");
                EXPECT_FALSE(player.CanTap(T("NEXT")));
                EXPECT_FALSE(player.Sees("#Earlier"));
                // Three taps lead from the first page to the fourth. The button back is missing on
                // the first page and the button forward on the last, which fixes the number of
                // pages at four.
                for (int page = 1; page < 4; ++page)
                {
                    player.Tap("#Later");
                    player.Look("Races", 0.1f);
                }
                EXPECT_FALSE(player.Sees("#Later"));
                // Tapped without turning a page, so this hero must stand on the last one.
                player.Tap(Name(EMob::Karei));
                player.Look("HeroChosen", 2);
                player.Tap("#More");
                player.Look("AboutHero");
                player.Tap("#CloseWhole");

                player.Tap(T("NEXT"));
                player.Tap(T("BACK")); // to the page of the chosen one, who is chosen still
                EXPECT_TRUE(player.Sees(Name(EMob::Karei)));
                // No new choice is made after going back, so this tap also needs the earlier one
                // to be still in force.
                player.Tap(T("NEXT"));
                // The mark stands two pages further on, so its absence here shows that the classes
                // open on their first page and not on the marked one.
                EXPECT_FALSE(player.Sees("#Mark"));
                player.Tap("#Later");
                player.Tap("#Later");
                EXPECT_TRUE(player.Sees("#Mark")); // the class that this hero is known for
                player.Tap(Name(EHeroClass::Master));
                player.Look("Tactics");
                player.Tap("#More");
                player.Look("AboutClass");
                player.Tap("#CloseWhole");

                player.Tap(T("NEXT"));
                // Replaces the name given before the editor was opened. The record must hold
                // \"Ilmar II\" and not \"Ilmar\".
                player.Write("#NameField", "Ilmar II");
                player.Strike(Platform::EKey::Escape); // ends the writing, and nothing else
                player.Wait(1);
                EXPECT_FALSE(player.CanTap(T("SAVE"))); // a name is no choice
                player.Tap(Name(EStartHeroBonus::MagicWeapon));
                player.Look("Armament");
                // With the server held, the saving lasts long enough to be pictured and the
                // buttons to be tried. It must be released before the wait for the new hero, which
                // needs the answer.
                Server.Hold(true);
                player.TapTwice(T("SAVE"));
                player.Look("Saving");
                EXPECT_FALSE(player.CanTap("#Next"));
                Server.Hold(false);
                player.Await(T("Продолжить"));
                player.Look("Hero", 2);
            }));
        const auto stored = Server.Stored(Server.IssuedLogin());
        ASSERT_THAT(HeroesOf(stored), ElementsAre("Ilmar II"));
        const auto& hero = *stored.Characters[0];
        EXPECT_EQ(hero.HeroType, EMob::Karei);
        EXPECT_THAT(hero.Classes, ElementsAre(EHeroClass::Master));
        // The bonus chosen in the last step is seen in the record only through the weapon it gave,
        // hence the look at the attack type.
        EXPECT_EQ(hero.Equipment->RightWeapon->Type()->AttackType, EAttackType::Magic);
    }

    // In the first run the player lacks the crystals for a further slot, and in the second he has
    // them. The password given at the start is needed again later, since a hero is deleted only
    // with it.
    TEST_P(FirstRoadTest, HeroesAreChosenBoughtForAndDeleted)
    {
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                AwaitLobby(player);
                TakeLogin(player, "secret");
                MakeFirstHero(player);
                player.Tap(T("YourHeroes"));
                player.Tap(T("FreeSlot"));
                // The same player already has a hero of this name, so the button must be shut
                // without the server being asked to make one.
                player.Write("#NameField", "Veledra");
                EXPECT_FALSE(player.CanTap("#StartButton"));
                player.Look("NameTaken");
                player.Tap("#Close"); // the board is that of the first hero again
                EXPECT_TRUE(player.Sees("#Stats"));

                player.Tap(T("YourHeroes"));
                // Closing the generator made no hero, so the slot is still free and goes to Orm.
                // With two heroes the free slots are used up, and the next must be bought.
                player.Tap(T("FreeSlot"));
                MakeRandomHero(player, "Orm");
                player.Tap(T("YourHeroes"));
                player.Look("Heroes");
                player.Tap(T("BuySlot"));
                player.Await("+100"); // the crystals that lack
                player.Look("TooDear");
                player.Tap("#CloseShortage");
            }));
        // Changed while no run is going on, so the next run loads the new sum when it starts.
        Server.Change(Mail, [](Player& rich) { rich.AddMoney(ECurrency::Crystal, 1000, ECurrencySource{}); });

        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                OpenHeroScreen(player);
                player.Tap(T("YourHeroes"));
                // The double tap must buy once: 1000 crystals less one price of 100 leaves the 900
                // checked below, and two slots become three. A second purchase would leave 800 and
                // four.
                player.TapTwice(T("BuySlot"));
                player.Await(T("FreeSlot"));
                player.Tap("Veledra");
                player.Tap("#Trash");
                player.Await(T("DeleteWarning", "Veledra", 0));
                // The wrong password must leave the dialog open and the hero alive, for the right
                // one is then written into the same field.
                player.Write("#Password", "guess");
                player.Tap(T("Удалить"));
                EXPECT_TRUE(player.Sees(T("WrongPassword")));
                player.Look("Deletion");
                player.Write("#Password", "secret");
                player.TapTwice(T("Удалить"));
                player.AwaitGone(T("УДАЛИТЬГЕРОЯ"));
                // With Veledra gone the board must pass to the hero who is left, without a tap to
                // choose him.
                EXPECT_EQ(player.Written("#NameField"), "Orm");
            }));
        const auto stored = Server.Stored(Mail);
        EXPECT_THAT(HeroesOf(stored), ElementsAre("Orm"));
        EXPECT_EQ(stored.HeroDeletes, 1);
        EXPECT_EQ(stored.GetFeatureValue(EShopItem::HeroSlots), 3);
        EXPECT_EQ(stored.Currencies.GetMoney(ECurrency::Crystal), 900);
    }

    TEST_P(FirstRoadTest, AWrongPasswordIsToldAndNotKept)
    {
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                // The hero is made before the login is taken, so the greeting on the other device
                // also shows that the account kept its hero through the change.
                MakeFirstHero(player);
                player.Tap("#ToAccount");
                AwaitLobby(player);
                TakeLogin(player, "secret");
            }));

        // From here on the game starts with no memory of the first login, and the server issues it
        // another account.
        TakeAnotherDevice();
        const auto logIn = [](ScriptedPlayer& player, const std::string& password)
        {
            player.Write("#LoginField", Mail);
            player.Write("#PasswordField", password);
            player.TapTwice(T("Войти"));
        };
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                // Announced before the login is tried, because the refusal comes while the script
                // is running.
                ExpectError("another password");
                AwaitLobby(player);
                player.Tap(T("OtherPlayer"));
                // Holding the server keeps the request unanswered, so that the waiting text and
                // the shut button can be checked. The refusal can come only after the release.
                Server.Hold(true);
                logIn(player, "guess");
                player.Look("Waiting");
                EXPECT_TRUE(player.Sees(T("Waiting")));
                EXPECT_FALSE(player.CanTap("#StartButton"));
                Server.Hold(false);
                player.Await(T("InvalidUserNameOrPassword"));
                player.Look("Refused");
            }));
        // A new start after the refusal: the plain welcome shows that neither the wrong password
        // nor the foreign login was kept. The right password is then accepted on the same device.
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                AwaitLobby(player);
                EXPECT_TRUE(player.Sees(T("Welcome"))); // with the account that this device was given
                player.Tap(T("OtherPlayer"));
                logIn(player, "secret");
                player.Await(T("WelcomeBack", "Veledra"));
            }));
        // Nothing is typed in this run, so the greeting by name proves that the successful login
        // was kept.
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                AwaitLobby(player);
                EXPECT_TRUE(player.Sees(T("WelcomeBack", "Veledra")));
            }));
        // One account from the first device and one issued to the second. Logging in, refused or
        // not, adds none.
        EXPECT_EQ(Server.CountPlayers(), 2);
    }

    TEST_P(FirstRoadTest, ANewAccountIsRegisteredAndInvited)
    {
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                AwaitLobby(player);
                player.Tap(T("Друзья"));
                // This code belongs to the first account. It is entered below as the inviter of
                // the second, which ties the two together.
                player.Write("#OwnField", "FRIEND7");
                player.TapTwice(T("Refresh"));
                player.AwaitServer([&] { return player.CanTap(T("Refresh")); });
                player.Look("Friends", 3);
                EXPECT_TRUE(player.Sees("FRIEND7"));

                player.Tap("#AccountTab");
                player.Tap("#MoreOptions");
                player.Look("Account");
                player.Tap(T("NewAccount"));
                // The form opens empty, and must not be sent before a login and a password are
                // written.
                EXPECT_FALSE(player.CanTap("#StartButton"));
                player.Look("Registration");
                player.Write("#LoginField", Mail);
                player.Write("#PasswordField", "secret");
                player.TapTwice(T("Создать"));
                player.Await(T("AccountMade", T("Войти")));
                player.Look("Registered");
                player.Tap(T("Войти"));
                player.Await(T("NoHeroYet", Mail));

                player.Tap(T("Друзья"));
                player.Write("#InviterField", "FRIEND7");
                player.Tap(T("Refresh"));
                player.AwaitServer([&] { return player.CanTap(T("Refresh")); });
                // Once an inviter has been accepted the field must be closed, so that he cannot be
                // changed.
                EXPECT_FALSE(player.CanTap("#InviterField"));
            }));
        // Mail names the account registered in the script, and the issued login the one the device
        // began with. The first must refer to the second by its id.
        const auto inviter = Server.Stored(Mail).Account.Referer;
        ASSERT_TRUE(inviter);
        EXPECT_EQ(inviter->Id, Server.Stored(Server.IssuedLogin())._id);
    }

    TEST_P(FirstRoadTest, ARefusedHeroCanBeNamedAnew)
    {
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                AwaitLobby(player);
                TakeLogin(player, "secret");
            }));
        // Gives the name to the account under Mail. The next run plays from another device and so
        // from another account, which makes the name a foreign one.
        Server.Change(Mail,
                      [](Player& other)
                      {
                          other.Account.NickName = "Veledra";
                          other.Account.NickIsChange = true;
                      });
        TakeAnotherDevice();
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                ExpectError("the name of another player");
                OpenHeroScreen(player);
                player.Tap(T("CreateHero"));
                player.Write("#NameField", "Veledra");
                // The steps are written out here because MakeRandomHero would wait for a hero that
                // is not made. After the message is closed it can be used, as the generator is
                // still open.
                player.Tap(T("CreateDEFAULTHERO"));
                CloseMessage(player, T("HeroNotCreated"), "Refused");
                MakeRandomHero(player, "Orm");
            }));
        EXPECT_THAT(HeroesOf(Server.Stored(Server.IssuedLogin())), ElementsAre("Orm"));
    }

    TEST_P(FirstRoadTest, AServerIsAwayAndComesBack)
    {
        Server.Start(); // once, for the key by which the game knows it
        Server.Stop();
        ASSERT_TRUE(PlayWithoutServer(
            [this](ScriptedPlayer& player)
            {
                player.Await("#Notice");
                player.Look("Connecting", 0);
                player.Await(T("NoConnection"));
                player.Look("NoServer");
                // The server must be up before the tap, or the new attempt would end in the same
                // message.
                Server.Start();
                player.Tap(T("ConnectAgain"));
                OpenHeroScreen(player);
                player.Tap(T("CreateHero"));

                Server.Stop();
                player.Await(T("NoConnection"));
                player.Look("Lost");
                Server.Start();
                player.Tap(T("ConnectAgain"));
                // The generator is not opened again: the connection was lost while it was on the
                // screen, and it must still be there after the return.
                MakeRandomHero(player, "Veledra");

                // Another realm is another connection; here they are all the same server.
                player.Tap("#ToAccount");
                player.Tap("#Realm");
                player.Look("Realms");
                player.Tap("PublicTest");
                player.Tap(T("ConnectAgain"));
                player.Tap(T("Герои"));
                player.Await("#ShowNews");
            }));
        // Several connections and a change of realm must all lead to the one account.
        EXPECT_EQ(Server.CountPlayers(), 1);
        EXPECT_THAT(HeroesOf(Server.Stored(Server.IssuedLogin())), ElementsAre("Veledra"));
    }

    TEST_P(FirstRoadTest, AVeteranChoosesStartBonuses)
    {
        MakeAccount("Veledra");
        const auto login = Server.IssuedLogin();
        // Filled inside the change below and used by the scripts after it, so an index here means
        // the achievement's place in the game's own table.
        std::vector<EStartMapBonus> bonuses; // the first four are open
        Server.Change(login,
                      [&](Player& veteran)
                      {
                          veteran.CurrentTerra = "home";
                          for (const auto& [id, type] : AchivementTypeData::Achivements())
                          {
                              // The size is read before the bonus is added: achievements 0 to 3
                              // get the level at index 2, which opens their bonus, and those from
                              // 4 on get the level at index 1, which does not.
                              veteran.Achivements.ChangeAchivement({type.Levels[bonuses.size() < 4 ? 2 : 1], id});
                              bonuses.push_back(type.StartBonus);
                          }
                      });
        const auto choose = [&](ScriptedPlayer& player, std::initializer_list<size_t> numbers)
        {
            for (const auto number : numbers)
                player.Tap("#" + NameOf(bonuses[number]));
        };

        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenHeroScreen(player);
                EXPECT_FALSE(player.CanTap("#Own1"));
                player.Tap(T("NewTerra"));
                player.Tap("#Own1");
                // Bonus 0 is tapped twice and bonus 4 is not open. Neither is in the stored list,
                // which holds 1, 3 and 2 in that order.
                choose(player, {0, 0, 4, 1});
                player.Tap("#Pick1");
                choose(player, {3});
                player.Look("Bonuses");
                choose(player, {2});
                player.Tap(T("OK"));
                player.Await(T("Сектор"));
                player.Look("NewTerra");
            }));
        EXPECT_THAT(Server.Stored(login).Achivements.FirstBonuses, ElementsAre(bonuses[1], bonuses[3], bonuses[2]));

        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenHeroScreen(player);
                player.Tap(T("NewTerra"));
                player.Tap("#Own1");
                // Three choices complete the set and close the list of bonuses. Without OK they
                // must not be stored, so the record checked below is still that of the first run.
                choose(player, {0, 1, 2});
                player.Await("#Own1");     // the board comes back by itself
                player.Tap(T("NewTerra")); // he stays on his land after all
                player.Await(T("Продолжить"));
            }));
        EXPECT_THAT(Server.Stored(login).Achivements.FirstBonuses, ElementsAre(bonuses[1], bonuses[3], bonuses[2]));

        Server.Change(login,
                      [&](Player& beginner) // who has earned a single one
                      {
                          beginner.Achivements.ListAchivements.clear();
                          // The first achievement of the table is the one whose bonus stands at
                          // index 0, which is why the last check expects that bonus.
                          const auto& [id, type] = *AchivementTypeData::Achivements().begin();
                          beginner.Achivements.ChangeAchivement({type.Levels[2], id});
                      });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenHeroScreen(player);
                player.Tap(T("NewTerra"));
                player.Tap("#Own1");
                player.Look("OneCell");
                choose(player, {0});
                player.Tap(T("OK"));
                player.Await(T("Сектор"));
            }));
        // The new choice replaces the three stored earlier and is not added to them.
        EXPECT_THAT(Server.Stored(login).Achivements.FirstBonuses, ElementsAre(bonuses[0]));
    }

    WALK(FirstRoadTest, Settings)
}
