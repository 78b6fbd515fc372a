/*
 * Upgrades a database by running, in order, the steps between its stored version number and the
 * length of the step table. The number lives in SQLite's user_version, which is 0 until somebody
 * sets it, so a new file goes through every step. That is why each step first creates the old
 * table if it is missing. The first step creates the documents table unconditionally, so at
 * version 0 it must run before anything else makes that table.
 */
#include "server/storage/Schema.h"

#include <stdexcept>

#include <fmt/format.h>

namespace Trelvane::Server
{
    namespace
    {
        // Step n leads from version n to the next.
        constexpr const char* Steps[] = {
            // Large rows do badly in a table without row ids. Names are indexed by Profiles when the index is empty.
            "CREATE TABLE IF NOT EXISTS profiles(player TEXT, part TEXT, document BLOB);"
            "CREATE TABLE documents(owner TEXT NOT NULL, name TEXT NOT NULL, bytes BLOB NOT NULL, UNIQUE(owner, name));"
            "INSERT INTO documents SELECT player, part, document FROM profiles;"
            "DROP TABLE profiles;",
            "CREATE TABLE IF NOT EXISTS messages("
            "  number INTEGER PRIMARY KEY, chat TEXT NOT NULL, waitsFor TEXT, document BLOB NOT NULL);"
            "ALTER TABLE messages ADD COLUMN writer TEXT;",
            // What an earlier server did not know of a player comes when he is next stored.
            "CREATE TABLE IF NOT EXISTS ratings(player TEXT PRIMARY KEY, level INT NOT NULL,"
            "  CP INT, Rating INT, Day INT, Zvanie INT, Social INT, Main INT, Save INT, Explore INT) WITHOUT ROWID;"
            "ALTER TABLE ratings ADD COLUMN CpMonth INT NOT NULL DEFAULT 0;"
            "ALTER TABLE ratings ADD COLUMN CpLocation INT NOT NULL DEFAULT 0;"
            "ALTER TABLE ratings ADD COLUMN hub INT NOT NULL DEFAULT -1;"
            "ALTER TABLE ratings ADD COLUMN place INT NOT NULL DEFAULT -1;"
            "CREATE INDEX ratingsByCpMonth ON ratings(CpMonth DESC, player);"
            "CREATE INDEX ratingsByPlace ON ratings(hub, place);",
        };

        int64_t VersionOf(Database& database)
        {
            auto row = database.Select("PRAGMA user_version");
            row.Next();
            return row.Number(0);
        }
    }

    Schema::Schema(Database& database)
    {
        const auto latest = std::ssize(Steps);
        const auto version = VersionOf(database);
        // With three steps the latest version is 3: a file at 4 is refused before anything is
        // written to it.
        if (version < 0 || version > latest)
            throw std::runtime_error(
                fmt::format("{} was written by a later server: it has version {}, this one knows {}", database.File(),
                            version, latest));
        if (version == latest)
            return;
        // The steps and the new number are committed together. A step that ran without its number
        // being stored would run again, and adding a column that exists is an error.
        Database::Transaction transaction(database);
        // From version 1 this runs Steps[1] and Steps[2].
        for (auto step = version; step < latest; ++step)
            database.Execute(Steps[step]);
        database.Execute(fmt::format("PRAGMA user_version = {}", latest).c_str());
        transaction.Commit();
    }
}
