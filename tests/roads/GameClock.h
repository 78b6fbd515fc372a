#pragma once

#include <atomic>
#include <string>

#include "base/Event.h"

namespace Trelvane::Roads
{
    // For a road that lasts for days: the time of the rules goes with the game, which runs faster than the machine's
    // clock, and a night can be skipped. The server that it runs goes by the same clock; else it is the real one.
    class GameClock
    {
    public:
        GameClock();
        GameClock(const GameClock&) = delete;
        ~GameClock();

        void Serve(const std::string& folder, int port) const; // until the process is asked to stop
        static std::string Log(const std::string& folder) { return folder + "/server.log"; } // what that server says
        void Follow(); // from now on, in the process of the game
        void Skip(int seconds);

    private:
        void Advance();

        std::atomic<int>* ahead_; // seconds before the machine's clock, in memory that the processes share
        double start_ = 0;
        Event<>::Handler advance_;
    };
}
