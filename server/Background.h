#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace Trelvane::Server
{
    // Work that would keep all players waiting, such as checking a password, done on threads of its own.
    class Background
    {
    public:
        explicit Background(size_t threads);
        ~Background();

        // `work` runs on another thread, `then` inside a later Finish: in the order of asking, so that a login that was
        // asked for after a change of the password also ends after it.
        void Run(uint64_t owner, std::function<void()> work, std::function<void()> then);
        void Cancel(uint64_t owner); // what has not begun is not done

        void Finish();
        size_t CountWaiting() const { return asked_.size(); } // not finished

    private:
        struct Job
        {
            uint64_t Owner;
            std::function<void()> Work;
            std::function<void()> Then;
            bool IsDone = false;
        };

        void WorkUntilTheEnd();
        std::shared_ptr<Job> TakeDone();

        std::deque<std::shared_ptr<Job>> asked_; // for the thread that calls Run and Finish
        std::mutex guard_;
        std::condition_variable wake_;
        std::deque<std::shared_ptr<Job>> notBegun_;
        bool isEnding_ = false;
        std::vector<std::thread> threads_;
    };
}
