#pragma once

#include <string>

namespace Trelvane::Client
{
    struct Person;

    // Who or what hurt the hero last, in the player's words: a fall shall teach him something.
    class LastHarm
    {
    public:
        static void By(const Person& attacker);
        static void By(const Person& victim, const std::string& thing); // things of the land strike as nobody

        static void OnFall(const Person* killer);
        static const std::string& OfFall(); // empty: nobody knows
    };
}
