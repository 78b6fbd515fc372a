#pragma once

#include <cstddef>
#include <cstdint>

namespace Trelvane::Network
{
    // An IPv4 address as it travels.
    using Address = uint32_t;

    bool IsThisMachine(Address address);

    // What keeps one peer from taking a server away from the others.
    struct Limits
    {
        static constexpr int MostPossiblePeers = 4095; // the protocol has twelve bits for a peer

        size_t Peers = 4000;
        size_t PeersOfAnAddress = 32;
        size_t PeersOfThisMachine = 1000;
        uint32_t GreetingTakes = 10'000; // milliseconds from the connection to the lobby
        size_t Backlog = 8u << 20;       // bytes that a peer may leave unread; one more message may be of any size
    };
}
