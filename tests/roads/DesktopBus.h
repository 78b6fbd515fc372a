/*
 * Gives a test its own session bus and a record of the Notify calls made on it. The constructor
 * writes a bus configuration, starts dbus-daemon, waits for its socket, points
 * DBUS_SESSION_BUS_ADDRESS at it and starts dbus-monitor, whose output goes to a file in the
 * temporary folder. Shown and Calls read that file afresh on each call, so a test can poll them.
 * The variable holds for the whole process, so the object has to exist before the program connects
 * to its session bus.
 */
#pragma once

#include <chrono>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include <fmt/format.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "TemporaryFolder.h"

namespace Trelvane::Roads
{
    // A desktop's message bus of our own. Somebody listens there and writes down what it is asked to show.
    class DesktopBus
    {
    public:
        DesktopBus()
        {
            const auto socket = folder_.Path("bus"), address = "unix:path=" + socket, settings = folder_.Path("conf");
            std::ofstream(settings) << "<busconfig><type>session</type><listen>" << address
                                    << R"(</listen><policy context="default"><allow send_destination="*"/>)"
                                       R"(<allow eavesdrop="true"/><allow own="*"/></policy></busconfig>)";
            bus_ = Start({"dbus-daemon", "--nofork", "--config-file=" + settings}, "/dev/null");
            // The monitor can connect only once the daemon has made its socket.
            Await([&] { return ::access(socket.c_str(), F_OK) == 0; });
            ::setenv("DBUS_SESSION_BUS_ADDRESS", address.c_str(), 1);
            listener_ = Start(
                {"dbus-monitor", "--address", address, "interface='org.freedesktop.Notifications',member='Notify'"},
                folder_.Path("calls"));
            // Output from the monitor means that it runs, so a notification sent right after
            // construction is not missed.
            Await([this] { return !Calls().empty(); });
        }
        DesktopBus(const DesktopBus&) = delete;
        ~DesktopBus()
        {
            // The listener goes first, while its bus still lives. Waiting for each leaves no
            // zombie behind.
            for (const auto process : {listener_, bus_})
            {
                ::kill(process, SIGTERM);
                ::waitpid(process, nullptr, 0);
            }
        }

        // When a message with these two texts has come, in seconds since 1970; 0: not yet.
        int64_t Shown(const std::string& title, const std::string& text) const
        {
            const auto calls = Calls();
            const auto found = calls.find(fmt::format("   string \"{}\"\n   string \"{}\"\n", title, text));
            if (found == calls.npos)
                return 0;
            // The time stands in the message's heading, before its strings, hence the search
            // backwards. The 5 skips "time=", and stoll stops at the point: "time=1700000000.25"
            // gives 1700000000.
            return std::stoll(calls.substr(calls.rfind("time=", found) + 5));
        }

        std::string Calls() const
        {
            std::ifstream file(folder_.Path("calls"));
            return {std::istreambuf_iterator(file), {}};
        }

    private:
        static pid_t Start(std::vector<std::string> command, const std::string& output)
        {
            std::vector<char*> arguments;
            for (auto& word : command)
                arguments.push_back(word.data());
            // execvp finds the end of the arguments by this null.
            arguments.push_back(nullptr);
            const auto process = ::fork();
            if (process != 0)
                return process;
            ::prctl(PR_SET_PDEATHSIG, SIGKILL);
            if (::freopen(output.c_str(), "w", stdout) && ::freopen("/dev/null", "w", stderr))
                ::execvp(arguments[0], arguments.data());
            ::_exit(127);
        }

        template <class Test>
        static void Await(Test test)
        {
            const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
            while (!test())
            {
                if (std::chrono::steady_clock::now() > end)
                    throw std::runtime_error("there is no message bus: are dbus-daemon and dbus-monitor installed?");
                std::this_thread::sleep_for(std::chrono::milliseconds(10));
            }
        }

        // Destroyed after the destructor's body, when both processes that use its files have
        // ended.
        TemporaryFolder folder_;
        pid_t bus_ = 0, listener_ = 0;
    };
}
