/*
 * Runs queued tasks on a few background threads and hands the results back in Deliver. A task goes
 * from waiting_ to a thread in Serve, then into done_, from where Deliver marks it done and calls
 * its follow-up. One lock guards both queues and the running count, but it is never held while
 * work or follow-ups run.
 */
#include "platform/time/Workers.h"

#include <algorithm>

#include "platform/files/EngineLog.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    Workers::Workers() = default;

    Workers::~Workers()
    {
        // All are told to stop before the first join, so they wind down together.
        for (auto& thread : threads_)
            thread.request_stop();
        changed_.notify_all();
    }

    // The threads start with the first work.
    void Workers::Start(const Ref<TaskState>& task)
    {
        auto& workers = *FrameLoop::Current().workers_;
        // One thread fewer than the hardware reports, within 1 to 4: 8 gives 4, and an unknown
        // count of 0 gives 1.
        if (workers.threads_.empty())
            for (unsigned i = 0; i < std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1; ++i)
                workers.threads_.emplace_back([&workers](const std::stop_token& stop) { workers.Serve(stop); });
        {
            const std::lock_guard guard(workers.lock_);
            workers.waiting_.push_back(task);
        }
        workers.changed_.notify_one();
    }

    void Workers::Serve(const std::stop_token& stop)
    {
        std::unique_lock guard(lock_);
        // The wait also answers true when a stop comes with work still queued; the second test
        // drops that work.
        while (changed_.wait(guard, stop, [this] { return !waiting_.empty(); }) && !stop.stop_requested())
        {
            const auto task = std::move(waiting_.front());
            waiting_.pop_front();
            ++running_;
            guard.unlock();
            try
            {
                task->Work();
            }
            catch (...)
            {
                task->Failure = std::current_exception();
            }
            task->Work = nullptr; // what it held goes here, not on the main thread
            guard.lock();
            --running_;
            done_.push_back(task);
            finished_.notify_all();
        }
    }

    void Workers::Deliver(bool waitsForAll)
    {
        std::vector<Ref<TaskState>> done;
        {
            std::unique_lock guard(lock_);
            if (waitsForAll)
                finished_.wait(guard, [this] { return waiting_.empty() && running_ == 0; });
            // Emptied under the lock but run without it, because a follow-up may start new work,
            // which takes the same lock.
            done.swap(done_);
        }
        for (const auto& task : done)
        {
            task->IsDone = true;
            try
            {
                if (task->Failure)
                    std::rethrow_exception(task->Failure);
                if (const auto after = std::exchange(task->After, nullptr))
                    after();
            }
            catch (...)
            {
                EngineLog::Exception("worker");
            }
        }
    }
}
