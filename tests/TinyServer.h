/*
 * Serves HTTP on a free loopback port from a thread of its own, one connection after another. The
 * constructor binds and learns the port before the thread starts; Serve reads a request up to its
 * blank line and writes back what the Answer makes of it. Tests get the URL from Address.
 */
#pragma once

#include <cstdlib>
#include <functional>
#include <string>
#include <thread>

#include <arpa/inet.h>
#include <fmt/format.h>
#include <sys/socket.h>
#include <unistd.h>

namespace Trelvane
{
    // A web server on this machine: answers one request a connection, until it is closed.
    class TinyServer
    {
    public:
        using Answer = std::function<std::string(const std::string& request)>;

        explicit TinyServer(Answer answer) : socket_(::socket(AF_INET, SOCK_STREAM, 0)), answer_(std::move(answer))
        {
            ::setenv("no_proxy", "127.0.0.1", 1); // whatever this machine asks for the rest of the web
            // The port is left at zero, so the system picks a free one and getsockname tells
            // which.
            sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
            socklen_t size = sizeof(address);
            ::bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
            ::listen(socket_, 5);
            ::getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
            port_ = ntohs(address.sin_port);
            thread_ = std::jthread([this] { Serve(); });
        }

        // On Linux this makes the waiting accept fail, which ends the loop in Serve; the thread is
        // joined right after.
        ~TinyServer() { ::shutdown(socket_, SHUT_RDWR); }

        std::string Address(const std::string& path) const { return fmt::format("http://127.0.0.1:{}{}", port_, path); }

    private:
        void Serve() const
        {
            for (int peer; (peer = ::accept(socket_, nullptr, nullptr)) >= 0; ::close(peer))
            {
                std::string request;
                char part[1024];
                while (request.find("\r\n\r\n") == std::string::npos)
                {
                    const auto count = ::read(peer, part, sizeof(part));
                    if (count <= 0)
                        break;
                    request.append(part, static_cast<size_t>(count));
                }
                // The Answer supplies everything after the version, beginning with the status,
                // such as "200 OK".
                const auto answer = "HTTP/1.1 " + answer_(request);
                if (::write(peer, answer.data(), answer.size()) < 0)
                    break;
            }
            ::close(socket_);
        }

        int socket_;
        int port_ = 0;
        Answer answer_;
        // The last member, so it is joined first, while answer_ still exists.
        std::jthread thread_;
    };
}
