#pragma once

#include <string_view>

#include "server/Request.h"

// The chapters through which a newcomer is led before the game itself. Each is a map of its own with quests that come
// one after the other; the tutorial's step tells when it is over.
namespace Trelvane::Server
{
    void BeginStory(Request& request); // his first hero is made: he lands in the first chapter
    void EndStory(Request& request);   // he goes on where everybody else plays

    bool IsLastScene(Common::ELocation chapter, std::string_view dialog);

    // While the story lasts he may begin his chapter, or one before it, anew.
    bool CanRepeatChapter(Request& request, Common::ELocation chapter);

    void ContinueStory(Request& request); // the quest that the chapter has got to

    // Each gift of the tutorial comes once: the chapters ask again after every restart. Its commands have the numbers
    // of their members; these lie behind them.
    constexpr int FirstChaptersGift = 20, CommandersHint = 30;
    bool TryNoteGift(Request& request, int gift); // false for one that he has had

    void SetStoryStep(Request& request, Common::ETutorialStep step); // forward only, and tells the player
}
