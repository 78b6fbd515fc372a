#pragma once

#include <deque>
#include <functional>

namespace Trelvane::Client
{
    // Who comes over the world by himself.
    enum class EGuest
    {
        Prizes,         // of a battle
        Boxes,          // the list of those that he has yet to open, after them
        Found,          // what was in a chest
        Forge,          // that opens for his first weapon
        Window,         // any other that opens by itself
        News,           // on a banner
        Lesson,         // a hint
        Guidance,       // rings that lead him through the menu
        Pointer,        // a ring around something that has just come up
        Sign,           // over somebody, to be tapped when he likes
        Words,          // what his hero is told in the story
        Advice,         // what he could do next there
        FlagWords,      // how he takes the land, as soon as nobody attacks him
        Reminder,       // whom he should talk to
        Captain,        // on his banner
        CaptainOnPages, // what he says to a page
        Question,       // over his head, until he answers it
        AttackQuestion, // the captain's: whether the next attack may come
        Talk,           // that somebody begins, and the last one of a chapter
        Briefing,       // a talk about what lies in his way
        Ship,           // that takes his view along while it lands
        Scene,          // of the story, talk or flight of the camera, that he must follow in peace
        Wave,           // of a chapter's enemies
        Count
    };

    // Tells whether something may come over the world now. What lies there is gathered here, and one table says who
    // waits for what: each kind of guest has a row of its own, so that none changes with another.
    struct Attention
    {
        using Action = std::function<void()>; // of values and links only: it may come long after who has asked is gone

        struct Guest
        {
            EGuest Who;
            Action Come;
        };

        // Seconds: so long a tap may mean what was there before something came, went or moved by itself.
        static constexpr float Surprise = 1.5F;

        static inline std::deque<Guest> Waiting; // in this order, but none holds up another who may come before him

        static bool MayCome(EGuest who);
        static void Await(EGuest who, Action come); // at once, or as soon as he may
        static void LetNextCome();                  // once a second: what he opens holds up the others
        static void TurnToMenu();                   // it holds up those who wait after a change of the page
    };
}
