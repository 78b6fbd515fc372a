#pragma once

#include <functional>

// Names the mutable statics of a class, once in its .cpp. They get their first values back when the scope ends:
//     RESETS(Map, PlayerLinks::IsBattle, PlayerLinks::Vision)
#define RESETS(Scope, ...) RESETS_(__COUNTER__, Scope, __VA_ARGS__)
#define RESETS_(Number, ...) RESETS__(Number, __VA_ARGS__)
#define RESETS__(Number, Scope, ...) \
    static const ::Trelvane::Client::Statics resets##Number(::Trelvane::Client::Statics::EScope::Scope, __VA_ARGS__);

namespace Trelvane::Client
{
    // All global state of the client. The game resets it when the map or the player changes, a test at its end.
    class Statics
    {
    public:
        // Each lies inside the next one, and ends with it.
        enum class EScope
        {
            Map,
            Player,
            Run
        };

        // Private ones are named inside their class, below them: static inline const Statics resets_{Map, a_, b_};
        template <class... T>
        explicit Statics(EScope scope, T&... values)
        {
            (Add(scope, [&values, first = values] { values = first; }), ...);
        }

        static void Reset(EScope scope);

    private:
        static void Add(EScope scope, std::function<void()> reset);
    };
}
