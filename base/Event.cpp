/*
 * Keeps an event's handlers in an immutable list behind an atomic pointer. Adding and removing
 * copy the list, edit the copy and swap it in, so a reader keeps walking the list that it loaded.
 */
#include "base/Event.h"

#include <algorithm>

namespace Trelvane
{
    bool AnyHandler::operator==(const AnyHandler& other) const
    {
        // For a lambda target_ is its own heap copy, so only copies of one handler are equal.
        return target_ == other.target_ && method_ == other.method_;
    }

    void AnyHandler::Keep(void* callable, void (*destroy)(void*))
    {
        target_ = callable;
        callable_.reset(callable, destroy);
    }

    HandlerList::HandlerList(const HandlerList& other) : handlers_(other.Present()) {}

    HandlerList::~HandlerList() = default;

    HandlerList& HandlerList::operator=(const HandlerList& other)
    {
        handlers_.store(other.Present());
        return *this;
    }

    void HandlerList::Clear()
    {
        handlers_.store(nullptr);
    }

    size_t HandlerList::Count() const
    {
        const auto list = Present();
        return list ? static_cast<size_t>(std::ranges::count_if(*list, &AnyHandler::IsAlive)) : 0;
    }

    void HandlerList::Add(const AnyHandler& handler)
    {
        Change([&](List& list) { list.push_back(handler); });
    }

    void HandlerList::Remove(const AnyHandler& handler)
    {
        Change(
            [&](List& list)
            {
                // A reverse iterator's base lies one element further on, so next() brings it back
                // to the match.
                const auto latest = std::find(list.rbegin(), list.rend(), handler);
                if (latest != list.rend())
                    list.erase(std::next(latest).base());
            });
    }

    void HandlerList::Set(const AnyHandler& handler)
    {
        handlers_.store(std::make_shared<const List>(1, handler));
    }

    std::shared_ptr<const HandlerList::List> HandlerList::Present() const
    {
        return handlers_.load();
    }

    void HandlerList::Change(const std::function<void(List&)>& edit)
    {
        auto old = Present();
        std::shared_ptr<const List> next;
        do
        {
            List list;
            if (old)
                std::ranges::copy_if(*old, std::back_inserter(list), &AnyHandler::IsAlive);
            // May run more than once: a failed exchange reloads `old` and starts over, so an edit
            // must change nothing but its argument.
            edit(list);
            next = list.empty() ? nullptr : std::make_shared<const List>(std::move(list));
        } while (!handlers_.compare_exchange_weak(old, next));
    }
}
