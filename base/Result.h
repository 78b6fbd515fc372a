#pragma once

#include <stdexcept>
#include <string>
#include <utility>
#include <variant>

namespace Trelvane
{
    // Why something could not be done, in words for a log or a player.
    struct Failure
    {
        std::string Text;
    };

    // A value, or the reason why there is none. For errors that a user, a peer or a file can cause.
    template <class T>
    class [[nodiscard]] Result
    {
    public:
        Result(T value) : state_(std::in_place_index<0>, std::move(value)) {}
        Result(Failure failure) : state_(std::in_place_index<1>, std::move(failure)) {}

        explicit operator bool() const { return state_.index() == 0; }

        T& operator*() { return Value(); }
        const T& operator*() const { return const_cast<Result*>(this)->Value(); }
        T* operator->() { return &Value(); }
        const T* operator->() const { return &**this; }

        // The reason; empty when there is a value.
        std::string Error() const { return *this ? std::string() : std::get<1>(state_).Text; }

    private:
        T& Value()
        {
            if (!*this)
                throw std::logic_error("a result without a value was used: " + Error());
            return std::get<0>(state_);
        }

        std::variant<T, Failure> state_;
    };
}
