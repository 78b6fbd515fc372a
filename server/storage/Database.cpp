#include "server/storage/Database.h"

#include <stdexcept>

#include <sqlite3.h>

namespace Trelvane::Server
{
    namespace
    {
        void Check(int result, sqlite3* database)
        {
            if (result != SQLITE_OK && result != SQLITE_DONE && result != SQLITE_ROW)
                throw std::runtime_error(std::string("the database: ") + sqlite3_errmsg(database));
        }
    }

    // Writing ahead makes every commit one step that survives the end of this program at any moment.
    Database::Database(const std::string& file)
    {
        const int result = sqlite3_open(file.c_str(), &database_);
        if (result != SQLITE_OK)
        {
            const std::string reason = database_ ? sqlite3_errmsg(database_) : "no memory";
            sqlite3_close(database_);
            throw std::runtime_error("the database " + file + ": " + reason);
        }
        sqlite3_busy_timeout(database_, 2000);
        Execute("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
                "PRAGMA foreign_keys = ON;");
    }

    Database::~Database()
    {
        for (const auto& [query, statement] : statements_)
            sqlite3_finalize(statement);
        sqlite3_close(database_);
    }

    void Database::Execute(const char* statements)
    {
        Check(sqlite3_exec(database_, statements, nullptr, nullptr, nullptr), database_);
    }

    sqlite3_stmt* Database::Prepare(const char* query)
    {
        auto& statement = statements_[query];
        if (!statement)
            Check(sqlite3_prepare_v3(database_, query, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr), database_);
        return statement;
    }

    int Database::CountChanges() const
    {
        return sqlite3_changes(database_);
    }

    void Database::Bind(sqlite3_stmt* statement, int index, int64_t value)
    {
        Check(sqlite3_bind_int64(statement, index, value), sqlite3_db_handle(statement));
    }

    void Database::Bind(sqlite3_stmt* statement, int index, std::string_view value)
    {
        Check(sqlite3_bind_text64(statement, index, value.data() ? value.data() : "", value.size(), SQLITE_TRANSIENT,
                                  SQLITE_UTF8),
              sqlite3_db_handle(statement));
    }

    void Database::Bind(sqlite3_stmt* statement, int index, std::span<const uint8_t> value)
    {
        Check(sqlite3_bind_blob64(statement, index, value.empty() ? "" : static_cast<const void*>(value.data()),
                                  value.size(), SQLITE_TRANSIENT),
              sqlite3_db_handle(statement));
    }

    void Database::Bind(sqlite3_stmt* statement, int index, std::nullptr_t)
    {
        Check(sqlite3_bind_null(statement, index), sqlite3_db_handle(statement));
    }

    Database::Rows::~Rows()
    {
        sqlite3_reset(statement_);
        sqlite3_clear_bindings(statement_);
    }

    bool Database::Rows::Next()
    {
        const int result = sqlite3_step(statement_);
        Check(result, sqlite3_db_handle(statement_));
        return result == SQLITE_ROW;
    }

    int64_t Database::Rows::Number(int column) const
    {
        return sqlite3_column_int64(statement_, column);
    }

    std::string Database::Rows::Text(int column) const
    {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement_, column));
        return text ? std::string(text, static_cast<size_t>(sqlite3_column_bytes(statement_, column))) : "";
    }

    Bytes Database::Rows::Blob(int column) const
    {
        const auto* data = static_cast<const uint8_t*>(sqlite3_column_blob(statement_, column));
        return data ? Bytes(data, data + sqlite3_column_bytes(statement_, column)) : Bytes();
    }

    Database::Transaction::Transaction(Database& database) : database_(database)
    {
        database_.Write("BEGIN IMMEDIATE");
    }

    Database::Transaction::~Transaction()
    {
        if (isOpen_)
            database_.Write("ROLLBACK");
    }

    void Database::Transaction::Commit()
    {
        database_.Write("COMMIT");
        isOpen_ = false;
    }
}
