#pragma once

#include <algorithm>
#include <array>
#include <atomic>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace Trelvane
{
    // Base of objects whose handlers fall silent when the object dies without having left its events.
    class Subscriber
    {
    public:
        std::weak_ptr<const void> Life() const { return life_; }

    protected:
        Subscriber() = default;
        Subscriber(const Subscriber&) {}
        Subscriber& operator=(const Subscriber&) { return *this; }
        ~Subscriber() = default;

        void EndLife() { life_.reset(); }

    private:
        std::shared_ptr<const void> life_ = std::make_shared<char>();
    };

    template <class T, class... Args>
    concept FunctionObject = std::is_class_v<T> && std::is_invocable_v<T&, Args...>;

    // One callable that can be found again: by its object and member function, by its free function,
    // or, for a lambda, by being a copy of the same handler.
    template <class... Args>
    class Handler
    {
    public:
        Handler() = default;

        template <class Object, class Class, class Answer>
        Handler(Object* object, Answer (Class::*method)(Args...))
            : call_([object, method](Args... args) { (object->*method)(std::forward<Args>(args)...); }), target_(object)
        {
            Remember(method);
            Follow(object);
        }

        template <class Object, class Class, class Answer>
        Handler(Object* object, Answer (Class::*method)(Args...) const)
            : call_([object, method](Args... args) { (object->*method)(std::forward<Args>(args)...); }), target_(object)
        {
            Remember(method);
            Follow(object);
        }

        Handler(void (*function)(Args...)) : call_(function) { Remember(function); }

        template <FunctionObject<Args...> Callable>
        Handler(Callable callable) : call_(std::move(callable)), own_(std::make_shared<char>())
        {
        }

        explicit operator bool() const { return static_cast<bool>(call_); }
        bool operator==(const Handler& other) const
        {
            return target_ == other.target_ && method_ == other.method_ && own_ == other.own_;
        }

        bool IsAlive() const { return !followed_ || !life_.expired(); }
        void operator()(Args... args) const { call_(std::forward<Args>(args)...); }

    private:
        template <class Method>
        void Remember(Method method)
        {
            static_assert(sizeof(method) <= sizeof(method_));
            std::memcpy(method_.data(), &method, sizeof(method));
        }

        template <class Object>
        void Follow(Object* object)
        {
            if constexpr (std::is_base_of_v<Subscriber, std::remove_cv_t<Object>>)
            {
                followed_ = true;
                life_ = object->Life();
            }
        }

        std::function<void(Args...)> call_;
        const void* target_ = nullptr;
        std::array<char, 2 * sizeof(void*)> method_{};
        std::shared_ptr<char> own_; // identity of a lambda
        std::weak_ptr<const void> life_;
        bool followed_ = false;
    };

    // A list of handlers, called in the order of joining. Leaving removes the latest joining of that
    // handler and is harmless when there is none. A change during a raise counts from the next one.
    // An exception in a handler stops the raise and reaches the raiser. Joining and leaving may happen
    // on any thread.
    template <class... Args>
    class Event
    {
    public:
        using Handler = Trelvane::Handler<Args...>;
        using List = std::vector<Handler>;

        Event() = default;
        Event(const Event& other) : handlers_(other.handlers_.load()) {}
        Event& operator=(const Event& other)
        {
            handlers_.store(other.handlers_.load());
            return *this;
        }

        void Add(Handler handler)
        {
            Change([&](List& list) { list.push_back(handler); });
        }

        template <class Object, class Method>
        void Add(Object* object, Method method)
        {
            Add(Handler(object, method));
        }

        void Remove(const Handler& handler)
        {
            Change(
                [&](List& list)
                {
                    const auto latest = std::find(list.rbegin(), list.rend(), handler);
                    if (latest != list.rend())
                        list.erase(std::next(latest).base());
                });
        }

        template <class Object, class Method>
        void Remove(Object* object, Method method)
        {
            Remove(Handler(object, method));
        }

        // Replaces all handlers by one.
        void Set(Handler handler) { handlers_.store(std::make_shared<const List>(1, std::move(handler))); }

        void Clear() { handlers_.store(nullptr); }

        bool IsEmpty() const
        {
            const auto list = handlers_.load();
            return !list || list->empty();
        }

        void operator()(Args... args) const
        {
            const auto list = handlers_.load();
            if (!list)
                return;
            for (const auto& handler : *list)
                if (handler.IsAlive())
                    handler(args...);
        }

        // Calls everyone, even when one throws: `failed` is called inside that catch.
        template <class Failed>
        void RaiseAll(Failed failed, Args... args) const
        {
            const auto list = handlers_.load();
            if (!list)
                return;
            for (const auto& handler : *list)
            {
                try
                {
                    if (handler.IsAlive())
                        handler(args...);
                }
                catch (...)
                {
                    failed();
                }
            }
        }

    private:
        template <class Edit>
        void Change(Edit edit)
        {
            auto old = handlers_.load();
            std::shared_ptr<const List> next;
            do
            {
                List list;
                if (old)
                    std::ranges::copy_if(*old, std::back_inserter(list), &Handler::IsAlive);
                edit(list);
                next = list.empty() ? nullptr : std::make_shared<const List>(std::move(list));
            } while (!handlers_.compare_exchange_weak(old, next));
        }

        std::atomic<std::shared_ptr<const List>> handlers_;
    };
}
