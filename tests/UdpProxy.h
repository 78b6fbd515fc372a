/*
 * Relays UDP datagrams both ways on loopback while losing, cutting or slowing them as a test asks.
 * Clients send to the front socket; PassOn gives each client port its own back socket towards the
 * server, and what arrives at a back socket returns through the front one. One thread does all
 * this in Run and works on the back sockets, the queue and the random source; the test speaks to
 * it through atomics. A rate limit holds datagrams for the clients in the queue until they are
 * due.
 */
#pragma once

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdint>
#include <deque>
#include <map>
#include <thread>
#include <vector>

#include <arpa/inet.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include "base/Random.h"

namespace Trelvane
{
    // A bad line between a client and a server on this machine.
    class UdpProxy
    {
    public:
        explicit UdpProxy(int serverPort) : server_(At(serverPort)), front_(NewSocket())
        {
            thread_ = std::thread([this] { Run(); });
        }

        ~UdpProxy()
        {
            // The thread must have ended before the sockets are closed and backs_ is read here.
            // Run sees the flag soon, as poll waits no longer than a millisecond.
            isOver_ = true;
            thread_.join();
            ::close(front_);
            CloseBacks();
        }

        UdpProxy(const UdpProxy&) = delete;

        int Port() const
        {
            sockaddr_in own{};
            socklen_t size = sizeof(own);
            ::getsockname(front_, reinterpret_cast<sockaddr*>(&own), &size);
            return ntohs(own.sin_port);
        }

        int ServerPort() const { return ntohs(server_.sin_port); }

        // Looked at as a datagram comes in; what is queued already is still delivered.
        std::atomic<bool> IsCut = false;
        std::atomic<int> PercentLost = 0;
        std::atomic<int> BytesPerSecond = 0; // towards the clients; 0: as fast as they come
        std::atomic<int> BytesQueued = 0;    // by a slow line, from the start

        // As a router does that was started anew: the links that stand are dead from now on.
        void ForgetPorts() { isToForget_ = true; }

    private:
        using Clock = std::chrono::steady_clock;
        struct Queued
        {
            Clock::time_point Due;
            sockaddr_in To;
            std::vector<char> Data;
        };

        static sockaddr_in At(int port)
        {
            sockaddr_in address{};
            address.sin_family = AF_INET;
            address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
            address.sin_port = htons(static_cast<uint16_t>(port));
            return address;
        }

        static int NewSocket()
        {
            const int made = ::socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
            const auto any = At(0);
            ::bind(made, reinterpret_cast<const sockaddr*>(&any), sizeof(any));
            return made;
        }

        void Run()
        {
            while (!isOver_)
            {
                // Closed here and not in ForgetPorts, because backs_ has no lock and belongs to
                // this thread while it runs. The next datagram of a client opens a new socket, so
                // the server sees it come from a port chosen anew.
                if (isToForget_.exchange(false))
                    CloseBacks();
                // Index 0 is the front socket; clients has an empty entry there so that both lists
                // share their indices. They are copies, so PassOn may add to backs_ during the
                // loop below.
                std::vector<pollfd> sockets{{front_, POLLIN, 0}};
                std::vector<sockaddr_in> clients{{}};
                for (const auto& [client, back] : backs_)
                {
                    sockets.push_back({back, POLLIN, 0});
                    clients.push_back(At(client));
                }
                ::poll(sockets.data(), sockets.size(), 1);
                for (size_t i = 0; i < sockets.size(); ++i)
                    if (sockets[i].revents & POLLIN)
                        i == 0 ? PassOn() : Pass(sockets[i].fd, front_, clients[i]);
                // Due times do not fall along the queue, so the first datagram that is not due
                // ends the search.
                for (; !queue_.empty() && queue_.front().Due <= Clock::now(); queue_.pop_front())
                    Send(front_, queue_.front().Data, queue_.front().To);
            }
        }

        void CloseBacks()
        {
            for (const auto& [client, back] : backs_)
                ::close(back);
            backs_.clear();
        }

        // From a client: each has a socket of its own towards the server.
        void PassOn()
        {
            sockaddr_in from{};
            socklen_t size = sizeof(from);
            // MSG_PEEK tells the sender without taking the datagram, which Pass then receives
            // whole.
            char none = 0;
            ::recvfrom(front_, &none, 1, MSG_PEEK, reinterpret_cast<sockaddr*>(&from), &size);
            const auto [found, isNew] = backs_.try_emplace(ntohs(from.sin_port));
            if (isNew)
                found->second = NewSocket();
            Pass(front_, found->second, server_);
        }

        void Pass(int from, int over, const sockaddr_in& to)
        {
            std::vector<char> data(65536);
            sockaddr_in sender{};
            socklen_t size = sizeof(sender);
            // Received before the decision to drop it: a datagram left in the socket would wake
            // every following poll.
            const auto length =
                ::recvfrom(from, data.data(), data.size(), 0, reinterpret_cast<sockaddr*>(&sender), &size);
            // What is still sent to a client that has gone may come here: its port can be one of ours by now.
            const bool isStray = over == front_ && sender.sin_port != server_.sin_port;
            // Next draws 0 to 99, so 0 percent loses nothing and 100 loses everything.
            if (length < 0 || isStray || IsCut || random_.Next(100) < PercentLost)
                return;
            data.resize(static_cast<size_t>(length));
            const int rate = BytesPerSecond;
            if (over != front_ || rate == 0)
                return Send(over, data, to);
            BytesQueued += static_cast<int>(length);
            // A datagram starts when the one before it is through. At 10'000 bytes a second, two
            // of 1000 bytes that come together are due after 100 and 200 ms; with an empty queue
            // the time counts from now.
            const auto free = std::max(Clock::now(), queue_.empty() ? Clock::time_point() : queue_.back().Due);
            queue_.push_back({free + std::chrono::microseconds(length * 1'000'000 / rate), to, std::move(data)});
        }

        static void Send(int over, const std::vector<char>& data, const sockaddr_in& to)
        {
            ::sendto(over, data.data(), data.size(), 0, reinterpret_cast<const sockaddr*>(&to), sizeof(to));
        }

        sockaddr_in server_;
        int front_;
        std::map<int, int> backs_; // the socket of each client's port
        std::deque<Queued> queue_; // what a slow line has not delivered yet
        std::atomic<bool> isToForget_ = false;
        Random random_{7};
        std::atomic<bool> isOver_ = false;
        std::thread thread_;
    };
}
