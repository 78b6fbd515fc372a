#pragma once

#include <stdexcept>

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace Trelvane
{
    // One of this machine at which nobody listens: a server that refuses it has a fault of its own.
    inline int FreePort()
    {
        const int socket = ::socket(AF_INET, SOCK_DGRAM, 0);
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof(address);
        auto* any = reinterpret_cast<sockaddr*>(&address);
        const bool isBound = ::bind(socket, any, size) == 0 && ::getsockname(socket, any, &size) == 0;
        ::close(socket);
        if (!isBound)
            throw std::runtime_error("there is no free port");
        return ntohs(address.sin_port);
    }
}
