#pragma once

#include "client/craft/rules/BoardShow.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A fight as it is seen: an arrow from each fighter, crossed swords, and the losers' arrows break.
    struct s_FightAbility : Component
    {
        using Action = std::function<void()>;

        bool IsBigArrow = false;
        Required<Transform> leftArrow, rightArrow, topArrow, botArrow; // their places
        FIELDS_AFTER(Component, IsBigArrow, leftArrow, rightArrow, topArrow, botArrow)

        static void Show(const Fight& fight, Action then);

        void SetArrow(Vector3 fighter, bool good); // on that side of the middle
        void StartBattle(Action action);
        void ReplaceArrow(bool good, Action action); // by the side that has won
        void DestroyFight() { DestroyObject(); }

    private:
        void PlayArrows(Action action);

        std::string LeftArr_, RightArr_, UpArr_, DownArr_; // "Blue", "Red" or "Crash"; empty where nobody fights
    };
}
