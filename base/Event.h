#pragma once

#include <array>
#include <atomic>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "base/Lifetime.h"

namespace Trelvane
{
    template <class T, class... Args>
    concept FunctionObject = std::is_class_v<T> && std::is_invocable_v<T&, Args...>;

    // What handlers of all signatures have in common. It is no template, so that the hundreds of signatures of the
    // game cost the compiler next to nothing.
    class AnyHandler
    {
    public:
        explicit operator bool() const { return invoke_ != nullptr; }
        bool operator==(const AnyHandler& other) const;

        bool IsAlive() const { return !life_.IsOver(); }
        void Follow(Lifetime life) { life_ = std::move(life); }

    private:
        template <class...>
        friend class Handler;

        void Keep(void* callable, void (*destroy)(void*));

        template <class Method>
        void Remember(Method method)
        {
            static_assert(sizeof(method) <= sizeof(method_));
            std::memcpy(&method_, &method, sizeof(method));
        }

        template <class Method>
        Method Remembered() const
        {
            Method method;
            std::memcpy(&method, &method_, sizeof(method));
            return method;
        }

        void (*invoke_)() = nullptr; // its true signature is known to the Handler that made it
        void* target_ = nullptr;     // the object, or the lambda
        std::array<char, 2 * sizeof(void*)> method_{};
        std::shared_ptr<void> callable_; // a lambda, shared by the copies of its handler
        Lifetime life_;
    };

    // One callable that can be found again: by its object and member function, by its free function,
    // or, for a lambda, by being a copy of the same handler.
    template <class... Args>
    class Handler : public AnyHandler
    {
    public:
        Handler() = default;

        template <class Object, class Class, class Signature>
        Handler(Object* object, Signature Class::* method)
        {
            target_ = const_cast<std::remove_cv_t<Object>*>(object);
            Remember(method);
            CallWith(
                [](const AnyHandler& self, Args... args)
                {
                    const auto method = self.Remembered<Signature Class::*>();
                    (static_cast<Object*>(self.target_)->*method)(static_cast<Args&&>(args)...);
                });
            if constexpr (std::is_base_of_v<Subscriber, std::remove_cv_t<Object>>)
                Follow(object);
        }

        Handler(void (*function)(Args...))
        {
            Remember(function);
            CallWith([](const AnyHandler& self, Args... args)
                     { self.Remembered<void (*)(Args...)>()(static_cast<Args&&>(args)...); });
        }

        template <FunctionObject<Args...> Callable>
        Handler(Callable callable)
        {
            Keep(new Callable(std::move(callable)), [](void* kept) { delete static_cast<Callable*>(kept); });
            CallWith([](const AnyHandler& self, Args... args)
                     { (*static_cast<Callable*>(self.target_))(static_cast<Args&&>(args)...); });
        }

        template <FunctionObject<Args...> Callable>
        Handler(Lifetime owner, Callable callable) : Handler(std::move(callable))
        {
            Follow(std::move(owner));
        }

        void operator()(Args... args) const { Call(*this, static_cast<Args&&>(args)...); }

    private:
        template <class...>
        friend class Event;

        using Invoke = void (*)(const AnyHandler&, Args...);

        void CallWith(Invoke invoke) { invoke_ = reinterpret_cast<void (*)()>(invoke); }

        static void Call(const AnyHandler& handler, Args... args)
        {
            reinterpret_cast<Invoke>(handler.invoke_)(handler, static_cast<Args&&>(args)...);
        }
    };

    // The handlers of one event. A change makes a new list, so a raise walks the one that it began with.
    class HandlerList
    {
    public:
        constexpr HandlerList() = default;
        HandlerList(const HandlerList& other);
        HandlerList& operator=(const HandlerList& other);
        ~HandlerList();

        void Clear();
        bool IsEmpty() const { return Count() == 0; }
        size_t Count() const; // of those that are alive

    protected:
        using List = std::vector<AnyHandler>;

        void Add(const AnyHandler& handler);
        void Remove(const AnyHandler& handler);
        void Set(const AnyHandler& handler);
        std::shared_ptr<const List> Present() const; // may be none

    private:
        void Change(const std::function<void(List&)>& edit);

        std::atomic<std::shared_ptr<const List>> handlers_;
    };

    // A list of handlers, called in the order of joining. Leaving removes the latest joining of that
    // handler and is harmless when there is none. A change during a raise counts from the next one.
    // An exception in a handler stops the raise and reaches the raiser. Joining and leaving may happen
    // on any thread.
    template <class... Args>
    class Event : public HandlerList
    {
    public:
        using Handler = Trelvane::Handler<Args...>;

        void Add(const Handler& handler) { HandlerList::Add(handler); }
        void Remove(const Handler& handler) { HandlerList::Remove(handler); }
        void Set(const Handler& handler) { HandlerList::Set(handler); } // in place of all others

        // A member function of the owner, or a lambda: silent once the owner is gone.
        template <class Owner, class Callable>
        void Add(const Owner& owner, Callable callable)
        {
            HandlerList::Add(Handler(owner, std::move(callable)));
        }

        template <class Object, class Method>
        void Remove(Object* object, Method method)
        {
            HandlerList::Remove(Handler(object, method));
        }

        void operator()(Args... args) const
        {
            if (const auto list = Present())
                for (const auto& handler : *list)
                    if (handler.IsAlive())
                        Handler::Call(handler, args...);
        }

        // Calls everyone, even when one throws: `failed` is called inside that catch.
        template <class Failed>
        void RaiseAll(Failed failed, Args... args) const
        {
            const auto list = Present();
            if (!list)
                return;
            for (const auto& handler : *list)
            {
                try
                {
                    if (handler.IsAlive())
                        Handler::Call(handler, args...);
                }
                catch (...)
                {
                    failed();
                }
            }
        }
    };
}
