/*
 * Keeps the time of the rules alike in the game and in a server process, through a count of
 * seconds ahead that lies in shared memory. The game calls Follow once and then raises the count
 * in each frame, while the server's loop reads it before each run. An anonymous mapping reaches
 * another process by fork alone, so the object has to exist before the process splits.
 */
#include "roads/GameClock.h"

#include <chrono>
#include <csignal>
#include <cstdio>
#include <new>
#include <stdexcept>

#include <sys/mman.h>

#include "common/player/Times.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "platform/time/Clock.h"
#include "platform/time/FrameLoop.h"
#include "server/GameServer.h"

namespace Trelvane::Roads
{
    namespace
    {
        volatile std::sig_atomic_t isAskedToStop = 0;

        // Of the game before the machine, in seconds.
        double Lead()
        {
            const auto machine = std::chrono::steady_clock::now().time_since_epoch();
            return Platform::Clock::UnscaledSeconds() - std::chrono::duration<double>(machine).count();
        }
    }

    GameClock::GameClock() : advance_(this, &GameClock::Advance)
    {
        // The pointer is not set yet, but sizeof looks at its type and does not follow it.
        void* shared = ::mmap(nullptr, sizeof *ahead_, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
        if (shared == MAP_FAILED)
            throw std::runtime_error("there is no memory to share");
        ahead_ = new (shared) std::atomic<int>(0);
    }

    GameClock::~GameClock()
    {
        ::munmap(ahead_, sizeof *ahead_);
    }

    void GameClock::Serve(const std::string& folder, int port) const
    {
        if (!std::freopen(Log(folder).c_str(), "a", stdout))
            throw std::runtime_error("the server has no log");
        Common::TextLocalExt::Init(&Common::FileResource::Load);
        auto settings = *Server::Settings::Load(folder + "/server.conf");
        settings.Port = port;
        Server::GameServer server(folder, settings);
        std::signal(SIGTERM, [](int) { isAskedToStop = 1; });
        while (!isAskedToStop)
        {
            // Moving the start back makes more time seem to have passed: with 3600 ahead, the
            // rules' clock is an hour further.
            Common::Times::GlobalStart = Common::Times::GlobalStartConst - *ahead_;
            Server::Uptime::Skipped = *ahead_;
            server.Run(10);
        }
    }

    void GameClock::Follow()
    {
        // Makes Lead() - start_ equal to the present count, so the first Advance causes no jump.
        start_ = Lead() - *ahead_;
        Platform::FrameLoop::At(Platform::EFrameStep::Input).Add(advance_);
    }

    void GameClock::Skip(int seconds)
    {
        // Both have to move together. With a lead of 100, a start of 90 and a count of 10,
        // skipping 50 gives 40 and 60, and the next Advance finds 100 - 40 = 60 again.
        start_ -= seconds;
        *ahead_ += seconds;
    }

    // It never goes back: where the game is slower than the machine's clock, that one counts.
    void GameClock::Advance()
    {
        *ahead_ = std::max(ahead_->load(), static_cast<int>(Lead() - start_));
        Common::Times::GlobalStart = Common::Times::GlobalStartConst - *ahead_;
    }
}
