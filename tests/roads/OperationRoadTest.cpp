// An operation, from forming a party to its coming home.

#include <set>

#include "ErrorWatch.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/chat/people/ChatUserItemController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/Multiplayer.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/operations/calendar/OperationController.h"
#include "client/operations/calendar/OperationLineController.h"
#include "client/operations/calendar/OperationsUIController.h"
#include "client/operations/encounter/OperationEncounterInfoController.h"
#include "client/operations/encounter/PartyUserController.h"
#include "client/operations/party/OperationPartyGroupController.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/operations/LocationOperations.h"
#include "common/operations/Operation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationTypeData.h"
#include "common/operations/PlayerOperation.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EServerCommand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "platform/navigation/NavAgent.h"
#include "platform/scenes/Scenes.h"
#include "roads/Neighbour.h"
#include "roads/RoundRoad.h"
#include "server/World.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Plays one kind of operation through the client's own windows and checks what they show
        // against the player's model. Each test makes a hero, writes the operations it needs into
        // the server's world with ChangeOperations, and then plays by taps inside PlayInWorld; two
        // of them set the scene anew between visits. Within a visit time moves by PassRound, which
        // ends a round on demand, so MakeDeveloper has to come first. Mine and Errand read the
        // state afresh from PlayerModel at each call, since the server's answers replace it while
        // the player waits.
        constexpr auto Kind = EOperation::L5Kovcheg1;
        constexpr int Exit = 6;                  // its last point
        constexpr int HalfADay = Times::Day / 2; // others begin at noon, and the first to begin is on top

        // The fixture adds one thing to the walk: a way to rewrite the operations of the world.
        // The tests use it between visits, outside PlayInWorld, so no client is looking while the
        // list changes.
        class OperationRoadTest : public RoundRoad
        {
        protected:
            void ChangeOperations(const std::function<void(std::vector<Ref<Common::Operation>>&)>& change)
            {
                // The changes reckon the start of an operation from Times::Now, so the clock is
                // set before they run.
                Times::SetNow();
                Server.ChangeWorld([&](Trelvane::Server::World& world) { change(world.Operations->Operations); });
            }
        };

        // Passed to MakeHero, or called from a callback given to it, so it works on the server's
        // profile before the player enters. The drones and allies are the stock from which a party
        // can be filled.
        void GiveTroops(Trelvane::Server::Profile& profile)
        {
            auto& player = *profile.Player;
            player.Currencies.Gold = 1000;
            for (const auto drones : {ECurrency::DronYellow, ECurrency::DronBlue, ECurrency::DronRed})
                player.AddMoney(drones, 40, ECurrencySource::War);
            for (const auto& hero : player.Characters)
                hero->Level = 10;
            auto& holding = profile.Map->EditHolding();
            for (const auto& fraction : holding.Dayliks->Fractions)
                fraction->TrustToPlayer = 40; // so much that they ask for operations too
            holding.Counters.Loyalists = 1;
            for (const auto ally : {EMob::AllyStalker, EMob::AllyDroidX1})
                holding.Allies.Add(ally, 40);
        }

        // An operation of this Kind must be in the model, for the result of the search is
        // dereferenced without a look at the end. Ask again after a wait instead of keeping the
        // reference: PassRound waits for the whole of Operations to be replaced.
        const PlayerOperation& Mine()
        {
            return **std::ranges::find(PlayerModel::I->Operations->Operations, Kind, &PlayerOperation::Id);
        }

        // Ends the round and returns once the model holds other Operations than before. What the
        // round did to the party can be read right after it.
        void PassRound(ScriptedPlayer& player)
        {
            // Taken before the command is sent, so that even a quick answer counts as a change.
            const auto before = PlayerModel::I->Operations;
            ServerController::Game->SendAddBonus(EServerCommand::Raund);
            player.AwaitServer([&before] { return PlayerModel::I->Operations != before; });
        }

        // The menu button must be free to tap when this is called. It returns when the field is
        // there, so a caller may tap the field next.
        void OpenCalendar(ScriptedPlayer& player)
        {
            player.Tap("#OpenMenu");
            player.Tap("#Operations");
            player.Await("#Field");
        }

        // Null while nobody asks for a squad. The first test relies on this twice: it asks for
        // errands until there is one, and after handing it in waits until it is gone.
        Ref<Daylik> Errand()
        {
            return PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(ETask::Squad);
        }

        // Leaves the calendar open with the party under way. The operation must not have a party
        // that has already set out, because the loop below forms one only while there is none or
        // it is empty.
        void SendParty(ScriptedPlayer& player)
        {
            OpenCalendar(player);
            player.Look("Calendar", 2);
            player.TapTwice("#Field"); // it comes near all the same
            player.Look("Near", 3);
            if (UIPlayController::IsHorisontal) // upright there is no room beside it
            {
                const auto& calendar = *UIObjects::Operations()->HorisontalRoot;
                const float place = calendar.Position().X;
                // The drag pulls 50 to the left, and the second of waiting gives the card time to
                // settle. Only then is its place compared with the one before, which must be
                // exactly the same.
                player.Drag(Vector2{100, 300}, {-50, 0});
                player.Wait(1);
                EXPECT_EQ(calendar.Position().X, place) << "the card would go back to a place out of sight";
            }
            while (!Mine().Party || Mine().Party->Members.empty()) // chance may choose none
            {
                // Null before the first try. A later try starts from an empty party, so waiting
                // for any party would end at once; waiting for another one does not.
                const auto before = Mine().Party;
                player.Tap("#Own/Form");
                player.AwaitServer([&before] { return Mine().Party != before; });
            }
            player.Look("Formed", 2);
            // Stacks are numbered from 1, and one that offers nothing to raise is passed over, so
            // fewer than six filled stacks do no harm.
            for (int stack = 1; stack <= 6; ++stack) // chance has chosen kinds of which he has more
                if (const auto most = fmt::format("#Stack{}/Frame/Most", stack); player.CanTap(most))
                    player.Tap(most);
            player.Tap("#Own/Start");
            // The state comes from the server, so this shows that the start was accepted and not
            // merely tapped.
            player.AwaitServer([] { return Mine().Party->State == EOperationPartyState::Target; });
            player.Look("UnderWay", 2);
        }

        // Needs the calendar still open from SendParty, and leaves the window of the encounter
        // open for the caller to close.
        void SeeEncounter(ScriptedPlayer& player)
        {
            // Prev stays 0 until the party has reached its first point. Its number then names the
            // widget: with Prev at 2 the tap goes to #Point2/Open.
            while (Mine().Party->Prev == 0)
                PassRound(player);
            player.Look("Arrived", 2);
            player.Tap(fmt::format("#Point{}/Open", Mine().Party->Prev));
            player.Look("Encounter", 2);
            player.Tap("#Garrison");
            player.Look("Garrison", 1);
            player.Tap("#Parties/Orders");
            player.Look("Orders", 1);
            player.Tap("#Parties/Party");
            player.Look("Fight", 3);
        }
    }

    // That is what somebody has asked for.
    TEST_P(OperationRoadTest, APartySetsOutFightsAndComesHome)
    {
        MakeHero(&GiveTroops);
        MakeDeveloper(); // who may end a round before its time
        // The whole list is replaced, so this operation is the only one, and it has been running
        // for half a day when the player comes.
        ChangeOperations(
            [](auto& all)
            { all = {MakeRef<Common::Operation>(*OperationTypeData::Type(Kind), Times::Now - HalfADay)}; });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Each turn asks for a new set of errands and gives the server a second to send
                // it; the loop ends when one of them is for a squad.
                while (!Errand()) // chance chooses what is asked for
                {
                    ServerController::Game->SendAddBonus(EServerCommand::DaylikAddAll);
                    player.Wait(1);
                }
                UIPlayController::I->ShowDialog(Errand(), false);
                player.Look("Errand", 3);
                player.Tap(std::string(TextResource::Принять));
                // The errand must be taken before the party sets out, since the second visit
                // expects this operation to have completed it.
                player.AwaitServer([] { return Errand()->IsTaked(); });
                player.Wait(2);
                SendParty(player);
                SeeEncounter(player);
                // The encounter lies over the calendar, whose card is examined next.
                UIObjects::EncounterInfo()->SetActive(false);
                player.Look("Outcome", 1);
                const auto& enemy = Mine().Party->Enemy;
                // Whether there was a fight is left to chance, so the test does not demand one:
                // the fight must be shown exactly when the party has an enemy with somebody in it.
                EXPECT_EQ(UIObjects::Operations()->Selected()->Party->FightGroup->IsActive(), enemy && enemy->IsAny())
                    << "the window has stopped his own fight";
                UIObjects::Operations()->Hide();
                player.Wait(2);
                player.Tap("#OpenMenu"); // it lies over them
                player.Look("Away", 2);
            }));

        // The server was stopped between two rounds; the party is about to leave, with its loot.
        ChangeOperations(
            [](auto& all)
            {
                // Only the first operation is kept, the one set up above, and its first party is
                // the one the player sent in the earlier visit.
                all.resize(1);
                auto& party = *all.front()->Parties.begin()->second;
                all.front()->GetEncounter(Exit).Id = EOperationEncounter::Tumb; // nobody holds it
                party.Enemy = nullptr;
                party.HeroItems = {AnyItem(ECurrency::Trofey, 7)};
                // The party is put on the last stretch, from point 5 to point 6, with a Time of 1,
                // so that the single PassRound of the next visit brings it home.
                party.Prev = Exit - 1;
                party.Next = party.Target = Exit;
                party.State = EOperationPartyState::Target;
                party.Time = 1;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Counted before the round and captured by value below, so the wait is for a gain:
                // with 3 trophies before, it ends at 10 or more.
                const int trophies = PlayerModel::I->GetMoney(ECurrency::Trofey);
                OpenCalendar(player);
                player.Tap("#Field");
                player.Wait(2);
                PassRound(player);
                player.AwaitServer([=] { return PlayerModel::I->GetMoney(ECurrency::Trofey) >= trophies + 7; });
                EXPECT_EQ(Mine().Party->State, EOperationPartyState::Victory);
                player.Look("Home", 3);
                player.Tap("#Field");
                player.Wait(2);
                player.Look("Card", 1);
                EXPECT_FALSE(player.CanTap("#Own/Form")) << "a tap on the card only brings it near";
                // Cards that begin before his operation ends must each have a row to themselves.
                // The set refuses a height it already holds, so two such cards at the same Y fail
                // the check.
                std::set<float> rows;
                for (const auto* card : Scenes::FindComponents<OperationController>())
                    if (card->Operation()->Start < Mine().GetEndTime())
                        EXPECT_TRUE(rows.insert(card->Pos.Y).second) << "the schedule is newer than the tap on it";
                UIObjects::Operations()->Hide();
                player.Wait(2);
                EXPECT_EQ(Errand()->State, EDaylikState::Completed);
                UIPlayController::I->ShowDialog(Errand(), false);
                player.Look("ErrandDone", 3);
                player.Tap(std::string(TextResource::Выполнить));
                // The errand leaves the list when the server has accepted it, and Errand returns
                // null.
                player.AwaitServer([] { return !Errand(); });
            }));
    }

    // The news of the round follow his party home at once, and must not end it.
    TEST_P(OperationRoadTest, WhoIsBeatenSeesHisLastFight)
    {
        MakeHero(&GiveTroops);
        MakeDeveloper(); // who may end a round before its time
        // The party below needs the stored player himself: his first hero leads it, and his id is
        // the key under which the operation finds it.
        const auto owner = Server.Stored(Server.IssuedLogin());
        ChangeOperations(
            [&](auto& all)
            {
                const auto operation =
                    MakeRef<Common::Operation>(*OperationTypeData::Type(Kind), Times::Now - HalfADay);
                const auto party = MakeRef<OperationParty>(
                    Kind, owner, MakeRef<OperationPartyMember>(OperationParty::LiderHeroCoef, *owner.Characters.at(0)),
                    std::vector{MakeRef<OperationPartyMember>(EMob::AllyStalker, 1, 1)}, false);
                party->State = EOperationPartyState::Target;
                // All three are 1, so the party is already standing at the first point, where the
                // guards are set below.
                party->Prev = party->Next = party->Target = 1;
                party->WinSeria = 50; // the next ones who come are many
                operation->Parties[owner._id] = party;
                auto& guards = operation->GetEncounter(1);
                guards.Id = EOperationEncounter::Portal;
                guards.State = EOperationEncounterState::Open;
                // A force of 100,000 against a hero and one ally: the party is sure to lose,
                // however chance falls.
                guards.Force = guards.MaxForce = 100'000;
                all = {operation};
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenCalendar(player);
                player.Tap("#Field");
                player.Wait(3);
                // Rounds pass until the party is out of action. The card stays open throughout,
                // and the check after it is that the fight is still to be seen there.
                while (!Mine().Party->IsDisable)
                    PassRound(player);
                player.Look("LastFight", 2);
                EXPECT_TRUE(UIObjects::Operations()->Selected()->Party->FightGroup->IsActive());
            }));
    }

    // Two parties at one encounter, of which the lower in rank takes orders; then both on one way, where they can
    // fight.
    TEST_P(OperationRoadTest, PartiesOfOthersAreMet)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                GiveTroops(profile);
                // The rating and the trophies go to him alone and not to Bob. The trophies pay for
                // the gift and the order below.
                profile.Player->Rating.Goals.Set(16);
                profile.Player->AddMoney(ECurrency::Trofey, 100, ECurrencySource::War);
            });
        MakeDeveloper(); // who may end a round before its time
        Server.Start();
        {
            // The block ends Bob's visit before the server stops; his player stays stored and is
            // read below.
            Neighbour bob(Server);
            bob.Begin("Bob");
            bob.Land();
        }
        Server.Stop();
        const std::array players{Server.Stored(Server.IssuedLogin()), Server.Stored(Neighbour::Login)};
        // Builds the operation from nothing each time, with a party for both players on the same
        // stretch. place(1, 1) has them stand together at point 1, place(1, 2) puts them on the
        // way from 1 to 2. Nothing that an earlier visit did to the parties remains.
        const auto place = [&](int prev, int next)
        {
            ChangeOperations(
                [&](auto& all)
                {
                    const auto operation =
                        MakeRef<Common::Operation>(*OperationTypeData::Type(Kind), Times::Now - HalfADay);
                    for (const auto& owner : players)
                    {
                        const auto party = MakeRef<OperationParty>(
                            Kind, owner,
                            MakeRef<OperationPartyMember>(OperationParty::LiderHeroCoef, *owner.Characters.at(0)),
                            std::vector{MakeRef<OperationPartyMember>(EMob::AllyStalker, 1, 5),
                                        MakeRef<OperationPartyMember>(EMob::DronBlue, 1, 5)},
                            false);
                        party->State = EOperationPartyState::Target;
                        party->Prev = prev;
                        party->Next = party->Target = next;
                        party->Time = 2;
                        operation->Parties[owner._id] = party;
                    }
                    // Both ends of the way count as captured, so that the parties have each other
                    // to deal with and not a garrison.
                    for (const int known : {1, 2})
                    {
                        operation->GetEncounter(known).Id = EOperationEncounter::Tumb;
                        operation->GetEncounter(known).State = EOperationEncounterState::Captured;
                    }
                    all = {operation};
                });
        };
        place(1, 1);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenCalendar(player);
                player.Tap("#Field");
                player.Wait(3);
                player.Tap("#Point1/Open");
                player.Await("Bob");
                player.Look("Together", 2);
                player.Tap("#Talk");
                player.Write("#Written", "2 + 2 = 4");
                player.Tap("#Send");
                player.Await("2 + 2 = 4");
                player.Look("Talk", 1);
                player.Tap("#Chat/Close");

                int trophies = PlayerModel::I->GetMoney(ECurrency::Trofey);
                // True when the balance has fallen since the last call, and each call makes the
                // present balance the new mark. So it serves twice: if the gift takes 100 down to
                // 90, it answers true once, and the order must then bring it below 90.
                const auto hasPaid = [&trophies]
                {
                    const int now = PlayerModel::I->GetMoney(ECurrency::Trofey);
                    return std::exchange(trophies, now) > now;
                };
                // The rows are told apart by their user, not by a name: his own is passed over,
                // and the button of the other one is pressed at its middle.
                for (const auto* row : Scenes::FindComponents<PartyUserController>())
                    if (row->IsActive() && !ServerComponentsExt::IsMainPlayer(*row->Party->User))
                        player.Press(MiddleOf(*row->OpenCommandsButton));
                player.Look("Commands", 1);
                player.Tap("#Gift(Clone)");
                player.AwaitServer(hasPaid);
                player.Tap("#Order(Clone)");
                player.AwaitServer(hasPaid);
                player.Look("Commanded", 1);
            }));
        // Opens the list of those who are on the way to point 2 and waits until Bob stands in it.
        // Lines without a path are skipped.
        const auto lookAtWay = [](ScriptedPlayer& player)
        {
            OpenCalendar(player);
            player.Tap("#Field");
            player.Wait(3);
            for (const auto* way : Scenes::FindComponents<OperationLineController>())
                if (way->IsActive() && way->Path && way->Path->Next == 2)
                    player.Press(MiddleOf(*way));
            player.Await("Bob");
        };
        place(1, 2);
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                lookAtWay(player);
                // The list was opened while both were on the way. The rounds now take his party
                // into the encounter, where the attack is no longer allowed.
                while (!Mine().Party->IsInEncounter())
                    PassRound(player);
                // Announced before the tap that causes it, so that the error counts as expected.
                ExpectError("OperationCommand failed");
                player.Tap("#Attack"); // the list has not heard of it
                player.Await(LocalText::Get("RequestRefused"));
                player.Look("Refused", 1);
                EXPECT_TRUE(UIPlayController::I) << "he has lost his land";
            }));
        // The last visit moved the parties on, so they are put back on the way for an attack that
        // succeeds.
        place(1, 2);
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                lookAtWay(player);
                player.Look("OnTheWay", 2);
                player.Tap("#Attack");
                EnterWorld(player);
                // Bob is taken to be the last in the list of players. He may vanish while the test
                // waits, which is why he is checked again at each later use.
                const auto bob = Multiplayer::I().Players.back()->Original;
                // This leaves only the lambda, not the whole test; PlayInWorld still returns to
                // its caller.
                ASSERT_TRUE(bob && bob->Agent);
                // Standing on the mesh is what is hoped for, but a Bob who is gone or dead ends
                // the wait too, or it would go on for somebody who can no longer arrive.
                player.Await("ground under his feet, or he would never take a step",
                             [&] { return !bob || bob->Person->IsDead() || bob->Agent->IsOnMesh(); });
                player.Look("Duel", 1);
                // Bob is killed outright, so the end of the duel does not hang on how well anybody
                // fights.
                if (bob && bob->Person)
                    bob->Person->Death(nullptr, false);
                // The view of the landing was hidden for the duel; that it is active again shows
                // that the world has been put back after the fight.
                player.Await("the capsule, which made room for the fight",
                             [] { return BuildingExt::GetView(*PlayerModel::I->Landing())->IsActive(); });
            }));
    }

    WALK(OperationRoadTest, Twice)
}
