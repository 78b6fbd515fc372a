/*
 * Plays operations through a client: a party is formed, sent from point to point, moved on by
 * rounds, and brought home with its units and loot. The fixture opens one known operation, equips
 * a player and sends his party off. To skip long ways and chance, the tests then edit the party or
 * the encounters in the server's own schedule and save the documents. Open has to come before
 * SetOut, and SetOut before anything that takes the first party of the first operation. What the
 * player should see is read back from events, often by polling, since the server plays rounds and
 * returns units in its own time.
 */
#include "server/operations/Operations.h"

#include "common/operations/LocationWar.h"
#include "common/operations/LocationWars.h"
#include "common/operations/Operation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/OperationTypeData.h"
#include "common/operations/PlayerOperation.h"
#include "common/operations/PlayerOperations.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/News.h"
#include "common/protocol/requests/OperationCommand.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/protocol/results/ListContainer.h"
#include "common/protocol/results/PartyUserResult.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/Rounds.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    namespace
    {
        // Open puts just this operation into the schedule, and Tell and PartyOf ask for it, so the
        // helpers belong together through this constant.
        constexpr auto Kind = EOperation::L5Kovcheg1;
        constexpr int Exit = 6; // its last point

        class OperationsTest : public ServerTest
        {
        protected:
            // One operation that has begun a minute ago, with nobody to fight.
            void Open()
            {
                auto& schedule = *Server->In().Operations;
                // Replaces the whole schedule, so that front() is this operation in the tests that
                // follow.
                schedule.Operations = {MakeRef<Operation>(*OperationTypeData::Type(Kind), Times::Now - 60)};
                // A point without an encounter could be given a garrison when a party arrives; the
                // garrison test resets a point for that very purpose. Filling the empty ones keeps
                // fights out of the other tests.
                for (const auto& point : schedule.Operations.front()->Encounters)
                    if (point->Id == EOperationEncounter::None)
                        point->Id = EOperationEncounter::Tumb;
                Server->In().Documents.Save();
            }

            // Gives what a party is made of: a loyalist who can lead, six stalkers as units, and
            // gold for forming it. Without units SetOut would have nobody to choose from.
            TestClient& Captain()
            {
                auto& ann = PlayOnMap("Ann");
                Give(ann, ECurrency::Gold, 1000);
                Arrange(ann,
                        [](Profile& profile)
                        {
                            profile.Map->EditHolding().Counters.Loyalists = 1;
                            profile.Map->EditHolding().Allies.Add(EMob::AllyStalker, 6);
                        });
                return ann;
            }

            // The party goes along only when it is given, as Start needs it. The answer is
            // returned unchecked because many tests expect a refusal.
            EErrorCode Tell(TestClient& client, EOperationCommand command, int pos = 0,
                            const Ref<OperationParty>& party = nullptr)
            {
                OperationCommand order(command, Kind, pos, -1);
                order.Party = party;
                return AskWith(client, OperationCode::OperationCommand, order);
            }

            // Returns null if the operation is not listed or the player has no party in it. The
            // result is the client's copy from the event, so changing it does not touch the party
            // on the server. Each call also checks the announced time of the next round.
            Ref<OperationParty> PartyOf(TestClient& client)
            {
                EXPECT_EQ(Ask(client, OperationCode::GetOperations), EErrorCode::Ok);
                const auto all = client.Event<PlayerOperations>(EventCode::Operations);
                EXPECT_EQ(all.NextRound, Rounds::Next());
                const auto found = std::ranges::find(all.Operations, Kind, &PlayerOperation::Id);
                return found == all.Operations.end() ? nullptr : (*found)->Party;
            }

            // Forms a party of all that he has of one kind, and sends it off.
            void SetOut(TestClient& client, int to)
            {
                Ref<OperationParty> party;
                for (int tries = 0; tries < 20 && (!party || party->Members.empty()); ++tries) // chance may choose none
                {
                    // Each try costs 99 gold, so it is paid for anew, and twenty tries cannot fail
                    // for an empty purse.
                    Give(client, ECurrency::Gold, 99);
                    ASSERT_EQ(Tell(client, EOperationCommand::RandomParty), EErrorCode::Ok);
                    party = PartyOf(client);
                }
                // Sends back the party just as the server has listed it, so all its stacks are
                // named and go along.
                ASSERT_EQ(Tell(client, EOperationCommand::Start, to, party), EErrorCode::Ok);
            }

            // One round before the exit.
            void MoveNearExit()
            {
                auto& operation = *Server->In().Operations->Operations.front();
                // Puts one trophy at the exit, so that a party coming home has loot by which the
                // tests can tell.
                operation.GetEncounter(Exit).Items = {AnyItem(ECurrency::Trofey, 1)};
                auto& party = *operation.Parties.begin()->second;
                // The way from point 5 to point 6 with one round to go, so the next PassRound
                // brings the party to the exit. Tests that want a longer way set Time again
                // afterwards. There must be a party already, as the first one is taken without a
                // check.
                party.Prev = Exit - 1;
                party.Next = party.Target = Exit;
                party.Time = 1;
                Server->In().Documents.Save();
            }

            void PassRound(TestClient& client)
            {
                // Older events have to go first, or the answer to an earlier request would end the
                // wait before the round is played.
                client.Events.clear();
                Pass(Rounds::Seconds);
                ASSERT_TRUE(
                    Until([&] { return !client.Event<PlayerOperations>(EventCode::Operations).Operations.empty(); }));
            }

            // Adds up the allies on the map and the three kinds of drones, which are kept as
            // currencies. The loyalist is in neither, so tests that care about him look at his
            // counter.
            int Units(TestClient& client)
            {
                const auto map = MapOf(client);
                const auto& holding = *map->Players.front();
                return holding.Allies.CountAll() + Money(client, ECurrency::DronYellow) +
                       Money(client, ECurrency::DronBlue) + Money(client, ECurrency::DronRed);
            }
        };
    }

    TEST_F(OperationsTest, APartyOutlivesTheServerAndComesHomeWithItsLoot)
    {
        Open();
        auto& ann = Captain();
        // Both are read before the party leaves, as the values that must be restored or exceeded
        // when it is home.
        const int units = Units(ann), trophies = Money(ann, ECurrency::Trofey);
        SetOut(ann, 1);
        const auto party = PartyOf(ann);
        ASSERT_EQ(party->State, EOperationPartyState::Target);
        int away = 0;
        for (const auto& member : party->Members)
            away += member->Count;
        EXPECT_GT(away, 0);
        EXPECT_EQ(Units(ann), units - away);
        // The loyalist is missing at home only if chance has made him the leader, so the expected
        // number depends on the party.
        EXPECT_EQ(MapOf(ann)->Players.front()->Counters.Loyalists, party->Lider->Id == EMob::Loyalist ? 0 : 1);

        // Saved before the server is dropped, so the new one finds the party one round from the
        // exit.
        MoveNearExit();
        Server.reset();
        Start();
        auto& again = Connect();
        ASSERT_EQ(Login(again, "Ann", "password"), EErrorCode::Ok);
        // The land is entered again because the units below are counted on its map.
        ASSERT_EQ(AskWith(again, OperationCode::GetTerra, GetTerraCommand{ProfileOf(again).CurrentTerra}),
                  EErrorCode::Ok);
        PassRound(again);
        EXPECT_EQ(PartyOf(again)->State, EOperationPartyState::Victory);
        // The loot may arrive a little after the victory is reported, so it is waited for; units
        // and loyalist are compared after that.
        ASSERT_TRUE(Until([&] { return Money(again, ECurrency::Trofey) > trophies; }));
        EXPECT_EQ(Units(again), units);
        EXPECT_EQ(MapOf(again)->Players.front()->Counters.Loyalists, 1);
    }

    TEST_F(OperationsTest, RoundsThatTheServerHasMissedArePlayed)
    {
        constexpr int missed = 5;

        Open();
        auto& ann = Captain();
        SetOut(ann, 1);
        // One round is played in the ordinary way before the stop, so the rounds missed afterwards
        // follow one that the server has seen.
        PassRound(ann);
        MoveNearExit();
        auto& party = *Server->In().Operations->Operations.front()->Parties.begin()->second;
        // Replaces the single round set by MoveNearExit with six: five pass while the server is
        // down and PassRound brings the sixth. If even one missed round were left out, the party
        // would still be on its way.
        party.Time = missed + 1;
        Server->In().Documents.Save();
        Server.reset();
        Pass(missed * Rounds::Seconds);
        Start();
        auto& again = Connect();
        ASSERT_EQ(Login(again, "Ann", "password"), EErrorCode::Ok);
        PassRound(again);
        EXPECT_EQ(PartyOf(again)->State, EOperationPartyState::Victory);
    }

    TEST_F(OperationsTest, APartyPlaysNoRoundFromBeforeItWasSent)
    {
        constexpr int missed = 5, way = 9; // rounds

        Open();
        auto& ann = Captain();
        PassRound(ann);
        Server.reset();
        // These rounds go by before there is a party, which is sent after the restart.
        Pass(missed * Rounds::Seconds);
        Start();
        auto& again = Connect();
        ASSERT_EQ(Login(again, "Ann", "password"), EErrorCode::Ok);
        ASSERT_EQ(AskWith(again, OperationCode::GetTerra, GetTerraCommand{ProfileOf(again).CurrentTerra}),
                  EErrorCode::Ok);
        SetOut(again, 1);
        MoveNearExit();
        // Nine is more than the five missed rounds and the one played below, so the party cannot
        // arrive in either case and Time tells which rounds were counted: 8 if the missed ones are
        // left out, 3 if they were played too.
        Server->In().Operations->Operations.front()->Parties.begin()->second->Time = way;
        Server->In().Documents.Save();
        PassRound(again);
        EXPECT_EQ(PartyOf(again)->Time, way - 1);
    }

    TEST_F(OperationsTest, APartyIsFormedAndSentByTheRules)
    {
        auto& ann = Captain();
        // An empty schedule, so that the refusal comes from there being no operation and not from
        // the purse.
        Server->In().Operations->Operations.clear();
        Server->In().Documents.Save();
        EXPECT_EQ(Tell(ann, EOperationCommand::RandomParty), EErrorCode::OperationDenied) << "none is open";
        Open();
        // One short of the price of 99. Lack of gold gives OperationFailed, while a breach of the
        // rules gives OperationDenied.
        Arrange(ann, [](Profile& profile) { profile.Player->Currencies.Gold = 98; });
        EXPECT_EQ(Tell(ann, EOperationCommand::RandomParty), EErrorCode::OperationFailed);
        // No party has been formed yet, so there is none that could be sent.
        EXPECT_EQ(Tell(ann, EOperationCommand::Start, 1, MakeRef<OperationParty>()), EErrorCode::OperationDenied);
        SetOut(ann, 1);
        // The price is in his purse, so the refusal below can only come from the party that is
        // already out.
        Give(ann, ECurrency::Gold, 99);
        EXPECT_EQ(Tell(ann, EOperationCommand::RandomParty), EErrorCode::OperationDenied) << "it is under way";
        EXPECT_EQ(Tell(ann, EOperationCommand::Goto, Exit), EErrorCode::OperationDenied) << "there is no such way";
        // A place that does not exist is answered as invalid, not as denied.
        EXPECT_EQ(Tell(ann, EOperationCommand::DropLoot, 99), EErrorCode::OperationInvalid);
    }

    // The rounds that it has stood somewhere are not those of its way.
    TEST_F(OperationsTest, TheTimeOfArrivalIsKeptWhenThePartySetsOut)
    {
        // Asks the server anew each time and turns the seconds into whole rounds.
        const auto roundsToGo = [this](TestClient& client)
        {
            EXPECT_EQ(Ask(client, OperationCode::GetOperations), EErrorCode::Ok);
            return client.Event<PlayerOperations>(EventCode::Operations).Operations.front()->GetMoveTime(0) /
                   Rounds::Seconds;
        };
        // Checks the length of the way, and then that one round shortens it by exactly one.
        const auto setsOut = [&](TestClient& client, int rounds)
        {
            EXPECT_EQ(roundsToGo(client), rounds);
            PassRound(client);
            EXPECT_EQ(roundsToGo(client), rounds - 1);
        };
        Open();
        auto& ann = Captain();
        SetOut(ann, 1);
        setsOut(ann, 5);

        auto& party = *Server->In().Operations->Operations.front()->Parties.begin()->second;
        // Puts the party at its target, where it has stood for two rounds.
        party.Prev = party.Next = party.Target;
        party.Time = 2;
        Server->In().Documents.Save();
        ASSERT_EQ(Tell(ann, EOperationCommand::Goto, 2), EErrorCode::Ok);
        // The way to point 2 takes four rounds. The two rounds of standing must not be taken off
        // it, which would leave two.
        setsOut(ann, 4);
    }

    TEST_F(OperationsTest, ABonusHelpsThePartyTenTimesARound)
    {
        Open();
        auto& ann = Captain();
        SetOut(ann, 1);
        const std::vector bonuses{EBonus::D4SquadRage, EBonus::D4FleshRegeneration};
        auto& party = *Server->In().Operations->Operations.front()->Parties.begin()->second;
        // The order matters: GetCountBonus is asked by place in this list, and the loop counts
        // place along with it.
        party.Bonuses = bonuses;
        auto& stack = *party.Members.front();
        // Small numbers, so that both effects show: the damage is healed, and each of ten
        // regenerations adds one, 2 + 10 = 12.
        stack.Count = 2;
        stack.Dmg = 1;
        Server->In().Documents.Save();
        for (int place = 0; const auto bonus : bonuses)
        {
            const auto use = [&]
            { return AskWith(ann, OperationCode::UseBonus, UseBonusRequest{bonus, ToNumber(Kind)}); };
            EXPECT_EQ(use(), EErrorCode::OperationFailed) << "he has none";
            // One more than a round allows. The eleventh use then fails at the limit while he
            // still holds a bonus, and that one is left over for the end of the test.
            Arrange(ann, [&](Profile& profile) { profile.Player->Bonuses.Add(bonus, 11); });
            for (int i = 0; i < 10; ++i)
                EXPECT_EQ(use(), EErrorCode::Ok);
            EXPECT_EQ(use(), EErrorCode::OperationFailed);
            EXPECT_EQ(PartyOf(ann)->GetCountBonus(place++), 10);
        }
        const auto healed = PartyOf(ann)->Members.front();
        EXPECT_EQ(healed->Dmg, 0);
        EXPECT_EQ(healed->Count, 12) << "each use helps";

        auto& now = *Server->In().Operations->Operations.front()->Parties.begin()->second;
        // Clears the count of uses, so that the limit of ten cannot be the reason for the refusal
        // below.
        now.CountRegen = 0;
        // Full stacks have no room for anyone, so regeneration has nothing to do.
        for (const auto& member : now.Members)
            member->Count = OperationParty::MaxPartySlotSize;
        Server->In().Documents.Save();
        const auto healAll = [&]
        { return AskWith(ann, OperationCode::UseBonus, UseBonusRequest{EBonus::D4FleshRegeneration, ToNumber(Kind)}); };
        EXPECT_EQ(healAll(), EErrorCode::OperationFailed) << "nobody needs it";
        // 11 - 10 = 1: a refused use must not take the bonus.
        EXPECT_EQ(ProfileOf(ann).Bonuses.Count(EBonus::D4FleshRegeneration), 1) << "he keeps the last one";
    }

    TEST_F(OperationsTest, OnlyAPartyThatHasFoughtComesHomeInHonour)
    {
        Open();
        auto& ann = Captain();
        // The same way home twice, first without a fight and then with one. The second turn also
        // needs the returned party not to stand in the way of a new one.
        for (const int fights : {0, 1})
        {
            // Read anew in each turn, since the first one has already brought a trophy home.
            const int power = Money(ann, ECurrency::Power), trophies = Money(ann, ECurrency::Trofey);
            SetOut(ann, 1);
            auto& party = *Server->In().Operations->Operations.front()->Parties.begin()->second;
            // Makes the party look as if it had fought, without leaving a fight to chance.
            party.Raund = fights;
            party.FightHistory = fights > 0 ? MakeRef<OperationFightHistory>() : nullptr;
            party.Flags = fights;
            MoveNearExit();
            PassRound(ann);
            EXPECT_EQ(PartyOf(ann)->FightHistory != nullptr, fights > 0) << "he has yet to see the last one";
            ASSERT_TRUE(Until([&] { return Money(ann, ECurrency::Trofey) > trophies; }));
            // Three power for the party that has fought and none for the other, while both bring
            // the trophy.
            EXPECT_EQ(Money(ann, ECurrency::Power), power + 3 * fights);
            EXPECT_EQ(ProfileOf(ann).GetCurrentCharacter()->Rating.Flags.Value, fights) << "a loyalist has led";
        }
    }

    TEST_F(OperationsTest, WhoFightsDownTheLastPointFindsASuperBuilding)
    {
        constexpr int last = 5;

        Open();
        auto& ann = Captain();
        SetOut(ann, 1);
        auto& operation = *Server->In().Operations->Operations.front();
        // Sets the party down at the point before the exit, instead of sending it there point by
        // point.
        operation.Parties.begin()->second->SetEncounterPos(last);
        auto& guard = operation.GetEncounter(last);
        guard.State = EOperationEncounterState::Open;
        // The least force there can be, so that one round is enough to fight the guard down.
        guard.Force = guard.MaxForce = 1;
        Server->In().Documents.Save();
        PassRound(ann);
        const auto& prizes = OperationTypeData::Type(Kind)->Bonuses;
        // Which of the operation's bonuses is found is left to chance, so any of them will do, and
        // other items may lie beside it.
        EXPECT_TRUE(std::ranges::any_of(PartyOf(ann)->HeroItems,
                                        [&](const AnyItem& item)
                                        {
                                            return item.Type == EVictoryPrizeType::Bonus &&
                                                   std::ranges::find(prizes, item.GetBonus()) != prizes.end();
                                        }));
    }

    // All kits that he holds there end with it.
    TEST_F(OperationsTest, ASuperBuildingWaitsForTheNextLandOfWhoLeavesHis)
    {
        Open();
        auto& ann = Captain();
        SetOut(ann, 1);
        // Puts the building straight into the loot, so that no fight has to be won for it.
        Server->In().Operations->Operations.front()->Parties.begin()->second->HeroItems = {{EBonus::SCatapult, 1}};
        Server->In().Documents.Save();
        ASSERT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::Ok);
        // Arrange is used here just to look, which is why the profile is const. The building has
        // to be in the ledger, which outlasts the land; if it were missing, at() would throw.
        Arrange(ann, [](const Profile& profile) { EXPECT_EQ(profile.Ledger.Read().Kits.at(EBonus::SCatapult), 1); });
    }

    // His units may be gone since the party was formed.
    TEST_F(OperationsTest, AStackThatIsNotNamedStaysAtHome)
    {
        Open();
        auto& ann = Captain();
        ASSERT_EQ(Tell(ann, EOperationCommand::RandomParty), EErrorCode::Ok);
        {
            auto& party = *Server->In().Operations->Operations.front()->Parties.begin()->second;
            // The party as the server has formed it: one stalker and twenty droids. The scope ends
            // the reference before the party is sent.
            party.Members = {MakeRef<OperationPartyMember>(EMob::AllyStalker, 0, 1),
                             MakeRef<OperationPartyMember>(EMob::AllyDroidX1, 0, 20)};
            Server->In().Documents.Save();
        }
        const auto wanted = PartyOf(ann);
        // Keeps the stalker alone. This shortens the client's copy, and the server's party still
        // has both stacks until Start names what shall go.
        wanted->Members.resize(1);
        ASSERT_EQ(Tell(ann, EOperationCommand::Start, 1, wanted), EErrorCode::Ok);
        const auto party = PartyOf(ann);
        ASSERT_EQ(party->Members.size(), 1u);
        EXPECT_EQ(party->Members.front()->Count, 1);
    }

    TEST_F(OperationsTest, ABrokenOperationStopsNoOther)
    {
        Open();
        auto& ann = Captain();
        SetOut(ann, 1);
        // Must come before the broken operations are put in, because it works on the first
        // operation of the list.
        MoveNearExit();
        {
            auto& all = Server->In().Operations->Operations;
            const auto broken = MakeRef<Operation>(*OperationTypeData::Type(EOperation::L5Kovcheg2), Times::Now - 60);
            // A party in an operation without any points, so whatever looks up its encounter finds
            // none.
            broken->Parties["nobody"] = MakeRef<OperationParty>();
            broken->Encounters.clear();
            // One broken operation goes before the good one and a separate copy goes behind it, so
            // a round meets a broken one first from whichever end it starts.
            all.insert(all.begin(), broken);
            all.push_back(Serialization::DeepClone(broken));
            all.back()->Start -= 60;
            Server->In().Documents.Save();
        }
        PassRound(ann);
        EXPECT_EQ(PartyOf(ann)->State, EOperationPartyState::Victory);
    }

    TEST_F(OperationsTest, OnlyWhoIsAtAnEncounterTalksThere)
    {
        Open();
        auto &ann = Captain(), &bob = PlayOnMap("Bob");
        Arrange(bob, [](Profile& profile) { profile.Player->Rating.Days.Value = 10; });
        SetOut(ann, 1);
        auto& party = *Server->In().Operations->Operations.front()->Parties.begin()->second;
        // With all three equal the party stands at point 1 and is not on its way.
        party.Prev = party.Next = party.Target = 1;
        Server->In().Documents.Save();
        ChatMessage message;
        message.Type = EMessageType::Encounter;
        message.Text = "Hi";
        // The receiver is the operation's name and the number of the point, so "-1" is where Ann's
        // party stands and "-2" is where it is not.
        message.Reciver = NameOf(Kind) + "-1";
        EXPECT_EQ(AskWith(ann, OperationCode::ChatMessage, message), EErrorCode::Ok);
        // Bob has no party in the operation at all.
        EXPECT_EQ(AskWith(bob, OperationCode::ChatMessage, message), EErrorCode::OperationDenied);
        message.Reciver = NameOf(Kind) + "-2";
        EXPECT_EQ(AskWith(ann, OperationCode::ChatMessage, message), EErrorCode::OperationDenied);
    }

    TEST_F(OperationsTest, AnEncounterListsWhoHasArrived)
    {
        Open();
        auto& ann = Captain();
        SetOut(ann, 1);
        const auto listed = [&](int prev)
        {
            auto& party = *Server->In().Operations->Operations.front()->Parties.begin()->second;
            // With 0 the party is between points 0 and 1; with 1 it has left no other point and so
            // has arrived.
            party.Prev = prev;
            party.Next = party.Target = 1;
            Server->In().Documents.Save();
            EXPECT_EQ(Tell(ann, EOperationCommand::EncounterInfo, 1), EErrorCode::Ok);
            return ann.Event<ListContainer<Ref<PartyUserResult>>>(EventCode::OperationParties).List.size();
        };
        EXPECT_EQ(listed(0), 0u) << "it is still on its way";
        EXPECT_EQ(listed(1), 1u);

        auto& parties = Server->In().Operations->Operations.front()->Parties;
        // Held here, so that the party outlives the clearing of the map and can be put back.
        const auto mine = parties.begin()->second;
        parties.clear();
        for (int more = 0; more < 40; ++more)
        {
            // Forty copies under the ids "0" to "39", each with the same id as its key. With her
            // own that makes 41 parties at the point.
            const auto other = Serialization::DeepClone(mine);
            other->PlayerId = std::to_string(more);
            parties[other->PlayerId] = other;
        }
        parties[mine->PlayerId] = mine;
        Server->In().Documents.Save();
        EXPECT_EQ(Tell(ann, EOperationCommand::EncounterInfo, 1), EErrorCode::Ok);
        const auto rows = ann.Event<ListContainer<Ref<PartyUserResult>>>(EventCode::OperationParties).List;
        EXPECT_EQ(rows.front()->Party->PlayerId, mine->PlayerId) << "there are more than fit, and he needs his own";
    }

    TEST_F(OperationsTest, AGarrisonGoesByTheHeroesWhoMayCome)
    {
        constexpr int power = 900;

        Open();
        auto& ann = Captain();
        SetOut(ann, 1);
        const auto id = ProfileOf(ann)._id;
        // Empties all wars, so that the one entry made below is all that the garrison can be
        // reckoned from.
        for (const auto& war : Server->In().Wars->Wars)
            war->Players.clear();
        auto& entry = *(Server->In().Wars->Wars.front()->Players[id] = MakeRef<LocationWarPlayer>());
        entry.CP = power;
        // A hundred times the other value, so a garrison reckoned from the wrong one would miss
        // the expected force by far.
        entry.PlayerCP = 100 * power; // her buildings, which stay at home
        auto& operation = *Server->In().Operations->Operations.front();
        auto& guard = operation.GetEncounter(1);
        // Undoes what Open has set at this point, so that the server makes up the garrison itself
        // when the party is there.
        guard = {};
        operation.Parties.begin()->second->SetEncounterPos(1);
        Server->In().Documents.Save();
        PassRound(ann);
        // The 900 of the single hero, multiplied by the factor of this point.
        EXPECT_EQ(Server->In().Operations.Read().Operations.front()->GetEncounter(1).MaxForce,
                  power * operation.Type().Points[1].CP);
    }

    TEST_F(OperationsTest, ANewScheduleSendsTheOldPartiesHome)
    {
        Open();
        auto &ann = Captain(), &boss = PlayOnMap("boss");
        const int units = Units(ann);
        SetOut(ann, 1);
        // Makes sure that units really are away, or the wait below would succeed without anything
        // coming home.
        EXPECT_LT(Units(ann), units);
        EXPECT_EQ(Command(boss, EServerCommand::ReOperations), EErrorCode::Ok);
        EXPECT_TRUE(Until([&] { return Units(ann) == units; }));
    }

    TEST_F(OperationsTest, AnOperationThatEndsDuringTheRoundSendsItsPartiesHome)
    {
        Open();
        auto& ann = Captain();
        const int units = Units(ann);
        SetOut(ann, 1);
        auto& world = Server->In();
        // Moves the start back by a week, so that the operation is over although the clock has not
        // moved.
        world.Operations->Operations.front()->Start -= 7 * 86'400;
        world.Documents.Save();
        // Replaces the list, so the schedule is all that is left in it, and the party has to come
        // home without another round of its own operation.
        world.OperationRounds = {"the schedule"}; // its own round is played
        EXPECT_TRUE(Until([&] { return Units(ann) == units; }));
    }

    TEST_F(OperationsTest, AfterWeeksOffTheServerHasNewOnesAtOnce)
    {
        PlayOnMap("Ann");
        // Clients go before the server, and the one returned by PlayOnMap is not kept, since it
        // ends here.
        Clients.clear();
        Server.reset();
        Pass(4 * Times::Week);
        Start();
        auto& ann = Connect();
        ASSERT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
        // No round is passed and nothing is polled after the login: the operations must be there
        // at the first request.
        EXPECT_EQ(Ask(ann, OperationCode::GetOperations), EErrorCode::Ok);
        EXPECT_FALSE(ann.Event<PlayerOperations>(EventCode::Operations).Operations.empty());
    }

    TEST_F(OperationsTest, APartyWhoseOwnerIsDamagedKeepsNoOtherAway)
    {
        Open();
        auto& ann = Captain();
        const int units = Units(ann);
        SetOut(ann, 1);
        const auto bobId = ProfileOf(PlayOnMap("Bob"))._id;
        auto& operation = *Server->In().Operations->Operations.front();
        // A deep copy, so that the two owners do not share one party. Its PlayerId and its key
        // must both be Bob's.
        auto party = Serialization::DeepClone(operation.Parties.begin()->second);
        party->PlayerId = bobId;
        operation.Parties[bobId] = party;
        operation.Start -= 7 * 86'400;
        Server->In().Documents.Save();
        Server.reset();
        Start();
        // Written after the restart, when the profile that the old server held in memory is gone.
        // Bob's record can no longer be read, and returning his party has to fail without holding
        // up Ann's.
        Server->In().Database.Write("UPDATE documents SET bytes = x'00' WHERE owner = ? AND name = 'player'", bobId);
        // Clients has not been cleared, so the reference is still good and the same client just
        // connects again.
        Reconnect(ann);
        ASSERT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
        EXPECT_EQ(Command(ann, EServerCommand::AwakeTimerEvent), EErrorCode::Ok);
        Server->In().OperationRounds = {"the schedule"};
        // Ann's units are the measure; nothing is expected for Bob.
        EXPECT_TRUE(Until([&] { return Units(ann) == units; }));
    }

    TEST_F(OperationsTest, WhoLeavesHisMapTakesTheLootAlong)
    {
        Open();
        auto& ann = Captain();
        SetOut(ann, 1);
        Server->In().Operations->Operations.front()->Parties.begin()->second->HeroItems = {
            AnyItem(ECurrency::Trofey, 3)};
        Server->In().Documents.Save();
        // Read with the loot already in the party but not yet in her purse, so the three trophies
        // show as the difference.
        const int trophies = Money(ann, ECurrency::Trofey);
        ASSERT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::Ok);
        EXPECT_EQ(Money(ann, ECurrency::Trofey), trophies + 3);
        // Leaving ends the party as well, so it cannot bring the same loot a second time.
        EXPECT_EQ(PartyOf(ann), nullptr);
    }

    TEST_F(OperationsTest, WhoWasAwayFindsHisHeroFreeAndHisUnitsGoneWithTheirLand)
    {
        Open();
        auto &ann = Captain(), &boss = PlayOnMap("boss");
        ASSERT_EQ(CreateHero(ann, "Eve"), EErrorCode::Ok);
        // Ann goes back to her first hero, so that Eve is free to be the one who is away.
        ASSERT_EQ(Ask(ann, OperationCode::SelectCharacter, {{Key::Name, "Ann"}}), EErrorCode::Ok);
        SetOut(ann, 1);
        // The hero is marked as away and named as the leader by hand, because SetOut leaves the
        // choice to chance. Both sides have to agree, as the return must find her by name.
        Arrange(ann,
                [](Profile& profile) { profile.Player->GetCharacterByName("Eve")->State = EHeroState::Operation; });
        auto& lider = *Server->In().Operations->Operations.front()->Parties.begin()->second->Lider;
        lider.Hero = MakeRef<OperationPartyMemberType>();
        lider.Hero->HeroName = "Eve";
        Server->In().Documents.Save();
        const auto id = ProfileOf(ann)._id;
        ann.Disconnect();
        // The schedule may be renewed only when the server has noticed that she is gone, or the
        // party would come home to a player who is online.
        ASSERT_TRUE(Until([&] { return !Server->In().Online.contains(id); }));
        ASSERT_EQ(Command(boss, EServerCommand::ReOperations), EErrorCode::Ok);

        Reconnect(ann);
        ASSERT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
        // Can be chosen only if the return has taken her out of the operation.
        ASSERT_EQ(Ask(ann, OperationCode::SelectCharacter, {{Key::Name, "Eve"}}), EErrorCode::Ok);
        // Lands somewhere else instead of going back, so the land to which the units belonged is
        // given up.
        ASSERT_EQ(AskWith(ann, OperationCode::GetTerra, GetTerraCommand{"", ELocation::L5Kovcheg1}), EErrorCode::Ok);
        // Nothing may still wait to be returned, or the old units would turn up on the new land.
        EXPECT_TRUE(Server->In().Profiles.Get(id)->Returning.Read().List.empty());
        ASSERT_EQ(Command(ann, EServerCommand::GameStart), EErrorCode::Ok);
        // She still gets the news that the party has come back, although it happened while she was
        // away.
        EXPECT_EQ(ann.Event<InfoMessage>(EventCode::Info).Message, News::Text("Ann", "отряд вернулся из похода"));
    }
}
