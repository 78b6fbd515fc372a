#pragma once

#include <deque>
#include <random>
#include <stdexcept>

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace Trelvane
{
    // One of this machine at which nobody listens: a server that refuses it has a fault of its own. It lies below those
    // that the system gives to clients, so that none of them takes it while the server is about to start.
    inline int FreePort()
    {
        constexpr int first = 20'000, count = 12'000, mostTries = 100;
        constexpr size_t mostClaims = 300; // a program may open some thousand files, and repeat its tests often

        static std::deque<int> claims;
        std::random_device chance;
        for (int tried = 0; tried < mostTries; ++tried)
        {
            const int port = first + static_cast<int>(chance() % count);
            const sockaddr_in address{.sin_family = AF_INET,
                                      .sin_port = htons(static_cast<uint16_t>(port)),
                                      .sin_addr = {htonl(INADDR_LOOPBACK)}};
            const auto take = [&](int kind)
            {
                const int socket = ::socket(AF_INET, kind | SOCK_CLOEXEC, 0);
                if (::bind(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0)
                    return socket;
                ::close(socket);
                return -1;
            };
            const int claim = take(SOCK_STREAM); // stays open: no other program draws this number meanwhile
            const int probe = take(SOCK_DGRAM);
            ::close(probe);
            if (claim < 0 || probe < 0)
            {
                ::close(claim);
                continue;
            }
            claims.push_back(claim);
            if (claims.size() > mostClaims)
            {
                ::close(claims.front());
                claims.pop_front();
            }
            return port;
        }
        throw std::runtime_error("there is no free port");
    }
}
