/*
 * Runs a GameServer and its clients together inside a test. Until drives both sides: it runs the
 * server a little, services the clients and looks again at its condition. A request is sent by the
 * client, and Answer then waits for the reply, keeps it in LastReply and returns its code.
 * Profiles, maps and inventories are read anew on each call, while Arrange changes the stored
 * profile directly and bypasses the network. A derived SetUp has to call the one here before it
 * connects anybody.
 */
#pragma once

#include <chrono>
#include <fstream>
#include <memory>

#include <gtest/gtest.h>

#include "FreePort.h"
#include "TemporaryFolder.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/requests/GetTerraCommand.h"
#include "server/GameServer.h"
#include "server/LeagueScope.h"
#include "server/TestClient.h"

namespace Trelvane::Server
{
    // A server with a new database, and clients that talk to it. It is always the same noon there, so that no day or
    // round ends in the middle of a test that doesn't let it.
    class ServerTest : public testing::Test
    {
    protected:
        // Tests play as fast as the machine can, far above any limit for people.
        ServerTest()
        {
            Settings.RequestsPerSecond = Settings.RequestsAtOnce = 1'000'000;
            // All clients of a test come from the same machine, so they count as one address.
            Settings.AccountsOfAnAddress = 1000;
            Settings.PercentOfDiskToSpare = 0;
        }

        void SetUp() override
        {
            // Half a day lies on either side, so a test can pass some hours without a change of
            // date. With 86,400 seconds in a day this is 220,795,200, which fits into an int.
            constexpr int noon = 2555 * Times::Day + Times::Day / 2;

            Times::SetNow(noon);
            Times::SetNow();
            Settings.Developers = {"boss"};
            Settings.Newcomers = "land";
            // Comes last, because the server is given the settings when it is constructed.
            Start();
        }

        // The start of time is static and outlives the test, so what Pass has moved must be put
        // back for the next one.
        void TearDown() override { Times::GlobalStart = Times::GlobalStartConst; }

        // Moves the clocks without waiting. The start goes back by as much as Now goes forward,
        // and Uptime is told the same number; changing just one of them would make the clocks
        // disagree.
        static void Pass(int seconds)
        {
            Times::GlobalStart -= seconds;
            Times::Now += seconds;
            Uptime::Skipped += seconds;
        }

        // May be called again to start a server on the same folder, with a new port that Reconnect
        // reads from Settings. The new server is constructed before the old one, if it still
        // exists, is destroyed.
        void Start()
        {
            Settings.Port = FreePort();
            Server = std::make_unique<GameServer>(Folder.Path(), Settings);
            Server->In().Documents.IsStrict = true;
        }

        // The condition is called many times and once more at the end, so it should change
        // nothing. That last call lets a success in the final step count even when the 30 seconds
        // are over. The limit uses the steady clock, which Pass doesn't move.
        template <class Test>
        bool Until(Test test)
        {
            const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
            while (!test() && std::chrono::steady_clock::now() < end)
            {
                Server->Run(1);
                for (auto& client : Clients)
                    client->Service();
            }
            return test();
        }

        TestClient& Connect()
        {
            // The clients are held by pointer, so this reference stays valid when the vector
            // grows.
            auto& client = *Clients.emplace_back(std::make_unique<TestClient>());
            Reconnect(client);
            return client;
        }

        void Reconnect(TestClient& client)
        {
            std::string text;
            // The server's public key lies in its folder, so the server must have been started. An
            // unreadable key throws in value().
            std::ifstream(Folder.Path("server.key.pub")) >> text;
            client.Connect({"127.0.0.1:" + std::to_string(Settings.Port), Network::ParseKey(text).value()}, "1.0", "me",
                           {"me", {{"login", "login"}, {"password", Settings.ConnectionPassword}}});
            ASSERT_TRUE(Until([&] { return client.State() == Network::EClientState::JoinedLobby; }));
            // Replies that came while joining are dropped, so that the first Answer finds its own.
            client.Replies.clear();
        }

        // The return code of the reply to what the client has just asked.
        EErrorCode Answer(TestClient& client, OperationCode code)
        {
            const bool isAnswered = Until([&] { return client.Reply(code); });
            EXPECT_TRUE(isAnswered) << NameOf(code);
            // NoId stands for a reply that never came, so a comparison with Ok fails too.
            const auto result = isAnswered ? static_cast<EErrorCode>(client.Reply(code)->ReturnCode) : EErrorCode::NoId;
            // Has to be copied before Replies is cleared, because Replied reads it later.
            LastReply = isAnswered ? *client.Reply(code) : Network::Message();
            client.Replies.clear();
            return result;
        }

        EErrorCode Ask(TestClient& client, OperationCode code, TestClient::Parameters parameters)
        {
            client.Ask(code, parameters);
            return Answer(client, code);
        }

        // Takes keys that are already numbers, unlike the overload above, and no table at all for
        // requests without parameters.
        EErrorCode Ask(TestClient& client, OperationCode code, Network::Table parameters = {})
        {
            client.Ask(code, std::move(parameters));
            return Answer(client, code);
        }

        template <class T>
        EErrorCode AskWith(TestClient& client, OperationCode code, const T& payload)
        {
            client.AskWith(code, payload);
            return Answer(client, code);
        }

        // Commands have no operation of their own: they travel as AddBonus, with the command's
        // number in place of a bonus type.
        EErrorCode Command(TestClient& client, EServerCommand command)
        {
            return Ask(client, OperationCode::AddBonus, {{EParameterCode::BonusType, ToNumber(command)}});
        }

        // The record under a key of the last reply; an empty one when there is none.
        template <class T>
        T Replied(EParameterCode key = EParameterCode::BsonData) const
        {
            // Each Answer overwrites LastReply, so this must be read before the next request, and
            // ProfileOf and Money are requests too. Bytes that can't be parsed give an empty
            // record as well.
            if (const auto* payload = Network::Find<Network::Bytes>(LastReply.Parameters, ToNumber(key)))
                if (auto record = Serialization::FromBsonA<T>(*payload))
                    return *std::move(record);
            return {};
        }

        EErrorCode Login(TestClient& client, const std::string& login, const std::string& password)
        {
            client.AskLogin(login, password);
            return Answer(client, OperationCode::Login);
        }

        EErrorCode Register(TestClient& client, const std::string& login, const std::string& password)
        {
            return Ask(client, OperationCode::Registration,
                       {{EParameterCode::LoginReg, login},
                        {EParameterCode::Password, password},
                        {EParameterCode::UserFirstName, ""},
                        {EParameterCode::UserLastName, ""},
                        {EParameterCode::Email, login + "@here.net"}});
        }

        EErrorCode CreateHero(TestClient& client, const std::string& name)
        {
            // Race, hero and class come from the same entry, so they fit together.
            const auto& type = HeroTypeData::Heroes().front();
            return Ask(client, OperationCode::CreateCharacter,
                       {{EParameterCode::Name, name},
                        {EParameterCode::Race, ToNumber(type.Race)},
                        {EParameterCode::Hero, ToNumber(type.Hero)},
                        {EParameterCode::StartBonus, 0},
                        {EParameterCode::CharacterClass, int32_t{ToNumber(type.Class)}},
                        {EParameterCode::Status, 1000}});
        }

        // A client who is logged in and has a hero of that name.
        TestClient& Play(const std::string& name)
        {
            auto& client = Connect();
            // The order matters: an account before the login, a login before the hero. The name
            // serves as login and as hero's name, and the password is the same for everybody, so a
            // test can log in again.
            EXPECT_EQ(Register(client, name, "password"), EErrorCode::Ok);
            EXPECT_EQ(Login(client, name, "password"), EErrorCode::Ok);
            EXPECT_EQ(CreateHero(client, name), EErrorCode::Ok);
            return client;
        }

        // The same, on his first map.
        TestClient& PlayOnMap(const std::string& name)
        {
            auto& client = Play(name);
            // Only lands him. The world is not up until the test sends GameStart.
            EXPECT_EQ(AskWith(client, OperationCode::GetTerra, GetTerraCommand{ProfileOf(client).CurrentTerra}),
                      EErrorCode::Ok);
            return client;
        }

        // As it is stored now.
        Ref<BaseTerra> MapOf(TestClient& client)
        {
            const auto& map = *Server->In().Profiles.Get(ProfileOf(client)._id)->Map->Peek();
            // Written to BSON and read back, so the caller gets a copy of his own, and changing it
            // doesn't touch the server's map.
            return *Serialization::FromBson<Ref<BaseTerra>>(Serialization::ToBson(map));
        }

        // So many metres from where the client has landed, as a request names it.
        std::string PlaceOfChest(TestClient& client, int metres)
        {
            // Moved along x alone, with 4 always in the middle: from x = 10, five metres lead to
            // 15.
            const auto start = MapOf(client)->Players.front()->StartPosition;
            return std::to_string(start.x + metres) + ",4," + std::to_string(start.z);
        }

        Player ProfileOf(TestClient& client)
        {
            EXPECT_EQ(Ask(client, OperationCode::GetProfile), EErrorCode::Ok);
            return client.Event<Player>(EventCode::PlayerProfile, EParameterCode::ProfileData);
        }

        PlayerInventory InventoryOf(TestClient& client)
        {
            EXPECT_EQ(Ask(client, OperationCode::GetInventory), EErrorCode::Ok);
            return client.Event<PlayerInventory>(EventCode::UpdateInventory, EParameterCode::InventoryData);
        }

        int Money(TestClient& client, ECurrency currency = ECurrency::Gold)
        {
            return ProfileOf(client).Currencies.GetMoney(currency);
        }

        // As if the player had come to it by playing.
        template <class Change>
        void Arrange(TestClient& client, Change change)
        {
            // The client's profile supplies just the id. The change is made to the server's own
            // profile and then saved, and the client learns of it when it next asks.
            const auto profile = Server->In().Profiles.Get(ProfileOf(client)._id);
            change(*profile);
            Server->In().Profiles.Save(*profile);
        }

        void Give(TestClient& client, ECurrency currency, int count)
        {
            // The count may also be negative, to bring a sum down.
            Arrange(client, [&](Profile& profile) { profile.Player->Currencies.AddMoney(currency, count); });
        }

        std::string Give(TestClient& client, const Ref<BaseEquipment>& piece)
        {
            Arrange(client, [&](Profile& profile) { profile.Inventory->TryAddToInventory(piece, true); });
            return piece->_id;
        }

        static Ref<BaseWeapon> Weapon(const BaseWeaponType& type = BaseWeaponTypes::Goliath(),
                                      ERarety rarety = ERarety::Regular)
        {
            return type.ToWeapon(rarety, 100);
        }

        const LeagueScope League{nullptr}; // whoever played in a test before this one leaves none behind
        Network::Message LastReply;
        TemporaryFolder Folder;
        Server::Settings Settings;
        // Members are destroyed from the last to the first: the clients, then the server, and its
        // folder only after it.
        std::unique_ptr<GameServer> Server;
        std::vector<std::unique_ptr<TestClient>> Clients;
    };
}
