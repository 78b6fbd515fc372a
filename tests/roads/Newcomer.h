#pragma once

#include <string>

#include "base/Lifetime.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/positions/MapPos.h"
#include "platform/maths/Vector3.h"
#include "platform/scenes/Scenes.h"
#include "roads/ScriptedPlayer.h"

namespace Trelvane::Client
{
    struct CircleHelperController;
    struct Person;
}

namespace Trelvane::Roads
{
    template <class T>
    T* Shown()
    {
        for (auto* component : Platform::Scenes::FindComponents<T>())
            if (component->IsActive())
                return component;
        return nullptr;
    }

    Platform::Vector2 MiddleOf(const Platform::Component& widget);
    bool HasQuest(Common::ETask id);

    // Somebody who lets the game lead him: by taps alone, and one thing at a time. Most of it is one turn of many,
    // since windows, hints and enemies come between. In a fight no turn is longer than a second.
    class Newcomer : public ScriptedPlayer, public Subscriber
    {
    public:
        Newcomer(const Client::RunOptions& options, std::string pictures);

        void TellFalls(const std::string& chapter); // prints them with his time for it, and counts anew

        bool TryTap(const std::string& widget);              // only what stays
        bool PressOpenly(const Platform::Component& widget); // unless something lies over it
        bool CloseWindow();

        bool Answer();              // somebody wants to be heard, or has a question
        bool FollowHint();          // one tap, wheel or drag, where something asks for it
        bool KeepsPictures = false; // of all that he follows

        // Between the hints he acts as he thinks.
        void PlayUntil(const std::string& goal, const std::function<bool()>& isReached,
                       const std::function<void()>& act = nullptr);

        void GoTo(Platform::Vector3 place);
        void AskTheWay();
        void FollowGuide(); // what lies in the way is held until a drone takes it
        void Attack(const Client::Person& enemy);
        void SeekEnemies(const Common::MapPos& cell, bool isForBoss = false);
        bool HasPeace();                         // else he fights on
        bool FoldMenu();                         // false when it is not open
        void OpenPage(const std::string& entry); // of the menu at the lower edge
        void TakeTerra(const Common::MapPos& cell);
        bool HandInErrands();            // false when none is done
        void Build(bool byPrice = true); // what the guide shows

        void PressPlay(); // in the lobby
        void MakeFirstHero();
        void WinFirstPuzzles(); // nobody leaves the forge before

    private:
        struct Habit
        {
            const char* Name;
            bool (*IsSeen)();
            bool (*Follow)(Newcomer&); // false when it leads nowhere now: he looks at the next
        };
        static const Habit Habits[];

        template <class T, class Act>
        static Habit At(const char* name, Act);

        bool IsHurt() const;
        bool CallRescue();
        bool TryCamera();
        bool PressRing(const Client::CircleHelperController& ring);
        bool BuyFlag();
        bool IsOutOfReach(const Client::Person& enemy);

        int idle_ = 0; // turns in which he saw nothing to follow
        int falls_ = 0;
        double since_ = 0; // seconds of the game

        struct
        {
            int Turns = 0; // without getting on
            int Detour = 0;
            Platform::Vector3 Before, Aside;
        } way_;

        struct
        {
            Platform::Link<const Client::Person> Enemy;
            float Health = 0;
            int Turns = 0; // in which nothing has hurt him
        } chase_;
        int blows_ = 0; // turns of fighting
        int holds_ = 0; // of what lies in his way
    };
}
