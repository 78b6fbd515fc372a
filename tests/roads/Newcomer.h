#pragma once

#include "client/battle/units/Person.h"
#include "common/quests/tasks/ETask.h"
#include "common/util/MapPos.h"
#include "platform/interface/Button.h"
#include "platform/scenes/Scenes.h"
#include "roads/ScriptedPlayer.h"

// What somebody does who lets the game lead him: by taps alone, and one thing at a time. Most of it is one turn of
// many, since windows, hints and enemies come between.
namespace Trelvane::Roads::Newcomer
{
    template <class T>
    T* Shown()
    {
        for (auto* component : Platform::Scenes::FindComponents<T>())
            if (component->IsActive())
                return component;
        return nullptr;
    }

    Platform::Vector2 PixelOf(const Platform::Component& widget);

    bool TryTap(ScriptedPlayer& player, const std::string& widget);              // only what stays
    bool PressOpenly(ScriptedPlayer& player, const Platform::Component& widget); // unless something lies over it
    bool CloseWindow(ScriptedPlayer& player);

    bool Answer(ScriptedPlayer& player);     // somebody wants to be heard, or has a question
    bool FollowHint(ScriptedPlayer& player); // one tap, wheel or drag, where a hint asks for it

    // Between the hints he acts as he thinks.
    void PlayUntil(ScriptedPlayer& player, const std::string& goal, const std::function<bool()>& isReached,
                   const std::function<void()>& act = nullptr);

    bool HasQuest(Common::ETask id);
    void GoTo(ScriptedPlayer& player, Platform::Vector3 place);
    void AskTheWay(ScriptedPlayer& player);
    void FollowGuide(ScriptedPlayer& player); // what lies in the way is held until a drone takes it
    void Attack(ScriptedPlayer& player, const Client::Person& enemy);
    void SeekEnemies(ScriptedPlayer& player, const Common::MapPos& cell, bool isForBoss = false);
    bool HasPeace(ScriptedPlayer& player);                           // else he fights on
    bool FoldMenu(ScriptedPlayer& player);                           // false when it is not open
    void OpenPage(ScriptedPlayer& player, const std::string& entry); // of the menu at the lower edge
    void TakeTerra(ScriptedPlayer& player, const Common::MapPos& cell);
    bool HandInErrands(ScriptedPlayer& player); // false when none is done
    void Build(ScriptedPlayer& player);         // what the guide shows

    void MakeFirstHero(ScriptedPlayer& player);
    void WinFirstPuzzles(ScriptedPlayer& player); // nobody leaves the forge before
}
