#pragma once

#include <optional>
#include <string>

namespace Trelvane::Client
{
    // The account that was made for this device. Nobody knows its password: once another one is in use, it is kept
    // here.
    struct FirstAccount
    {
        std::string Login, Password;

        static void Keep(const FirstAccount& present); // the one in use, before another takes its place
        static std::optional<FirstAccount> Get();
        static void Forget(const std::string& login); // it has got another one
    };
}
