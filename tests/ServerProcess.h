#pragma once

#include <csignal>
#include <filesystem>
#include <fstream>
#include <functional>
#include <stdexcept>
#include <string>
#include <utility>

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "FreePort.h"
#include "base/RunSeed.h"
#include "platform/network/Client.h"

namespace Trelvane
{
    // The real server, from the program beside this one, on a free port. It does not outlive who has started it.
    class ServerProcess
    {
    public:
        explicit ServerProcess(std::string folder) : folder_(std::move(folder)), port_(std::to_string(FreePort())) {}
        ServerProcess(const ServerProcess&) = delete;
        ~ServerProcess() { Kill(); }

        std::string Newcomers = "land";                                   // where they begin
        std::function<void(const std::string& folder, int port)> Program; // instead of the real one, in its place

        // It answers when this returns.
        void Start()
        {
            if (const auto settings = folder_ + "/server.conf"; !std::filesystem::exists(settings))
            {
                std::filesystem::create_directories(folder_);
                std::ofstream(settings) << "newcomers = " << Newcomers
                                        << "\nrequests per second = 1000000\nrequests at once = 1000000\n"
                                        << "percent of disk to spare = 1\n";
            }
            const auto program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("trelvane-server");
            const auto seed = std::to_string(RunSeed::Value());
            id_ = ::fork();
            if (id_ == 0)
            {
                ::prctl(PR_SET_PDEATHSIG, SIGKILL);
                if (Program)
                {
                    Program(folder_, std::stoi(port_));
                    ::_exit(0);
                }
                ::execl(program.c_str(), program.c_str(), "--data", folder_.c_str(), "--port", port_.c_str(), "--seed",
                        seed.c_str(), nullptr);
                ::_exit(127);
            }
            while (!Network::Answers(Address(), 200))
                if (id_ < 0 || ::waitpid(id_, nullptr, WNOHANG) != 0)
                {
                    id_ = 0;
                    throw std::runtime_error("the server did not start");
                }
        }

        void Stop() { End(SIGTERM); } // it takes leave of its clients
        void Kill() { End(SIGKILL); }

        static inline bool IsOneHeld = false; // nobody need wait for it

        // What it is asked meanwhile is answered afterwards.
        void Hold(bool isHeld) const
        {
            if (id_ > 0)
                ::kill(id_, isHeld ? SIGSTOP : SIGCONT);
            IsOneHeld = isHeld;
        }

        const std::string& Folder() const { return folder_; }

        std::string Memory() const
        {
            std::ifstream status("/proc/" + std::to_string(id_) + "/status");
            for (std::string line; std::getline(status, line);)
                if (line.starts_with("VmHWM"))
                    return line.substr(line.find_first_of("0123456789"));
            return "unknown";
        }

        // For which its main thread has had a processor: a busy machine does not change it much.
        double WorkSeconds() const
        {
            double nanoseconds = 0;
            std::ifstream("/proc/" + std::to_string(id_) + "/schedstat") >> nanoseconds;
            return nanoseconds / 1e9;
        }

        std::string Address() const { return "127.0.0.1:" + port_; }

        Network::Endpoint Place() const
        {
            std::string key;
            std::ifstream(folder_ + "/server.key.pub") >> key;
            return {Address(), Network::ParseKey(key).value_or(Network::Key{})};
        }

    private:
        void End(int signal)
        {
            if (id_ <= 0)
                return;
            ::kill(id_, signal);
            // A held one can only be killed, and answers nothing any more. To wake another one may stop its search for
            // leaks at the end for ever.
            if (IsOneHeld)
                Hold(false);
            ::waitpid(std::exchange(id_, 0), nullptr, 0);
        }

        std::string folder_;
        std::string port_;
        pid_t id_ = 0;
    };
}
