#include <gtest/gtest.h>

#include <functional>
#include <thread>

#include <arpa/inet.h>
#include <fmt/format.h>
#include <sys/socket.h>
#include <unistd.h>

#include "TemporaryFolder.h"
#include "platform/files/Files.h"
#include "platform/files/WebFiles.h"

namespace Trelvane::Platform
{
    namespace
    {
        // Answers one request a connection, until it is closed.
        class TinyServer
        {
        public:
            using Answer = std::function<std::string(const std::string& request)>;

            explicit TinyServer(Answer answer) : socket_(::socket(AF_INET, SOCK_STREAM, 0)), answer_(std::move(answer))
            {
                sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
                socklen_t size = sizeof(address);
                ::bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
                ::listen(socket_, 5);
                ::getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
                port_ = ntohs(address.sin_port);
                thread_ = std::jthread([this] { Serve(); });
            }

            ~TinyServer() { ::shutdown(socket_, SHUT_RDWR); }

            std::string Address(const std::string& path) const
            {
                return fmt::format("http://127.0.0.1:{}{}", port_, path);
            }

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
                    const auto answer = "HTTP/1.1 " + answer_(request);
                    if (::write(peer, answer.data(), answer.size()) < 0)
                        break;
                }
                ::close(socket_);
            }

            int socket_;
            int port_ = 0;
            Answer answer_;
            std::jthread thread_;
        };

        std::string AnswerOf(const std::string& request)
        {
            if (request.starts_with("GET /ask "))
                return "302 Found\r\nSet-Cookie: confirm=yes\r\nLocation: /file\r\nContent-Length: 0\r\n\r\n";
            if (request.starts_with("GET /file ") && request.find("Cookie: confirm=yes") != std::string::npos)
                return "200 OK\r\nContent-Length: 5\r\n\r\nhello";
            if (request.starts_with("GET /cut "))
                return "200 OK\r\nContent-Length: 50\r\n\r\nhello";
            return "403 Forbidden\r\nContent-Length: 2\r\n\r\nno";
        }
    }

    TEST(WebFilesTest, FollowsKeepsCookiesAndNeverSpoilsAFile)
    {
        const TemporaryFolder folder;
        const TinyServer server(&AnswerOf);
        const auto path = folder.Path("new/main.obb");
        WebFiles web;
        EXPECT_NE(web.Load(server.Address("/file"), path), "") << "not confirmed yet";
        EXPECT_FALSE(Files::Exists(path));
        EXPECT_EQ(web.Load(server.Address("/ask"), path), "");
        EXPECT_EQ(*Files::ReadText(path), "hello");
        EXPECT_NE(web.Load(server.Address("/cut"), path), "");
        EXPECT_NE(web.Load("file:///etc/passwd", path), "");
        EXPECT_EQ(*Files::ReadText(path), "hello");
        EXPECT_EQ(Files::List(folder.Path("new")).size(), 1u);
    }
}
