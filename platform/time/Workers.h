#pragma once

#include <condition_variable>
#include <deque>
#include <exception>
#include <functional>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <thread>
#include <vector>

#include "base/Ref.h"

namespace Trelvane::Platform
{
    struct TaskState
    {
        std::function<void()> Work;
        std::function<void()> After;
        std::exception_ptr Failure;
        bool IsDone = false; // for the main thread
    };

    // Work on another thread. Its result shows on the main thread, between two frames:
    //     const auto map = co_await Workers::Run([text] { return Parse(text); });
    template <class T>
    class Task
    {
    public:
        bool IsDone() const { return state_->IsDone; }

        // The result of a task that is done. What the work has thrown is thrown here.
        T Take() const
        {
            if (state_->Failure)
                std::rethrow_exception(state_->Failure);
            if (!state_->IsDone)
                throw std::logic_error("a task was asked for its result too early");
            if constexpr (!std::is_void_v<T>)
                return **result_;
        }

        // Called on the main thread with the result, unless the work fails.
        template <class Action>
        void Then(Action action) const
        {
            state_->After = [result = result_, action = std::move(action)]
            {
                if constexpr (std::is_void_v<T>)
                    action();
                else
                    action(**result);
            };
        }

    private:
        friend class Workers;
        using Stored = std::conditional_t<std::is_void_v<T>, char, T>;

        Ref<TaskState> state_;
        Ref<std::optional<Stored>> result_;
    };

    // The threads beside the main one. They touch no live object and no widget: they read, compute and answer.
    class Workers
    {
    public:
        // A failure is logged, and thrown again to whoever takes the result.
        template <class Work>
        static auto Run(Work work)
        {
            using Answer = std::invoke_result_t<Work>;
            Task<Answer> task;
            task.state_ = MakeRef<TaskState>();
            task.result_ = MakeRef<std::optional<typename Task<Answer>::Stored>>();
            task.state_->Work = [work = std::move(work), result = task.result_]() mutable
            {
                if constexpr (std::is_void_v<Answer>)
                    work();
                else
                    result->emplace(work());
            };
            Start(task.state_);
            return task;
        }

        Workers();
        ~Workers(); // waits for the work that has begun; the rest is dropped

        // Between two frames: shows what is done. A loop of fixed frames waits until everything is, so that
        // it runs the same way every time.
        void Deliver(bool waitsForAll);

    private:
        static void Start(const Ref<TaskState>& task);
        void Serve(const std::stop_token& stop);

        std::mutex lock_;
        std::condition_variable_any changed_;
        std::condition_variable finished_;
        std::deque<Ref<TaskState>> waiting_;
        std::vector<Ref<TaskState>> done_;
        int running_ = 0;
        std::vector<std::jthread> threads_;
    };
}
