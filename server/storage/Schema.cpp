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
        if (version < 0 || version > latest)
            throw std::runtime_error(
                fmt::format("{} was written by a later server: it has version {}, this one knows {}", database.File(),
                            version, latest));
        if (version == latest)
            return;
        Database::Transaction transaction(database);
        for (auto step = version; step < latest; ++step)
            database.Execute(Steps[step]);
        database.Execute(fmt::format("PRAGMA user_version = {}", latest).c_str());
        transaction.Commit();
    }
}
