#pragma once

#include <condition_variable>
#include <functional>
#include <mutex>
#include <queue>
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

        // `work` runs on another thread, `then` inside a later Finish.
        void Run(std::function<void()> work, std::function<void()> then);

        void Finish();
        size_t CountWaiting() const { return waiting_; } // begun and not finished

    private:
        struct Job
        {
            std::function<void()> Work;
            std::function<void()> Then;
        };

        void WorkUntilTheEnd();

        std::mutex guard_;
        std::condition_variable wake_;
        std::queue<Job> jobs_;
        std::vector<std::function<void()>> done_;
        bool isEnding_ = false;
        size_t waiting_ = 0; // for the thread that calls Run and Finish
        std::vector<std::thread> threads_;
    };
}
