#pragma once

#include <memory>
#include <optional>
#include <string>

#include <enet/enet.h>

#include "platform/network/Limits.h"
#include "platform/network/Table.h"

namespace Trelvane::Network
{
    // The library's host with the settings that both ends share. For the .cpp files of this folder only.
    class Host
    {
    public:
        struct Event
        {
            ENetEventType Kind = ENET_EVENT_TYPE_NONE;
            ENetPeer* Peer = nullptr;
            Bytes Data{};
            bool IsOver = false; // of a link that has ended: a new one would help nobody
        };

        static std::optional<ENetAddress> Find(const std::string& address); // "host:port"
        static Host ToServer(size_t longestMessage, uint32_t silenceEnds);
        // Without a host when the port is taken.
        static Host AtPort(const std::string& address, const Limits& limits);
        ~Host();
        Host(Host&& other) noexcept
            : host_(std::exchange(other.host_, nullptr)), silenceEnds_(other.silenceEnds_), limits_(other.limits_)
        {
        }

        explicit operator bool() const { return host_ != nullptr; }

        ENetPeer* Call(const ENetAddress& address); // begins a link
        Event Next(uint32_t milliseconds);

        // Takes in what has arrived. Next does so only when it has nothing left to tell: who sends much would keep
        // everybody else's out. After this the peers have their turns.
        void TakeIn();

        // Sleeps until something arrives or the other descriptor can be read, at most so long.
        void Wait(int other, int milliseconds);

        // Without a copy. False when it cannot be queued.
        static bool Send(ENetPeer* peer, const std::shared_ptr<const Bytes>& data);
        static bool Send(ENetPeer* peer, Bytes data)
        {
            return Send(peer, std::make_shared<const Bytes>(std::move(data)));
        }
        void Flush() { enet_host_flush(host_); }
        // Delivers what is queued, then ends the connection.
        void Leave(ENetPeer* peer);

    private:
        Host(ENetHost* host, uint32_t silenceEnds) : host_(host), silenceEnds_(silenceEnds) {}

        int Serve(ENetEvent* event);
        void GiveTime();

        ENetHost* host_;
        uint32_t silenceEnds_; // milliseconds
        Limits limits_;
    };
}
