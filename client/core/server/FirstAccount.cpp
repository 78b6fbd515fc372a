/*
 * Keeps one account in two places, the login among the preferences and the password among the
 * credentials; Get needs both.
 */
#include "client/core/server/FirstAccount.h"

#include "common/util/StringExtensions.h"
#include "platform/files/Credentials.h"
#include "platform/files/Preferences.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr const char* LoginKey = "FirstLogin";
        constexpr const char* PasswordKey = "FirstPassword"; // among the credentials
    }

    // Who has given his account an address has also chosen its password. It is not kept for others.
    void FirstAccount::Keep(const FirstAccount& present)
    {
        // The password is written last of the conditions and before the login. If that fails, no
        // login is noted, and a later call can try again.
        if (present.Password.empty() || StringExtensions::IsValidEmail(present.Login) ||
            !Preferences::GetText(LoginKey).empty() || !Credentials::Write(PasswordKey, present.Password))
            return;
        Preferences::SetText(LoginKey, present.Login);
        Preferences::Save();
    }

    std::optional<FirstAccount> FirstAccount::Get()
    {
        const auto login = Preferences::GetText(LoginKey);
        const auto password = login.empty() ? std::nullopt : Credentials::Read(PasswordKey);
        return password ? std::optional(FirstAccount{login, *password}) : std::nullopt;
    }

    void FirstAccount::Forget(const std::string& login)
    {
        // A login other than the kept one leaves the account alone.
        if (login.empty() || Preferences::GetText(LoginKey) != login)
            return;
        // The login goes first: without it Get finds no account, even if the password could not be
        // removed.
        Preferences::Delete(LoginKey);
        Preferences::Save();
        Credentials::Remove(PasswordKey);
    }
}
