/*
 * Runs a GameClient against a scripted server and checks both directions of their talk: the
 * parameter table that a Send method produces, and the events and log lines that an answer causes.
 * One server and one connected client serve the whole suite, while handlers and log lines belong
 * to a single test. Messages move only while Until pumps game->Service(), so nothing can be
 * checked right after a call without it. Sent and Payload catch what the client sends; Answer
 * plays a reply and returns once the client has dealt with it.
 */
#include "client/core/server/GameClient.h"

#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "client/core/ScriptedServer.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/CraftResult.h"
#include "common/craft/EndRecieptTypeE.h"
#include "common/equipment/abilities/ECharacteristic.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/operations/OperationParty.h"
#include "common/operations/PlayerOperation.h"
#include "common/player/bonuses/EStartHeroBonus.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/player/progress/ETutorialStep.h"
#include "common/protocol/EEventResult.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/people/PlayerInfo.h"
#include "common/protocol/requests/DialogRequest.h"
#include "common/protocol/requests/OperationCommand.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/protocol/results/DestroyEquipmentResult.h"
#include "common/terra/EMob.h"

namespace Trelvane::Client
{
    namespace
    {
        using Op = OperationCode;
        using testing::ElementsAre;

        // The server and the client are static and live from SetUpTestSuite to TearDownTestSuite,
        // so whatever a test leaves on them reaches the next one. The destructor therefore removes
        // the handlers after each test.
        class GameClientTest : public testing::Test
        {
        protected:
            static void SetUpTestSuite()
            {
                server = ScriptedServer::Start();
                game = std::make_unique<GameClient>();
                game->DoConnect(EServerHosts::Azure);
                // A fatal assertion, since no test can work without a connection.
                ASSERT_TRUE(Until([] { return game->State() == Network::EClientState::JoinedLobby; }));
                game->SendGetProfile(); // so that the server knows whom to answer
                ASSERT_TRUE(Until([] { return server->Last != 0; }));
            }
            static void TearDownTestSuite()
            {
                // The client goes first, while the server it is connected to still exists.
                game = nullptr;
                server = nullptr;
            }

            GameClientTest()
            {
                // The handler holds this, so the destructor has to clear it before the object is
                // gone.
                Log::OnShowLog.Set([this](const std::string& text, bool) { Lines.push_back(text); });
            }
            ~GameClientTest() override
            {
                Log::OnShowLog.Clear();
                // Assigns an empty set of delegates to that base of the client, which drops the
                // handlers a test added and leaves the rest of the client alone. They capture
                // locals of the test by reference and would dangle in the next one.
                static_cast<ClientDelegates&>(*game) = {};
            }

            // Services the client until the test holds, and returns false if the wait ends without
            // that. An exception thrown while servicing passes through to the caller, which the
            // last test makes use of.
            template <class Test>
            static bool Until(Test test)
            {
                return server->Until([] { game->Service(); }, test);
            }

            // What arrives at the server when the client sends something.
            template <class Send>
            static Network::Table Sent(Send send)
            {
                // Requests of earlier calls are dropped first, so that front() is the first one
                // caused by send.
                server->Requests.clear();
                send(*game);
                EXPECT_TRUE(Until([] { return !server->Requests.empty(); }));
                // EXPECT_TRUE does not end the function, so an empty list must be caught here
                // before front() is used. The empty table then fails the caller's comparison as
                // well.
                return server->Requests.empty() ? Network::Table() : server->Requests.front().Parameters;
            }

            // Decodes the record that a request carries under BsonData. Use it only for requests
            // that have one, since the result of the lookup is dereferenced at once.
            template <class T, class Send>
            static T Payload(Send send)
            {
                const auto table = Sent(send);
                const auto* bytes = Network::Find<Network::Bytes>(table, ToNumber(EParameterCode::BsonData));
                return *Serialization::FromBsonA<T>(*bytes);
            }

            // Lets the server answer, and waits until the client has heard it.
            void Answer(Op code, int16_t returnCode, Network::Table values, const std::string& text = "")
            {
                server->Answer(code, returnCode, std::move(values), text);
                // A second, refused answer serves as a marker: when its line shows up in the log,
                // the answer before it has been handled, even if that one was silent. The marker
                // itself logs a failure, so tests that call Answer announce " failed: Operation"
                // with ExpectError, including those whose own answers succeed.
                server->Answer(Op::TutorialStep, -3, {}, "end of the answer");
                EXPECT_TRUE(Until([this] { return !Lines.empty() && Lines.back().ends_with("end of the answer"); }));
                if (!Lines.empty())
                    Lines.pop_back();
            }

            static inline std::unique_ptr<ScriptedServer> server;
            static inline std::unique_ptr<GameClient> game;
            std::vector<std::string> Lines; // on the screen
        };

        constexpr int Number(Op code)
        {
            return static_cast<int>(code);
        }
    }

    TEST_F(GameClientTest, EveryFormOfARequestHasItsKeysAndKinds)
    {
        using Table = Network::Table;
        // Key 0 holds the operation code and the other keys its parameters. The kind of a value
        // counts as much as the number: the hero class 3 is an int under key 6 when a character is
        // created, but a byte under key 70 when a class is added. Empty Bytes arrive as no value
        // at all, a monostate.
        const std::vector<std::pair<Table, std::function<void(GameClient&)>>> requests = {
            {{{0, Number(Op::GetProfile)}}, [](auto& g) { g.SendGetProfile(); }},
            {{{0, Number(Op::Opros)}, {112, 4}}, [](auto& g) { g.SendOpros(4); }},
            {{{0, Number(Op::ChangeNick)}, {112, "Ива"}}, [](auto& g) { g.SendNickName("Ива"); }},
            {{{0, Number(Op::Time)}, {123, std::monostate()}}, [](auto& g) { g.Send(Op::Time, Network::Bytes()); }},
            {{{0, 4}, {5, "Iva"}, {16, 1}, {13, 1002}, {15, 2}, {6, 3}, {60, 10}},
             [](auto& g)
             {
                 // The arguments come in another order than the keys: race 1 goes under 16, class
                 // 3 under 6, bonus 2 under 15 and step 10 under 60. As the numbers differ, a
                 // mixed-up pair would be noticed.
                 g.SendCreateCharacter("Iva", EHeroRace{1}, EMob::MainPlayer, EHeroClass{3}, EStartHeroBonus{2},
                                       ETutorialStep{10});
             }},
            {{{0, 33}, {70, uint8_t{3}}}, [](auto& g) { g.SendAddClassToCharacter(EHeroClass{3}); }},
            {{{0, 19}, {7, "e1"}, {34, 5}, {38, "Red"}, {92, true}},
             [](auto& g) { g.SendEnchanceEquipment("e1", 5, "Red", true); }},
            {{{0, 21}, {38, "Red"}, {39, 7}, {122, false}}, [](auto& g) { g.SendBuyElement("Red", 7); }},
            {{{0, 305}, {112, "p1"}}, [](auto& g) { g.SendGetChatMessages("p1"); }},
            {{{0, 395}, {112, 1073741824}}, [](auto& g) { g.SendTutorialStep(ETutorialExpress::UiOperation); }},
            {{{0, 41}, {82, std::vector<int>{2, 5}}, {12, 90}}, [](auto& g) { g.SendSelectVictoryPrizes({2, 5}, 90); }},
            {{{0, 66}, {104, 1063}}, [](auto& g) { g.SendServerCommand(EServerCommand::DaylikSpeedup); }},
            {{{0, 276}, {124, 1083}}, [](auto& g) { g.SendBoxSilver(true); }}};
        for (const auto& [expected, send] : requests)
            EXPECT_EQ(Sent(send), expected) << GameClient::ToText(expected);
    }

    TEST_F(GameClientTest, RecordsTravelWithWhatTheRequestAddsToThem)
    {
        // The caller gives only the characteristic and the count. EnemyHard and HeroProcCP are
        // filled in by the client on the way.
        const auto abi = Payload<UseAbiCommand>([](auto& g) { g.SendUseAbi(ECharacteristic::Power, 3); });
        EXPECT_EQ(abi.EnemyHard, EEnemyHard::Hard);
        EXPECT_EQ(abi.HeroProcCP, 10);
        EXPECT_EQ(abi.Count, 3);

        // No answer and the answer 0 are different things and must stay so after the journey: {}
        // arrives as nullopt, 0 as 0.
        EXPECT_EQ(Payload<DialogRequest>([](auto& g) { g.SendDialogAnswer("d", true, EMob::No, {}); }).Answer,
                  std::nullopt);
        EXPECT_EQ(Payload<DialogRequest>([](auto& g) { g.SendDialogAnswer("d", true, EMob::No, 0); }).Answer, 0);

        PlayerOperation operation;
        const auto toPlayer = Payload<OperationCommand>(
            [&](auto& g) { g.SendOperationCommandToPlayer(operation, EOperationCommand::Pvp, "p1", 5); });
        // The single 5 ends up in both Encounter and Next, and "p1" in the Party, which the caller
        // did not supply.
        EXPECT_EQ(toPlayer.Encounter, 5);
        EXPECT_EQ(toPlayer.Next, 5);
        EXPECT_EQ(toPlayer.Party->PlayerId, "p1");

        // Held through its base, an item keeps what it is.
        const Ref<BaseEquipment> sword = MakeRef<BaseWeapon>();
        // T is a Ref to the base here, so the decoder has to pick the class to create from what
        // was sent.
        const auto arrived = Payload<Ref<BaseEquipment>>([&](auto& g) { g.SendSetEquipmentState(*sword); });
        EXPECT_TRUE(std::dynamic_pointer_cast<BaseWeapon>(arrived));
    }

    TEST_F(GameClientTest, WhatIsNotWholeIsNotSent)
    {
        // An unfilled recipe, a null one and an empty id each end in an exception for the caller.
        EXPECT_THROW(game->SendCreateArmor(BaseCustomReciept()), std::invalid_argument);
        EXPECT_THROW(game->SendSaveReciept(nullptr), std::invalid_argument);
        EXPECT_THROW(game->SendGetReciept(""), std::invalid_argument);

        // Kept in a variable because the same handler must be handed to Remove later. It gives its
        // verdict through the answer reference: Cancel stops ClearBD, None lets the others pass.
        const decltype(GameEvents::OnPreSendAddBonus)::Handler refuse(
            [](EServerCommand command, EEventResult& answer)
            { answer = command == EServerCommand::ClearBD ? EEventResult::Cancel : EEventResult::None; });
        GameEvents::OnPreSendAddBonus.Add(refuse);
        // Both bonuses are asked for in one go. Sent returns the first request to arrive, so
        // finding Day's 1056 there shows that ClearBD was held back.
        const auto sent = Sent(
            [](auto& g)
            {
                g.SendAddBonus(EServerCommand::ClearBD);
                g.SendAddBonus(EServerCommand::Day);
            });
        // GameEvents is shared by the whole program and the fixture's destructor does not clean
        // it, so without this the handler would stay on for later tests.
        GameEvents::OnPreSendAddBonus.Remove(refuse);
        EXPECT_EQ(sent, (Network::Table{{0, 276}, {124, 1056}}));
    }

    TEST_F(GameClientTest, ARefusalReachesWhoWaitsAndTheLog)
    {
        ExpectError(" failed: Operation");
        EErrorCode reason{};
        bool isDone = false;
        game->OnLoggedFailed.Add([&](EErrorCode code) { reason = code; });
        game->OnLogged.Add([&] { isDone = true; });
        // The return code -3 becomes OperationDenied, both for the OnLoggedFailed handler and in
        // the log line, while OnLogged stays quiet.
        Answer(Op::Login, -3, {}, "wrong password");
        EXPECT_EQ(reason, EErrorCode::OperationDenied);
        EXPECT_FALSE(isDone);
        EXPECT_THAT(Lines, ElementsAre("Login failed: OperationDenied - wrong password"));

        // The return code 0 means success, so now OnLogged is raised.
        Answer(Op::Login, 0, {});
        EXPECT_TRUE(isDone);

        Lines.clear();
        Answer(Op::BuildingAction, 0, {}); // nobody's business
        EXPECT_THAT(Lines, ElementsAre());
    }

    TEST_F(GameClientTest, AnswersBringTheirValues)
    {
        ExpectError(" failed: Operation");
        std::string texts;
        CraftResult result;
        game->OnChangeLogin.Add([&](const std::string& a, const std::string& b) { texts = a + "," + b; });
        game->OnEndCraft.Add([&](const CraftResult& r) { result = r; });
        game->OnCraftWeapon.Add([&](const std::string& remark) { texts = remark; });

        // The values under keys 1 and 2 reach the handler as its first and second argument.
        Answer(Op::ChangeLogin, 0, {{1, "iva"}, {2, "pass"}});
        EXPECT_EQ(texts, "iva,pass");

        CraftResult sent;
        sent.Stars = 3;
        // The result travels as one encoded record under key 57, and the handler gets it decoded.
        Answer(Op::EndReciept, 0, {{57, Serialization::ToBsonA(sent)}});
        EXPECT_EQ(result.Stars, 3);

        Answer(Op::CraftWeapon, -4, {}, "no hammer"); // this one wants the remark in any case
        // The remark of a refused answer goes to the handler and into the log line as well.
        EXPECT_EQ(texts, "no hammer");
        EXPECT_THAT(Lines, ElementsAre("CraftWeapon failed: OperationFailed - no hammer"));
    }

    TEST_F(GameClientTest, AnAnswerThatDoesNotDecodeEndsAlone)
    {
        ExpectError(" failed: Operation");
        int calls = 0;
        game->OnDestroyEquipmentResult.Add([&](const DestroyEquipmentResult&) { ++calls; });
        game->OnPlayerInfo.Add([&](const PlayerInfo&) { ++calls; });
        // Three bytes that make no record: the handler is not called and the log stays empty.
        Answer(Op::DestroyEquipment, 0, {{23, Network::Bytes{1, 2, 3}}}); // silent
        EXPECT_THAT(Lines, ElementsAre());
        Answer(Op::GetPlayerInfo, -4, {}, "nobody"); // refused, so there is nothing to decode
        EXPECT_THAT(Lines, ElementsAre("GetPlayerInfo failed: OperationFailed - nobody"));
        EXPECT_EQ(calls, 0);

        // Plays an answer whose handling throws and returns the text of the exception. It goes
        // past Answer, as the exception would cut short the wait for the marker.
        const auto failure = [&](Op code, Network::Table values) -> std::string
        {
            server->Answer(code, 0, std::move(values));
            try
            {
                // The condition can never hold, so the client is serviced until it throws or the
                // wait runs out.
                Until([] { return false; });
            }
            catch (const std::exception& error)
            {
                return error.what();
            }
            // Reached when nothing was thrown; the empty text then fails the caller's check.
            return "";
        };
        // The record is missing, and the message lists the parameters that did come. The table
        // above has only key 5, shown as Name; ControlCode has joined it on the way.
        EXPECT_EQ(failure(Op::EnchantEquipment, {{5, "x"}}), "No bson in OperationResponse: Name, ControlCode");
        // For this operation the text ends with the values too, not just the names.
        EXPECT_THAT(failure(Op::StartReciept, {{5, "x"}}), testing::EndsWith("\"Name\":\"x\",\"ControlCode\":\"48\"}"));
    }
}
