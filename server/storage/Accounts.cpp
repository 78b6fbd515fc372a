/*
 * Keeps accounts, visits and one salt in SQLite tables. A device without a login is found by a key
 * made from its password: FirstKey derives it, SetFirst stores it, FindFirst looks it up, and
 * EndFirst or a successful Change clears it. The constructor loads the salt or makes it once, so
 * the same password leads to the same key after a restart.
 */
#include "server/storage/Accounts.h"

#include <stdexcept>

#include <sodium.h>

#include "common/player/Times.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int VisitLasts = 4 * Times::Week;
    }

    Accounts::Accounts(Database& database) : database_(database), salt_(crypto_pwhash_SALTBYTES)
    {
        // Has to come before the random bytes below. A positive result only means that the library
        // was ready already.
        if (sodium_init() < 0)
            throw std::runtime_error("no source of secure random numbers");
        // SQLite lets many rows hold NULL in a UNIQUE column, so accounts without a first key do
        // not get in each other's way.
        database_.Execute("CREATE TABLE IF NOT EXISTS accounts("
                          "  player TEXT PRIMARY KEY, login TEXT NOT NULL UNIQUE COLLATE NOCASE,"
                          "  password TEXT NOT NULL, first BLOB UNIQUE) WITHOUT ROWID;"
                          "CREATE TABLE IF NOT EXISTS visits("
                          "  player TEXT, address INT, second INT, PRIMARY KEY(player, address)) WITHOUT ROWID;"
                          "CREATE TABLE IF NOT EXISTS salt(value BLOB NOT NULL)");
        {
            // The inner block ends the rows, and with them the read, before the salt is written.
            auto known = database_.Select("SELECT value FROM salt");
            if (known.Next())
            {
                salt_ = known.Blob(0);
                return;
            }
        }
        // Made only when the table is empty. With another salt the stored first keys would no
        // longer be found.
        randombytes_buf(salt_.data(), salt_.size());
        database_.Write("INSERT INTO salt VALUES(?)", salt_);
    }

    std::optional<Accounts::Account> Accounts::Take(Database::Rows rows)
    {
        if (!rows.Next())
            return std::nullopt;
        // Relies on the column order player, login, password, which the queries in Find and
        // FindFirst share.
        return Account{rows.Text(0), rows.Text(1), rows.Text(2)};
    }

    std::optional<Accounts::Account> Accounts::Find(const std::string& login)
    {
        return Take(database_.Select("SELECT player, login, password FROM accounts WHERE login = ?", login));
    }

    bool Accounts::Add(const Account& account)
    {
        return database_.Write("INSERT OR IGNORE INTO accounts(player, login, password) VALUES(?, ?, ?)",
                               account.Player, account.Login, account.Password) > 0;
    }

    bool Accounts::Change(const std::string& player, const std::string& login, const std::string& password)
    {
        // When another player has the login, the row stays as it was, first key included, and the
        // result is false. An unknown player gives false too.
        return database_.Write("UPDATE OR IGNORE accounts SET login = ?, password = ?, first = NULL WHERE player = ?",
                               login, password, player) > 0;
    }

    Bytes Accounts::FirstKey(const std::string& password) const
    {
        Bytes key(32);
        // The shared salt makes the key repeatable, so that it can be searched for. Other cost
        // limits would give other keys.
        if (crypto_pwhash(key.data(), key.size(), password.data(), password.size(), salt_.data(),
                          crypto_pwhash_OPSLIMIT_INTERACTIVE, crypto_pwhash_MEMLIMIT_INTERACTIVE,
                          crypto_pwhash_ALG_ARGON2ID13) != 0)
            throw std::runtime_error("the password could not be hashed");
        return key;
    }

    std::optional<Accounts::Account> Accounts::FindFirst(const Bytes& key)
    {
        return Take(database_.Select("SELECT player, login, password FROM accounts WHERE first = ?", key));
    }

    void Accounts::SetFirst(const std::string& player, const Bytes& key)
    {
        // The column is UNIQUE: a key that another account holds makes this throw a
        // StorageFailure.
        database_.Write("UPDATE accounts SET first = ? WHERE player = ?", key, player);
    }

    void Accounts::EndFirst(const std::string& player)
    {
        database_.Write("UPDATE accounts SET first = NULL WHERE player = ? AND first IS NOT NULL", player);
    }

    void Accounts::NoteVisit(const std::string& player, uint32_t address)
    {
        database_.Write("DELETE FROM visits WHERE player = ? AND second < ?", player, Times::Now - VisitLasts);
        database_.Write("INSERT OR REPLACE INTO visits VALUES(?, ?, ?)", player, int64_t{address}, Times::Now);
    }

    bool Accounts::IsKnownAt(const std::string& player, uint32_t address)
    {
        // The age is tested here again, since NoteVisit clears out old rows only for the player
        // who comes.
        return database_
            .Select("SELECT 1 FROM visits WHERE player = ? AND address = ? AND second >= ?", player, int64_t{address},
                    Times::Now - VisitLasts)
            .Next();
    }

    void Accounts::NoteRest(int seconds)
    {
        constexpr int counted = 3 * Times::Day;
        // After a rest of five days the visits move forward by two, so one made a day before it
        // counts as four days old. The min keeps them out of the future.
        if (seconds > counted)
            database_.Write("UPDATE visits SET second = min(second + ?, ?)", seconds - counted, Times::Now);
    }

    std::string Accounts::NewCode()
    {
        constexpr std::string_view signs = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";
        std::string code(8, ' ');
        for (auto& sign : code)
            sign = signs[randombytes_uniform(static_cast<uint32_t>(signs.size()))];
        return code;
    }

    std::string Accounts::NewLogin()
    {
        // Nothing is reserved here: whether the login is still free is decided when Add writes it.
        for (;;)
            if (auto login = "P-" + NewCode(); !Find(login))
                return login;
    }
}
