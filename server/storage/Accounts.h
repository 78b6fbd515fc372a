#pragma once

#include <optional>
#include <string>

#include "server/storage/Database.h"

namespace Trelvane::Server
{
    // Who may log in as which player. Hashes live here and never in a profile, so that no profile can give one away.
    class Accounts
    {
    public:
        struct Account
        {
            std::string Player; // id
            std::string Login;
            std::string Password; // Argon2id, with its own salt
        };

        explicit Accounts(Database& database);

        // Letter case does not make another login.
        std::optional<Account> Find(const std::string& login);
        bool Add(const Account& account); // false when the login is taken
        bool Change(const std::string& player, const std::string& login, const std::string& password);

        // A device that has no login yet comes with a password only. Until it has shown that it knows the login it
        // was given, the password alone finds the account again: an answer can get lost.
        Bytes FirstKey(const std::string& password) const; // slow, and may run on any thread
        std::optional<Account> FindFirst(const Bytes& key);
        void SetFirst(const std::string& player, const Bytes& key);
        void EndFirst(const std::string& player);

        // From where somebody has logged in during the last weeks.
        void NoteVisit(const std::string& player, uint32_t address);
        bool IsKnownAt(const std::string& player, uint32_t address);
        void NoteRest(int seconds); // of the server: nobody could come, three days at most count as his absence

        // A login that nobody has, easily read aloud and typed.
        std::string NewLogin();
        static std::string NewCode(); // eight such signs, by chance

    private:
        static std::optional<Account> Take(Database::Rows rows);

        Database& database_;
        Bytes salt_;
    };
}
