#pragma once

namespace Trelvane::Client
{
    // Who comes over the world by himself.
    enum class EGuest
    {
        Prizes,         // of a battle
        Boxes,          // the list of those that he has yet to open, after them
        Window,         // that opens by itself
        News,           // on a banner
        Lesson,         // a hint
        Sign,           // over somebody, to be tapped when he likes
        Words,          // what his hero is told in the story
        FlagWords,      // how he takes the land, as soon as nobody attacks him
        Captain,        // on his banner
        CaptainOnPages, // what he says to a page
        Question,       // over his head, until he answers it
        Talk,           // that somebody begins, and the scenes of the story
    };

    // Tells whether something may come over the world now. What lies there is gathered here, and one table says who
    // waits for what.
    struct Attention
    {
        static bool MayCome(EGuest who);
    };
}
