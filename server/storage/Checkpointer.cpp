#include "server/storage/Checkpointer.h"

#include <sqlite3.h>

namespace Trelvane::Server
{
    namespace
    {
        constexpr int LongLog = 4000;     // pages: time to copy it
        constexpr int SmallRest = 200;    // what the writer can copy himself without anybody noticing
        constexpr int LongestLog = 60000; // the thread does not keep up: the writer has to wait
    }

    Checkpointer::Checkpointer(sqlite3* writer, std::string file) : writer_(writer), file_(std::move(file))
    {
        const auto hook = [](void* self, sqlite3*, const char*, int pages)
        {
            static_cast<Checkpointer*>(self)->OnCommit(pages);
            return SQLITE_OK;
        };
        sqlite3_wal_hook(writer_, hook, this);
    }

    Checkpointer::~Checkpointer()
    {
        sqlite3_wal_hook(writer_, nullptr, nullptr);
        {
            const std::lock_guard lock(guard_);
            isEnding_ = true;
        }
        wake_.notify_one();
        if (thread_.joinable())
            thread_.join();
    }

    // The log starts over only when all of it is copied between two commits. Beside a busy writer that never happens,
    // so he copies the last few pages himself.
    void Checkpointer::OnCommit(int logPages)
    {
        if (logPages < std::exchange(logPages_, logPages))
            copied_ = 0;
        if (logPages < LongLog)
            return;
        if (logPages - copied_ <= SmallRest || logPages > LongestLog)
            if (sqlite3_wal_checkpoint_v2(writer_, nullptr, SQLITE_CHECKPOINT_PASSIVE, nullptr, nullptr) == SQLITE_OK)
                return;
        if (!thread_.joinable())
            thread_ = std::thread(&Checkpointer::Work, this);
        {
            const std::lock_guard lock(guard_);
            isWanted_ = true;
        }
        wake_.notify_one();
    }

    // A checkpoint that fails loses nothing: the log keeps it all, and the next commit asks again.
    void Checkpointer::Work()
    {
        sqlite3* own = nullptr;
        sqlite3_open_v2(file_.c_str(), &own, SQLITE_OPEN_READWRITE, nullptr);
        sqlite3_exec(own, "PRAGMA journal_mode", nullptr, nullptr, nullptr); // opens the log
        for (std::unique_lock lock(guard_);;)
        {
            wake_.wait(lock, [this] { return isWanted_ || isEnding_; });
            if (isEnding_)
                break;
            isWanted_ = false;
            lock.unlock();
            int pages = 0, copied = 0;
            if (sqlite3_wal_checkpoint_v2(own, nullptr, SQLITE_CHECKPOINT_PASSIVE, &pages, &copied) == SQLITE_OK)
                copied_ = copied;
            lock.lock();
        }
        sqlite3_close(own);
    }
}
