#pragma once

#include <map>
#include <string>

#include "platform/network/Limits.h"

namespace Trelvane::Server
{
    // Keeps an address from guessing passwords: after a few wrong ones for a login, or many for any, it has to rest.
    // Nobody else is kept from that login. Who is known there only minds the wrong ones for his own.
    class LoginBrake
    {
    public:
        bool Holds(Network::Address from, const std::string& login, bool isKnown) const;
        void OnWrong(Network::Address from, const std::string& login);

    private:
        using Key = std::pair<Network::Address, std::string>; // without a login: all of them

        struct Failures
        {
            int Count = 0;
            int Last = 0; // second of the server's running
        };

        int Count(const Key& key) const;

        std::map<Key, Failures> failures_;
    };
}
