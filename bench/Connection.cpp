// What a request costs on the way, and how soon all is said again after a line was bad: each client talks on, five
// requests a second, and the server answers each with a reply and an event.

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <functional>
#include <memory>
#include <thread>
#include <vector>

#include "FreePort.h"
#include "UdpProxy.h"
#include "platform/network/Client.h"
#include "platform/network/Server.h"

using namespace Trelvane;
using namespace Trelvane::Network;
using namespace std::chrono;
using namespace std::chrono_literals;

namespace
{
    // Answers each request twice, with a reply under the request's own code and with an event,
    // both carrying the parameters back. It also counts the peers that left.
    struct Echo : Server
    {
        Echo(const std::string& address, const ServerKeys& keys) : Server(address, keys) {}
        bool IsWelcome(const Table&) override { return true; }
        void OnRequest(PeerId peer, const Message& request) override
        {
            Reply(peer, request.Code, 0, {}, request.Parameters);
            SendEvent(peer, 1, request.Parameters);
        }
        void OnLeft(PeerId) override { ++Left; }

        int Left = 0;
    };

    // Counts replies only. The events arrive as well, but nothing waits for them.
    struct Guest : Client
    {
        void OnOperationResponse(const Message&) override { ++Replies; }

        int Asked = 0, Replies = 0;
    };

    // A server, a proxy and some guests, all driven by one thread: server and guests get their
    // turn only in Serve, so whoever waits for something has to keep calling it.
    struct Stage
    {
        explicit Stage(int guests)
        {
            // The guests are given the proxy's port and not the server's, so that what is done to
            // the line touches all their traffic.
            const auto address = "127.0.0.1:" + std::to_string(line_.Port());
            for (int i = 0; i < guests; ++i)
                Guests.emplace_back(std::make_unique<Guest>())->Connect({address, keys_.Public}, "1", "guest", {});
            Until([](const Guest& guest) { return guest.State() == EClientState::JoinedLobby; });
            // Responses counted while joining would upset the comparison of Replies with Asked,
            // which is still 0 here.
            for (const auto& guest : Guests)
                guest->Replies = 0;
        }

        void Ask(Guest& guest) { guest.SendOperation(Operation::Game, {{1, ++guest.Asked}}); }

        // Milliseconds until it is so for all.
        double Until(const std::function<bool(const Guest&)>& test)
        {
            // Gives up after 60 seconds, so a result of about 60,000 means that the test may never
            // have held.
            const auto start = steady_clock::now();
            while (!std::ranges::all_of(Guests, [&](const auto& guest) { return test(*guest); }) &&
                   steady_clock::now() - start < 60s)
                Serve();
            return duration<double, std::milli>(steady_clock::now() - start).count();
        }

        void TalkFor(seconds time, bool isServing = true)
        {
            // Dividing the durations gives the number of rounds: 6 s / 200 ms is 30, with one
            // request from each guest in every round.
            for (int round = 0; round < time / 200ms; ++round)
            {
                for (const auto& guest : Guests)
                    Ask(*guest);
                // Without serving, the guests stand still along with the server, as Serve runs
                // both.
                for (const auto end = steady_clock::now() + 200ms; steady_clock::now() < end;)
                    isServing ? Serve() : std::this_thread::sleep_for(10ms);
            }
        }

        void Trouble(const char* what, seconds time, bool isLineCut, bool isServing = true)
        {
            line_.IsCut = isLineCut;
            TalkFor(time, isServing);
            // The line is whole again before the clock starts, so the time printed is that of the
            // recovery alone.
            line_.IsCut = false;
            const double took = Until([](const Guest& guest) { return guest.Replies == guest.Asked; });
            // Left is never set back, so it counts all departures since the stage was made.
            std::printf("%-40s all is said after %5.0f ms, %d left\n", what, took, server_.Left);
        }

        void ForgetPorts() { line_.ForgetPorts(); }

        std::vector<std::unique_ptr<Guest>> Guests;

    private:
        void Serve()
        {
            server_.Service(1);
            for (const auto& guest : Guests)
                guest->Service();
        }

        // Members are initialised in this order: the server needs the port and the keys, and the
        // proxy needs the port. The constructor's body, which connects the guests, runs after all
        // four.
        int port_ = FreePort();
        ServerKeys keys_ = ServerKeys::New();
        Echo server_{"127.0.0.1:" + std::to_string(port_), keys_};
        UdpProxy line_{port_};
    };
}

int main()
{
    constexpr int requests = 100'000, atOnce = 100;
    {
        Stage stage(1);
        auto& guest = *stage.Guests[0];
        // The guest has joined by now, so connecting is not in the measured time.
        const auto start = steady_clock::now();
        while (guest.Asked < requests)
        {
            for (int i = 0; i < atOnce; ++i)
                stage.Ask(guest);
            // The next hundred wait for the replies to this one. The result is therefore the total
            // time shared among the requests, not the time one request is on its way: 2 s in all
            // would print 20 us.
            stage.Until([](const Guest& asker) { return asker.Replies == asker.Asked; });
        }
        std::printf("a small request with its answers %.1f us\n",
                    duration<double, std::micro>(steady_clock::now() - start).count() / requests);
        stage.ForgetPorts();
        stage.Trouble("the client's port changes", 1s, false);
        for (const auto time : {6s, 12s, 30s})
            stage.Trouble(("no network for " + std::to_string(time.count()) + " s").c_str(), time, true);
    }
    // The first stage ended with its block, so its server and guests are gone before these begin.
    // In 50 seconds, 250 rounds of 100 guests make 25,000 requests.
    Stage crowd(100);
    for (const auto time : {6s, 20s, 50s})
        crowd.Trouble(("100 clients, no server for " + std::to_string(time.count()) + " s").c_str(), time, false,
                      false);
}
