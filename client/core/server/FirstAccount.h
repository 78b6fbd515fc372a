#pragma once

#include <optional>
#include <string>

namespace Trelvane::Client
{
    // The account that was made for this device. Nobody knows its password: it is kept here, too, so that another
    // account, perhaps made while the keyring was closed, does not replace it.
    struct FirstAccount
    {
        std::string Login, Password;

        static void Keep(const FirstAccount& present); // the one in use; the first that is kept stays
        static std::optional<FirstAccount> Get();
        static void Forget(const std::string& login); // it has got another one
    };
}
