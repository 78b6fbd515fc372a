// Many players at once on one server of its own:  bench-ServerLoad [players] [seconds] [rascals] [requests]
// Each holds 500 pieces and a map with 300 buildings; he logs in and then sends so many mixed requests a second, else
// ten. Beside them one asks for nothing but what costs the server most, as fast as he can, and reads no answer.
// Reported are the answers, how long the slowest took, and the server's memory; at the end the server is killed,
// started again, and asked whether it has forgotten anything.

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <deque>
#include <filesystem>
#include <fstream>
#include <numeric>
#include <thread>

#include <sys/resource.h>
#include <unistd.h>

#include "ServerProcess.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/EEquipmentType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/heroes/NewHero.h"
#include "common/player/shop/LotRequest.h"
#include "common/protocol/EErrorCode.h"
#include "common/protocol/EParameterCode.h"
#include "common/protocol/EventCode.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/requests/GetTerraCommand.h"
#include "common/protocol/requests/Ping.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/protocol/requests/UserListQuery.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/ChangedTerraNode.h"
#include "common/terra/TerraChanges.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/PositionExt.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "platform/network/Client.h"
#include "server/KeyFile.h"
#include "server/maps/Maps.h"

namespace
{
    using namespace Trelvane;
    using namespace Trelvane::Common;
    using Clock = std::chrono::steady_clock;

    // Keeps the fraction: 1500 microseconds give 1.5.
    double Milliseconds(Clock::duration time)
    {
        return std::chrono::duration<double, std::milli>(time).count();
    }

    // One player's connection and his record of it. Enter connects and logs in, and repeated calls
    // of Service bring the answers, until IsReady allows AskSomething. Asked pairs each answer
    // with its request, and Written and Kept show after the restart whether a confirmed write has
    // survived.
    class Gamer : public Network::Client
    {
    public:
        std::string Name;
        std::string Id;
        std::deque<Clock::time_point> Asked; // answers come in the order of the requests
        std::vector<double> Waits;           // milliseconds
        long Refused = 0;
        std::deque<int> Writing; // the numbers that he has written and has no answer to
        int Written = -1;        // the last one that was answered with success
        int Kept = -1;           // by the server
        // Lets OnEvent read profiles although Id is already known, as is needed after the restart.
        bool IsChecking = false;
        // Set when the map has been answered with success, which is the last step of getting in.
        bool IsReady = false;
        // Set by a refused login, and cleared by Run when it sends the login again.
        bool IsTurnedAway = false;
        // Map and Home are filled in by Settle and go into the requests for the map and for
        // changes to it.
        std::string Map;
        MapPos Home;
        // When his next request is due.
        Clock::time_point Next;

        // Puts the operation's number under key 0, where OnOperationResponse looks for it in the
        // answer. The clock is read after SendOperation returns, so the time spent in that call is
        // not part of the wait.
        void Ask(OperationCode code, Network::Table values)
        {
            values[0] = ToNumber(code);
            SendOperation(0, std::move(values));
            Asked.push_back(Clock::now());
        }

        // The password is the one whose hash MakePlayers gives to each account.
        void LogIn() { Ask(OperationCode::Login, {{1, Name}, {2, "password"}}); }

        // Used for the first connection, for a lost one and after the restart. The handler keeps a
        // pointer to this object, which must not move afterwards: the gamers are held by
        // unique_ptr, and the vector of rascals is never resized.
        void Enter(const Network::Endpoint& place)
        {
            // Answers to requests on an earlier connection will not come, and left in the queue
            // they would be paired with the wrong answers. Kept is reset so that it tells only
            // what the server sends from now on.
            Asked.clear();
            Kept = -1;
            Connect(place, "1.0", Name, {Name, {{"login", "login"}, {"password", "qamber_fields"}}});
            OnStateChange = [this](Network::EClientState state)
            {
                if (state == Network::EClientState::JoinedLobby)
                    LogIn();
            };
        }

        // Needs the other's Id, which he gets from his first profile event.
        void Greet(const Gamer& other)
        {
            ChatMessage message;
            message.Type = EMessageType::Private;
            message.Reciver = other.Id;
            message.Text = "Good hunting, " + other.Name;
            Ask(OperationCode::ChatMessage, {{123, Serialization::ToBsonA(message)}});
        }

        // Reading, writing, lists, chat, pings and the map, as a player's screens send them. The inventory, which a
        // client gets at its login, is asked for again every ten seconds.
        void AskSomething(int turn, const Gamer& neighbour)
        {
            // The last digit of the turn picks the request, so ten turns in a row hold one of each
            // kind. Every hundredth turn asks for the inventory in place of the profile, which
            // makes ten seconds at ten requests a second.
            switch (turn % 10)
            {
            case 0: return Ask(turn % 100 == 0 ? OperationCode::GetInventory : OperationCode::GetProfile, {});
            case 1:
            {
                // Only turns ending in 1 come here, so the key runs through 1, 11, 21 up to 191.
                // These twenty nodes are named again and again, and the list of changes does not
                // grow with the length of the run.
                const TerraChangeCommand rock{Home, std::to_string(turn % 200), nullptr,
                                              MakeRef<ChangedTerraNode>(ETerraNodeChange::Del)};
                return Ask(OperationCode::TerraChange, {{123, Serialization::ToBsonA(rock)}});
            }
            case 2:
                return Ask(OperationCode::UserList, {{123, Serialization::ToBsonA(UserListQuery{.Skip = turn % 100})}});
            // Switches between 0 and 1: turn 3 sends 0, turn 13 sends 1, turn 23 sends 0 again.
            case 3: return Ask(OperationCode::HideName, {{112, turn % 20 / 10}});
            // The turn is both the text that the server stores and the number remembered in
            // Writing. As turns only rise, a later write has a larger number, which is what the
            // check after the restart relies on.
            case 4: Writing.push_back(turn); return Ask(OperationCode::HeroMessage, {{112, std::to_string(turn)}});
            case 5:
                return Ask(OperationCode::ChangeCurrency, {{ToNumber(EParameterCode::CurrencyValue), 10},
                                                           {ToNumber(EParameterCode::CurrencyType), 0}});
            case 6: return Ask(OperationCode::Time, {{112, 0}});
            case 7: return Greet(neighbour);
            case 8: return Ask(OperationCode::VidachaLots, {{123, Serialization::ToBsonA(LotRequest())}});
            default: return Ask(OperationCode::Ping, {{123, Serialization::ToBsonA(Ping{1, 2})}});
            }
        }

    protected:
        // Logs in step by step and measures everything else. An answer that finds Asked empty is
        // dropped, which is how a rascal's answers are ignored.
        void OnOperationResponse(const Network::Message& reply) override
        {
            const auto* number = Network::Find<int32_t>(reply.Parameters, 0);
            if (reply.Code != 0 || !number || Asked.empty())
                return;
            // The oldest open request is the one answered, so the front of the queue holds its
            // time.
            const auto wait = Milliseconds(Clock::now() - Asked.front());
            Asked.pop_front();
            switch (static_cast<OperationCode>(*number))
            {
            // Login and map return early, so their waits and refusals stay out of the figures.
            case OperationCode::Login:
                IsTurnedAway = reply.ReturnCode != 0;
                if (!IsTurnedAway) // as every client does after its login
                    Ask(OperationCode::GetTerra, {{123, Serialization::ToBsonA(GetTerraCommand{Map})}});
                return;
            case OperationCode::GetTerra: IsReady = reply.ReturnCode == 0; return;
            case OperationCode::HeroMessage:
                // The oldest open write is the one answered. A refused write leaves Written as it
                // was but is still taken off, to keep the queue in step: with 4 and 14 open, a
                // success sets Written to 4 and leaves 14.
                Written = reply.ReturnCode == 0 ? Writing.front() : Written;
                Writing.pop_front();
                break;
            default: break;
            }
            Waits.push_back(wait);
            Refused += reply.ReturnCode != 0;
        }

        // Takes Id and the stored message from the player's own profile. Once Id is known,
        // profiles are skipped before they are decoded, so that this work does not slow the
        // measuring side during the load.
        void OnEvent(const Network::Message& event) override
        {
            if (event.Code != ToNumber(EventCode::PlayerProfile))
                return;
            const auto* payload = Network::Find<Network::Bytes>(event.Parameters, 3);
            if (!payload || !(IsChecking || Id.empty()))
                return;
            const auto player = Serialization::FromBsonA<Player>(*payload);
            Id = player->_id;
            // The message is the turn written by HeroMessage. Without one, Kept stays -1, which
            // equals the initial Written and so does not count as a loss.
            if (!player->Characters.empty() && !player->Characters.front()->Message.empty())
                Kept = std::stoi(player->Characters.front()->Message);
        }
    };

    // He asks for what costs most, a thousand times a second.
    class Rascal : public Gamer
    {
    public:
        // Both the number of requests in a burst and the milliseconds that Run waits between
        // bursts. Ten every 10 ms make a thousand a second, and changing the number alters the
        // size of the bursts but not the rate.
        static constexpr int AtOnce = 10;

        // Sends one burst; Run calls it only once IsReady is set.
        void AskMuch()
        {
            // The kind changes after about a hundred requests, that is ten bursts: turns 1 to 99
            // ask for recipes, 100 to 199 for letters. All six kinds have had their turn after
            // some 0.6 seconds.
            for (int i = 0; i < AtOnce; ++i)
                switch (++turn_ / 100 % 6)
                {
                case 0:
                    Ask(OperationCode::GetReciepts, {{ToNumber(EParameterCode::RecieptsPage), 1},
                                                     {ToNumber(EParameterCode::RecieptType), 0},
                                                     {ToNumber(EParameterCode::RecieptStatus), 0}});
                    break;
                case 1: Ask(OperationCode::ChatMessages, {{112, Pen}}); break;
                case 2:
                    Ask(OperationCode::UserList,
                        {{123, Serialization::ToBsonA(UserListQuery{.Count = 50, .Skip = 1'000'000})}});
                    break;
                case 3: Ask(OperationCode::GetInventory, {}); break;
                case 4: Ask(OperationCode::GetTerra, {{123, Serialization::ToBsonA(GetTerraCommand{Map})}}); break;
                default: Ask(OperationCode::Login, {{1, Name}, {2, "password"}});
                }
            // Nothing is measured here. With the queue empty, OnOperationResponse drops the
            // answers, so the queue does not grow and the repeated logins do not each ask for the
            // map as well.
            Asked.clear();
        }

        std::string Pen; // who has written to him

    private:
        int turn_ = 0;
    };

    // Serves all gamers about once a millisecond until the test holds or the time is up. The test
    // runs before each pass and once more at the end, so it may be called often and may itself
    // act, as areReady does. The result tells whether it held at last.
    template <class Test>
    bool ServeUntil(std::vector<std::unique_ptr<Gamer>>& gamers, double seconds, Test test)
    {
        const auto end = Clock::now() + std::chrono::duration<double>(seconds);
        while (!test() && Clock::now() < end)
        {
            for (auto& gamer : gamers)
                gamer->Service();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return test();
    }

    // As if he had played for weeks.
    void Settle(Server::World& world, Gamer& gamer, const std::string& passwordHash)
    {
        // Must run before the server starts, since it works directly on the stored world. The
        // account and the profile are tied together by the player's _id.
        constexpr int pieces = 500, buildings = 300;
        const auto player = MakeRef<Player>(gamer.Name, std::string());
        world.Accounts.Add({player->_id, gamer.Name, passwordHash});
        const auto profile = world.Profiles.Add(player);
        const auto& type = HeroTypeData::Heroes().front();
        // The two results have opposite senses: AddTo must be true, while anything but false from
        // MakeMap counts as a failure. The map has to exist before the lines below read its start
        // and add buildings.
        if (!NewHero{gamer.Name, type.Hero, type.Class}.AddTo(*player) ||
            Server::MakeMap(*profile, ELocation::L5KovchegPlayers, ETask::None))
            throw std::runtime_error("a player cannot be made");
        for (int i = 0; i < pieces; ++i)
            profile->Inventory->TryAddToInventory(BaseWeaponTypes::Goliath().ToWeapon(ERarety::Regular, 100), true);
        const auto start = profile->Map->ReadHolding().StartPosition;
        gamer.Map = player->CurrentTerra;
        gamer.Home = PositionExt::GetMapPos(start);
        for (int i = 0; i < buildings; ++i)
        {
            auto building = MakeRef<Building>();
            building->Id = EBuilding::TerraTurret;
            building->Owner = player->_id;
            // Twenty to a row, two apart, beginning two away from the start. Building 25 stands at
            // x + 12, z + 4, and the last one, 299, at x + 40, z + 30, so no two share a place.
            building->X = start.x + 2 + i % 20 * 2;
            building->Z = start.z + 2 + i / 20 * 2;
            profile->Map->EditBuildings().Add(building);
        }
        // Puts the pieces and buildings into the folder from which the server process will read
        // them.
        world.Profiles.Save(*profile);
    }

    // As much as he may have of what is sent at once: recipes, letters, and a map that he has changed everywhere.
    void Stuff(Server::World& world, Rascal& rascal)
    {
        // Settle must have run for this rascal, since his account, his map and Home are used here.
        // The number of letters follows the server's own constant, so it changes along with it.
        constexpr int recipes = 18, elements = 3000, letters = Server::Messages::MostForAReader, changes = 2000;

        const auto profile = world.Profiles.Get(world.Accounts.Find(rascal.Name)->Player);
        for (int i = 0; i < recipes; ++i)
        {
            const auto recipe = MakeRef<BaseCustomReciept>();
            recipe->NewId();
            recipe->ElementsList.assign(elements, "MetallRed");
            // The inventory holds only the id and the armor type, while the recipe itself is saved
            // apart under the same id. NewId comes first because that id is the key.
            profile->Inventory->Reciepts[recipe->_id] = recipe->ArmorType;
            world.Recipes.Save(profile->Id(), recipe);
        }
        rascal.Pen = "pen";
        for (int i = 0; i < letters; ++i)
        {
            // All letters come from the one sender whom AskMuch names in its request for messages.
            ChatMessage letter;
            letter.Type = EMessageType::Private;
            letter.OwnerId = rascal.Pen;
            letter.Reciver = profile->Id();
            letter.IsDelivered = true;
            letter.Text = std::string(1000, static_cast<char>('a' + i % 26));
            world.Messages.Add(letter);
        }
        const auto cell = profile->Map->EditCells().Map.GetTerraOrNull(rascal.Home);
        cell->Changes = MakeRef<TerraChanges>();
        // Each change has its own key, from 0 to 1999, so none replaces another.
        for (int i = 0; i < changes; ++i)
            cell->Changes->Changes[std::to_string(i)] = MakeRef<ChangedTerraNode>(ETerraNodeChange::Del);
        world.Profiles.Save(*profile);
    }

    // Fills the folder with accounts, profiles and maps. The world lives only inside this
    // function, so it is gone before Run starts the server on the same folder.
    std::vector<std::unique_ptr<Gamer>> MakePlayers(int count, std::vector<Rascal>& rascals, const std::string& folder)
    {
        TextLocalExt::Init(&FileResource::Load);
        Times::SetNow();
        Server::LoadKeys(folder);
        Server::World world(folder, {});
        // "password", hashed as cheaply as can be: what counts is the play, and not how soon 500 hashes are done.
        constexpr const char* hash =
            "$argon2id$v=19$m=8,t=1,p=1$G5wavW51A3yMwD0sPGlCAQ$qkMZeQY2lT0qRM6HT2+KUEf+QlZGylEt/lW/vcU+U+A";
        std::vector<std::unique_ptr<Gamer>> gamers;
        for (int i = 0; i < count; ++i)
        {
            gamers.push_back(std::make_unique<Gamer>());
            gamers.back()->Name = "gamer" + std::to_string(i);
            Settle(world, *gamers.back(), hash);
        }
        for (auto& rascal : rascals)
        {
            // The distance from the first element is the index, so the names are rascal0, rascal1
            // and so on.
            rascal.Name = "rascal" + std::to_string(&rascal - rascals.data());
            Settle(world, rascal, hash);
            Stuff(world, rascal);
        }
        return gamers;
    }

    // Makes the players, starts the server, lets everybody in, applies the load, waits for the
    // last answers, then kills and restarts the server and compares. Returns 0 only if everything
    // was answered and nothing confirmed was lost. There must be at least one player, and requests
    // must lie between 1 and 1000.
    int Run(int players, double seconds, size_t crowd, int requests, const std::string& folder)
    {
        // Whole milliseconds: 10 requests a second give 100 ms, 3 give 333 ms.
        const auto interval = std::chrono::milliseconds(1000 / requests);
        // The temporary stream is closed at the end of the statement, so the setting is on disk
        // before the server starts.
        std::ofstream(folder + "/server.conf") << "newcomers = land\n"; // else as every new server is set
        std::vector<Rascal> rascals(crowd);
        auto gamers = MakePlayers(players, rascals, folder);
        ServerProcess server(folder);
        server.Start();
        const auto place = server.Place();
        const auto start = Clock::now();
        for (auto& gamer : gamers)
            gamer->Enter(place);
        // Who is turned away in the crowd tries again.
        const auto areReady = [&]
        {
            // More than a test: it reconnects whoever has lost the connection and repeats refused
            // logins. The exchange clears the flag, so each refusal leads to one new login and not
            // to one in every pass.
            for (auto& gamer : gamers)
                if (gamer->State() == Network::EClientState::Disconnected)
                    gamer->Enter(place);
                else if (std::exchange(gamer->IsTurnedAway, false))
                    gamer->LogIn();
            return std::ranges::all_of(gamers, [](const auto& gamer) { return gamer->IsReady; });
        };
        if (!ServeUntil(gamers, 300, areReady))
            return std::printf("not everybody got in\n"), 1;
        std::printf("%d players logged in after %.1f s\n", players, Milliseconds(Clock::now() - start) / 1000);

        // Everybody in his own rhythm.
        const auto begin = Clock::now(),
                   end = begin + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds));
        // Spreads the first requests over one interval, in whole milliseconds. With 500 players
        // and 100 ms, five start in each millisecond, and player 250 starts after 50 ms.
        for (size_t i = 0; i < gamers.size(); ++i)
            gamers[i]->Next = begin + interval * i / gamers.size();
        std::vector<int> turns(gamers.size());
        // Each player begins at another turn, so the kinds of request are mixed from the start:
        // player 3 begins with HideName, player 4 with HeroMessage.
        std::iota(turns.begin(), turns.end(), 0);
        for (auto& rascal : rascals)
            rascal.Enter(place);
        auto next = begin;
        long sent = 0;
        // Taken after the logins, so that their cost can be subtracted.
        const double workBefore = server.WorkSeconds();
        while (Clock::now() < end)
        {
            for (size_t i = 0; i < gamers.size(); ++i)
            {
                auto& gamer = *gamers[i];
                gamer.Service();
                if (Clock::now() < gamer.Next)
                    continue;
                // Counted from the planned time and not from now, so a player who is late catches
                // up, one request in each pass, and the rate is kept.
                gamer.Next += interval;
                // The neighbours form a ring in which the last greets the first; a single player
                // greets himself.
                gamer.AskSomething(turns[i]++, *gamers[(i + 1) % gamers.size()]);
                ++sent;
            }
            // Decided once for the whole pass, so all rascals send their bursts together.
            const bool isTime = Clock::now() >= next;
            for (auto& rascal : rascals)
            {
                rascal.Service();
                if (rascal.State() == Network::EClientState::Disconnected)
                    rascal.Enter(place);
                if (rascal.IsReady && isTime)
                    rascal.AskMuch();
            }
            // Counted from now, unlike the gamers' times: a burst that came late is not made up
            // for.
            if (isTime)
                next = Clock::now() + std::chrono::milliseconds(Rascal::AtOnce);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // Their load ends here, and only the gamers are waited for.
        for (auto& rascal : rascals)
            rascal.Disconnect();
        // Gives the open requests up to 30 seconds. If some remain, the figures are still printed,
        // but the result is 1.
        const bool isAnswered = ServeUntil(
            gamers, 30, [&] { return std::ranges::all_of(gamers, [](const auto& g) { return g->Asked.empty(); }); });

        std::vector<double> waits;
        long refused = 0;
        for (const auto& gamer : gamers)
        {
            waits.insert(waits.end(), gamer->Waits.begin(), gamer->Waits.end());
            refused += gamer->Refused;
        }
        std::ranges::sort(waits);
        // Needs sorted waits and at least one of them. The index is rounded down: of 1001 waits,
        // 0.5 picks number 500 and 0.99 number 990, counted from 0.
        const auto at = [&](double part)
        { return waits[static_cast<size_t>(part * static_cast<double>(waits.size() - 1))]; };
        std::printf("%ld requests in %.0f s, %zu answered, %ld refused\n", sent, seconds, waits.size(), refused);
        std::printf("half of them within %.1f ms, the slowest percent from %.1f ms on, the slowest %.1f ms\n", at(0.5),
                    at(0.99), waits.back());
        // The work done for the rascals is included, but their answers are not among the waits, so
        // the cost of an answer rises with their number.
        const double work = server.WorkSeconds() - workBefore;
        std::printf("the server has worked for %.1f s, %.0f microseconds an answer\n", work,
                    work * 1e6 / static_cast<double>(waits.size()));
        // Asked before Kill, while the process that was under load still exists.
        std::printf("most memory of the server: %s\n", server.Memory().c_str());

        server.Kill();
        server.Start();
        long lost = 0;
        {
            // Ending them side by side takes about as long as ending one. The threads are joined
            // where this block closes, so every old connection is finished before Enter is called
            // again.
            std::vector<std::jthread> ends; // each waits half a second for the server that is gone
            for (auto& gamer : gamers)
                ends.emplace_back(
                    [&gamer]
                    {
                        gamer->Disconnect();
                        gamer->StopThread();
                    });
        }
        for (auto& gamer : gamers)
        {
            // Left set, IsReady would make areReady true at once, before anybody had logged in
            // again.
            gamer->IsReady = false;
            gamer->IsChecking = true;
            gamer->Enter(place);
        }
        if (!ServeUntil(gamers, 300, areReady))
            return std::printf("not everybody got in again\n"), 1;
        // Only a smaller number is a loss. With Written at 104, a Kept of 114 is fine, because a
        // write may be stored without its answer having arrived, but 94 means that a confirmed
        // write is gone.
        for (const auto& gamer : gamers)
            lost += gamer->Kept < gamer->Written;
        std::printf("killed and started again: %ld players have lost something that was answered\n", lost);
        return isAnswered && lost == 0 ? 0 : 1;
    }
}

int main(int count, char** arguments)
{
    // Sends out each line when it is complete, even if the output goes to a file or a pipe.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    if (rlimit files{}; ::getrlimit(RLIMIT_NOFILE, &files) == 0) // each player takes two
    {
        // A process may raise its soft limit as far as the hard one without special rights.
        files.rlim_cur = files.rlim_max;
        ::setrlimit(RLIMIT_NOFILE, &files);
    }
    const int players = count > 1 ? std::atoi(arguments[1]) : 500;
    const double seconds = count > 2 ? std::atof(arguments[2]) : 60;
    auto folder = (std::filesystem::temp_directory_path() / "server-load.XXXXXX").string();
    // mkdtemp replaces the X's inside the string itself, so folder holds the real name from here
    // on.
    if (!::mkdtemp(folder.data()))
        return 1;
    const int rascals = count > 3 ? std::atoi(arguments[3]) : 1, requests = count > 4 ? std::atoi(arguments[4]) : 10;
    const int result = Run(players, seconds, static_cast<size_t>(rascals), requests, folder);
    // Run has returned by now, so its ServerProcess has been destroyed before the folder is
    // removed.
    std::filesystem::remove_all(folder);
    return result;
}
