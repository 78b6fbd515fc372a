/*
 * Runs jobs on worker threads and hands their results back to the thread that asks. A job stands
 * in two queues: workers take it from notBegun_, while asked_ keeps the order of asking for
 * Finish. The lock guards notBegun_, isEnding_ and IsDone, but not asked_.
 */
#include "server/Background.h"

#include <utility>

namespace Trelvane::Server
{
    Background::Background(size_t threads)
    {
        for (size_t i = 0; i < threads; ++i)
            threads_.emplace_back(&Background::WorkUntilTheEnd, this);
    }

    Background::~Background()
    {
        {
            const std::lock_guard lock(guard_);
            // Set under the lock: otherwise a worker that has just checked it could miss the
            // wake-up and sleep on, and join would not return.
            isEnding_ = true;
        }
        wake_.notify_all();
        for (auto& thread : threads_)
            thread.join();
    }

    void Background::Run(uint64_t owner, std::function<void()> work, std::function<void()> then)
    {
        asked_.push_back(std::make_shared<Job>(owner, std::move(work), std::move(then)));
        {
            const std::lock_guard lock(guard_);
            notBegun_.push_back(asked_.back());
        }
        wake_.notify_one();
    }

    void Background::Cancel(uint64_t owner)
    {
        const auto isHis = [owner](const auto& job) { return job->Owner == owner; };
        std::erase_if(asked_, isHis);
        const std::lock_guard lock(guard_);
        std::erase_if(notBegun_, isHis);
    }

    void Background::WorkUntilTheEnd()
    {
        for (std::unique_lock lock(guard_);;)
        {
            wake_.wait(lock, [this] { return isEnding_ || !notBegun_.empty(); });
            if (isEnding_)
                return;
            const auto job = notBegun_.front();
            notBegun_.pop_front();
            // Work runs unlocked, so that other workers and Run are not held up by it.
            lock.unlock();
            job->Work();
            lock.lock();
            job->IsDone = true;
        }
    }

    std::shared_ptr<Background::Job> Background::TakeDone()
    {
        const std::lock_guard lock(guard_);
        // Only the front is looked at: a second job that is done waits until the first is too.
        if (asked_.empty() || !asked_.front()->IsDone)
            return nullptr;
        const auto job = asked_.front();
        asked_.pop_front();
        return job;
    }

    void Background::Finish()
    {
        while (const auto job = TakeDone())
            job->Then();
    }
}
