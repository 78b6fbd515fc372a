/*
 * Opens one SQLite file under a lock and runs queries on it through prepared statements that are
 * kept for reuse. Select binds the values and hands out Rows, which step the statement and reset
 * it when they go; Write does the same for a single step and counts the changes. Check turns
 * SQLite's error codes into a StorageFailure. Transactions nest by means of savepoints.
 */
#include "server/storage/Database.h"

#include <cerrno>
#include <cstring>

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "server/storage/Checkpointer.h"

namespace Trelvane::Server
{
    namespace
    {
        // A row and the end of the rows are successes too, as Next passes in what sqlite3_step
        // returns. The message belongs to the connection's latest failure, so no other call may
        // come in between.
        void Check(int result, sqlite3* database)
        {
            if (result != SQLITE_OK && result != SQLITE_DONE && result != SQLITE_ROW)
                throw StorageFailure(sqlite3_errmsg(database));
        }

        // SQLite gives its log files the mode of the database.
        int OpenPrivately(const std::string& path)
        {
            constexpr mode_t forTheOwner = 0600;
            // The mode given here applies only to a file that is being created, so fchmod sets it
            // on one that exists.
            const int file = ::open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, forTheOwner);
            if (file < 0)
                throw StorageFailure(std::strerror(errno));
            ::fchmod(file, forTheOwner);
            return file;
        }
    }

    Database::Database(const std::string& file) : file_(file)
    {
        try
        {
            Open();
        }
        catch (const StorageFailure& failure)
        {
            // A constructor that throws gets no destructor call, so whatever Open has acquired is
            // released here.
            Close();
            throw StorageFailure(file + " cannot be used: " + failure.what());
        }
    }

    void Database::Open()
    {
        lock_ = OpenPrivately(file_ + ".lock");
        // Taken before the data is touched, and without waiting. It lasts until Close closes the
        // descriptor.
        if (::flock(lock_, LOCK_EX | LOCK_NB) != 0)
            throw StorageFailure("another server works with it");
        // SQLite would take an empty file for a new database. The test must precede the next step,
        // which creates an empty file itself when there is none.
        if (struct stat known; ::stat(file_.c_str(), &known) == 0 && known.st_size == 0)
            throw StorageFailure("it is empty. Bring it back from a copy, or remove it to begin anew");
        ::close(OpenPrivately(file_));
        const int opened = sqlite3_open(file_.c_str(), &database_);
        Check(opened, database_);
        sqlite3_busy_timeout(database_, 2000);
        // FULL syncs the log at each commit. The negative cache size is in KiB, which makes 32
        // MiB.
        Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON;"
                "PRAGMA temp_store = MEMORY; PRAGMA cache_size = -32768; BEGIN IMMEDIATE; COMMIT");
        if (auto verdict = Select("PRAGMA quick_check(1)"); verdict.Next() && verdict.Text(0) != "ok")
            throw StorageFailure("it is damaged: " + verdict.Text(0));
        checkpointer_ = std::make_unique<Checkpointer>(database_, file_);
    }

    Database::~Database()
    {
        Close();
    }

    void Database::Close()
    {
        // The order matters: the checkpointer uses the connection until its thread has ended,
        // sqlite3_close refuses while statements remain, and the lock goes last so that no other
        // server starts before.
        checkpointer_ = nullptr;
        for (const auto& [query, statement] : statements_)
            sqlite3_finalize(statement);
        sqlite3_close(database_);
        if (lock_ >= 0)
            ::close(lock_);
    }

    bool Database::IsInTransaction() const
    {
        return !sqlite3_get_autocommit(database_);
    }

    void Database::Execute(const char* statements)
    {
        Check(sqlite3_exec(database_, statements, nullptr, nullptr, nullptr), database_);
    }

    sqlite3_stmt* Database::Prepare(const char* query)
    {
        auto& statement = statements_[query];
        // A statement that could not be prepared stays null in the map and is tried again at the
        // next call.
        if (!statement)
            Check(sqlite3_prepare_v3(database_, query, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr), database_);
        return statement;
    }

    int Database::CountChanges() const
    {
        // Only INSERT, UPDATE and DELETE set this number. After a BEGIN or COMMIT it is still that
        // of an earlier statement.
        return sqlite3_changes(database_);
    }

    void Database::Bind(sqlite3_stmt* statement, int index, int64_t value)
    {
        Check(sqlite3_bind_int64(statement, index, value), sqlite3_db_handle(statement));
    }

    void Database::Bind(sqlite3_stmt* statement, int index, std::string_view value)
    {
        // TRANSIENT makes SQLite copy the text, so the caller's value need not outlive the call. A
        // null pointer would bind NULL instead of an empty text.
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
        // Without the reset the statement would stay in the middle of its read and could not be
        // bound again. Its result is ignored, as Next has already thrown any failure.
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
        // The pointer holds only until the next step, hence the copy. The length is asked for
        // after the text, because fetching may convert the value. NULL becomes an empty string.
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement_, column));
        return text ? std::string(text, static_cast<size_t>(sqlite3_column_bytes(statement_, column))) : "";
    }

    Bytes Database::Rows::Blob(int column) const
    {
        const auto* data = static_cast<const uint8_t*>(sqlite3_column_blob(statement_, column));
        return data ? Bytes(data, data + sqlite3_column_bytes(statement_, column)) : Bytes();
    }

    Database::Transaction::Transaction(Database& database)
        : database_(database), isOutermost_(!database.IsInTransaction())
    {
        // All savepoints share one name, and SQLite takes the innermost of that name, so deeper
        // nesting works.
        database_.Write(isOutermost_ ? "BEGIN" : "SAVEPOINT step");
    }

    // What cannot be taken back in part is taken back whole.
    Database::Transaction::~Transaction()
    {
        const auto run = [this](const char* statements)
        { return sqlite3_exec(database_.database_, statements, nullptr, nullptr, nullptr) == SQLITE_OK; };
        // ROLLBACK TO undoes the changes but leaves the savepoint standing, so RELEASE has to
        // remove it. Nothing is left to do when SQLite has ended the transaction itself.
        if (isOpen_ && database_.IsInTransaction() && (isOutermost_ || !run("ROLLBACK TO step; RELEASE step")))
            run("ROLLBACK");
    }

    void Database::Transaction::Commit()
    {
        database_.Write(isOutermost_ ? "COMMIT" : "RELEASE step");
        // Reached only when the statement succeeded. If it throws, the destructor still rolls
        // back.
        isOpen_ = false;
    }
}
