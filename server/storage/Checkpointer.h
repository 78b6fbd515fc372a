#pragma once

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <string>
#include <thread>

struct sqlite3;

namespace Trelvane::Server
{
    // Copies a database's write-ahead log into its file on a thread of its own, so that no answer waits for that.
    class Checkpointer
    {
    public:
        Checkpointer(sqlite3* writer, std::string file);
        ~Checkpointer();

    private:
        void OnCommit(int logPages);
        void Work();

        sqlite3* writer_;
        std::string file_;
        std::mutex guard_;
        std::condition_variable wake_;
        bool isWanted_ = false, isEnding_ = false;
        std::atomic<int> copied_ = 0; // pages of the present log
        int logPages_ = 0;
        std::thread thread_; // begun when it is first needed
    };
}
