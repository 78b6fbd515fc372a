#pragma once

#include <atomic>
#include <cstdint>

namespace Trelvane::Network
{
    // How long nothing has been heard of the server, in milliseconds of a time that also passes while the device
    // sleeps. When that happened, the server may have slept on the same machine: it gets a moment to show that it
    // lives.
    class Silence
    {
    public:
        explicit Silence(int64_t ends);

        void BeginLink(int64_t ends);   // a link gets that long to come up, too
        void Listen(uint32_t lastSign); // every round of the thread; any change is a sign of life

        bool IsLinkLost() const { return now_ - linkHeard_ > linkEnds_; }
        bool IsOver() const { return now_ - heard_ > ends_; }
        int64_t Now() const; // for any thread

    private:
        int64_t ends_;
        int64_t linkEnds_ = 0;
        int64_t now_;
        int64_t linkHeard_;
        std::atomic<int64_t> heard_;
        uint32_t lastSign_ = 0;
    };
}
