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
            isEnding_ = true;
        }
        wake_.notify_all();
        for (auto& thread : threads_)
            thread.join();
    }

    void Background::Run(std::function<void()> work, std::function<void()> then)
    {
        ++waiting_;
        {
            const std::lock_guard lock(guard_);
            jobs_.push({std::move(work), std::move(then)});
        }
        wake_.notify_one();
    }

    void Background::WorkUntilTheEnd()
    {
        for (std::unique_lock lock(guard_);;)
        {
            wake_.wait(lock, [this] { return isEnding_ || !jobs_.empty(); });
            if (isEnding_)
                return;
            auto job = std::move(jobs_.front());
            jobs_.pop();
            lock.unlock();
            job.Work();
            lock.lock();
            done_.push_back(std::move(job.Then));
        }
    }

    void Background::Finish()
    {
        std::vector<std::function<void()>> done;
        {
            const std::lock_guard lock(guard_);
            done.swap(done_);
        }
        waiting_ -= done.size();
        for (const auto& then : done)
            then();
    }
}
