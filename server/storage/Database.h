#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace Trelvane::Server
{
    using Bytes = std::vector<uint8_t>;

    class Checkpointer;

    // What the database could not do: the disk is full, the file is damaged.
    struct StorageFailure : std::runtime_error
    {
        using runtime_error::runtime_error;
    };

    // One SQLite file that belongs to this program and its user alone. What goes wrong with it throws a StorageFailure.
    // What is committed survives a loss of power.
    class Database
    {
    public:
        // The rows of a query, one at a time. Columns count from 0.
        class Rows
        {
        public:
            explicit Rows(sqlite3_stmt* statement) : statement_(statement) {}
            Rows(const Rows&) = delete;
            ~Rows();

            bool Next();
            int64_t Number(int column) const;
            std::string Text(int column) const;
            Bytes Blob(int column) const;

        private:
            sqlite3_stmt* statement_;
        };

        // Everything that is written while it lives counts at once, or not at all when it goes without Commit.
        // Inside another one it counts when that does.
        class Transaction
        {
        public:
            explicit Transaction(Database& database);
            Transaction(const Transaction&) = delete;
            ~Transaction();

            void Commit();

        private:
            Database& database_;
            bool isOutermost_;
            bool isOpen_ = true;
        };

        explicit Database(const std::string& file);
        Database(const Database&) = delete;
        ~Database();

        const std::string& File() const { return file_; }
        bool IsInTransaction() const; // some failures end all that are open

        void Execute(const char* statements);

        // One query at a time for each text: the prepared statement is kept. Texts are literals.
        template <class... Values>
        Rows Select(const char* query, const Values&... values)
        {
            auto* statement = Prepare(query);
            int index = 0;
            (Bind(statement, ++index, values), ...);
            return Rows(statement);
        }

        // How many rows were written.
        template <class... Values>
        int Write(const char* query, const Values&... values)
        {
            Select(query, values...).Next();
            return CountChanges();
        }

    private:
        sqlite3_stmt* Prepare(const char* query);
        int CountChanges() const;
        static void Bind(sqlite3_stmt* statement, int index, int64_t value);
        static void Bind(sqlite3_stmt* statement, int index, std::string_view value);
        static void Bind(sqlite3_stmt* statement, int index, std::span<const uint8_t> value);
        static void Bind(sqlite3_stmt* statement, int index, std::nullptr_t);

        void Open();
        void Close();

        std::string file_;
        int lock_ = -1; // a file beside it: a second server must not work on the same data
        sqlite3* database_ = nullptr;
        std::unique_ptr<Checkpointer> checkpointer_;
        std::unordered_map<const char*, sqlite3_stmt*> statements_; // by the address of the text
    };
}
