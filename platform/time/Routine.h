#pragma once

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <string_view>
#include <utility>

#include "base/Ref.h"

namespace Trelvane::Platform
{
    class Component;
    struct RoutineState;

    // What a routine can wait for: co_await Seconds{0.5f}. They are plain values, so a class may keep its own.
    // Every wait lasts until the next frame at least.
    struct Seconds // scaled
    {
        float Count;
    };
    struct RealSeconds // whatever the time scale
    {
        float Count;
    };
    struct NextFrame
    {
        int Count = 1;
    };
    struct EndOfFrame // after everything is drawn
    {
    };
    struct PhysicsStep
    {
    };
    struct Until // tested once a frame
    {
        std::function<bool()> Test;
    };

    // Anything else that goes on by itself and can tell that it is done: a started routine, a tween, a worker's
    // task, the loading of a scene. The wait answers its result where it has one.
    template <class T>
    concept Awaited = requires(const T& waited) {
        { waited.IsDone() } -> std::same_as<bool>;
    };

    struct Wait
    {
        enum class EFor : uint8_t
        {
            Frame,
            Scaled,
            Unscaled,
            Test,
            EndOfFrame,
            Physics
        };

        EFor For = EFor::Frame;
        double Due = 0; // a frame's number, or a moment
        std::function<bool()> Test = nullptr;

        static Wait Of(Seconds seconds);
        static Wait Of(RealSeconds seconds);
        static Wait Of(NextFrame frames);
        static Wait Of(EndOfFrame) { return {EFor::EndOfFrame}; }
        static Wait Of(PhysicsStep) { return {EFor::Physics}; }
        static Wait Of(Until until) { return {EFor::Test, 0, std::move(until.Test)}; }

        bool IsOver() const;
    };

    // A method that spreads its work over frames:
    //     Routine Door::Open(float seconds) { Unlock(); co_await Seconds{seconds}; Swing(); }
    // It does nothing until a component runs it, or another routine awaits it. Its arguments are taken by
    // value, and it is never a lambda that captures: both would be gone after the first wait.
    class [[nodiscard]] Routine
    {
    public:
        struct promise_type;
        using Handle = std::coroutine_handle<promise_type>;

        explicit Routine(Handle handle) : handle_(handle) {}
        Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, nullptr)) {}
        Routine& operator=(Routine&& other) noexcept
        {
            std::swap(handle_, other.handle_);
            return *this;
        }
        ~Routine()
        {
            if (handle_)
                handle_.destroy();
        }

    private:
        friend struct promise_type;
        friend class Routines;

        Handle handle_;
    };

    // A routine that was started.
    class RoutineLink
    {
    public:
        RoutineLink() = default;
        explicit RoutineLink(Ref<RoutineState> state) : state_(std::move(state)) {}

        bool IsRunning() const;
        bool IsDone() const { return !IsRunning(); }
        void Stop() const; // also from inside: then it ends at its next wait

        bool operator==(const RoutineLink&) const = default;

    private:
        friend class Routines;

        Ref<RoutineState> state_;
    };

    struct Routine::promise_type
    {
        RoutineState* State = nullptr;
        std::coroutine_handle<> After; // the routine that awaits this one
        std::exception_ptr Failure;

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { Failure = std::current_exception(); }

        struct Ending
        {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(Handle handle) noexcept
            {
                const auto after = handle.promise().After;
                return after ? after : std::noop_coroutine();
            }
            void await_resume() noexcept {}
        };
        Ending final_suspend() noexcept { return {}; }

        struct Pause
        {
            Wait Length;

            bool await_ready() { return false; }
            void await_suspend(Handle handle) { Suspend(handle, std::move(Length)); }
            void await_resume() {}
        };

        template <class T>
            requires requires(T wait) { Wait::Of(wait); }
        Pause await_transform(T wait)
        {
            return {Wait::Of(std::move(wait))};
        }

        template <Awaited T>
        auto await_transform(T waited)
        {
            struct PauseFor
            {
                T Waited;

                bool await_ready() { return Waited.IsDone(); }
                void await_suspend(Handle handle)
                {
                    Suspend(handle, {Wait::EFor::Test, 0, [this] { return Waited.IsDone(); }});
                }
                auto await_resume()
                {
                    if constexpr (requires { Waited.Take(); })
                        return Waited.Take();
                }
            };
            return PauseFor{std::move(waited)};
        }

        auto await_transform(Routine inner)
        {
            struct Inside
            {
                Routine Inner;

                bool await_ready() { return false; }
                std::coroutine_handle<> await_suspend(Handle handle)
                {
                    Inner.handle_.promise().State = handle.promise().State;
                    Inner.handle_.promise().After = handle;
                    return Inner.handle_;
                }
                void await_resume()
                {
                    if (Inner.handle_.promise().Failure)
                        std::rethrow_exception(Inner.handle_.promise().Failure);
                }
            };
            return Inside{std::move(inner)};
        }

    private:
        static void Suspend(Handle handle, Wait wait);
    };
}
