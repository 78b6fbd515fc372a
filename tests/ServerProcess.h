#pragma once

#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <string>
#include <thread>

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/network/Client.h"

namespace Trelvane
{
    // The real server, from the program beside this one. It does not outlive who has started it.
    class ServerProcess
    {
    public:
        ServerProcess(std::string folder, int port) : folder_(std::move(folder)), port_(std::to_string(port))
        {
            Start();
        }
        ServerProcess(const ServerProcess&) = delete;
        ~ServerProcess() { Kill(); }

        void Start()
        {
            const auto program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("trelvane-server");
            id_ = ::fork();
            if (id_ == 0)
            {
                ::prctl(PR_SET_PDEATHSIG, SIGKILL);
                ::execl(program.c_str(), program.c_str(), "--data", folder_.c_str(), "--port", port_.c_str(), nullptr);
                ::_exit(127);
            }
            for (int i = 0; i < 100 && !Network::Answers(Address(), 200); ++i)
                std::this_thread::sleep_for(std::chrono::milliseconds(100));
        }

        void Kill()
        {
            if (id_ > 0)
            {
                ::kill(id_, SIGKILL);
                ::waitpid(id_, nullptr, 0);
            }
            id_ = 0;
        }

        std::string Memory() const
        {
            std::ifstream status("/proc/" + std::to_string(id_) + "/status");
            for (std::string line; std::getline(status, line);)
                if (line.starts_with("VmHWM"))
                    return line.substr(line.find_first_of("0123456789"));
            return "unknown";
        }

        std::string Address() const { return "127.0.0.1:" + port_; }

        Network::Endpoint Place() const
        {
            std::string key;
            std::ifstream(folder_ + "/server.key.pub") >> key;
            return {Address(), Network::ParseKey(key).value_or(Network::Key{})};
        }

    private:
        std::string folder_;
        std::string port_;
        pid_t id_ = 0;
    };
}
