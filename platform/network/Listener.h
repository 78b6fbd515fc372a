#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/Result.h"

namespace Trelvane::Network
{
    // A port at which peers are heard.
    class Listener
    {
    public:
        // Hears this machine only, unless it is told another address.
        static Result<std::unique_ptr<Listener>> Open(const std::string& address, uint16_t port);
        ~Listener();

        // Answers the peers that have called, waiting for one at most so long.
        void Service(int milliseconds);

    private:
        struct State;
        explicit Listener(std::unique_ptr<State> state);

        std::unique_ptr<State> state_;
    };

    // Tells whether a server answers there within the time.
    bool Answers(const std::string& address, uint16_t port, int milliseconds);
}
