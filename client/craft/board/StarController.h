#pragma once

#include "common/craft/EStat.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // A small sign that flies from where a stat has changed to that stat's widget.
    struct Star : Component
    {
        using Action = std::function<void()>;

        EStat StatType = EStat::Durability;
        Vector2 StartPosition;
        float MoveSpeed = 900; // units a second
        float Delay = 0;
        bool IsMove = false;
        Action EndMoveAction;
        FIELDS_AFTER(Component)

        void InitStar(bool flyUp, float delayStart); // one that neither rises nor waits stays until StartMove
        void StartMove(Action afterAction);

        void OnFrame() override;

    private:
        float swerve_ = 0; // units a second, across its way; it dies down
    };

    struct StarController : Component
    {
        static inline Link<StarController> I;

        std::vector<Link<Star>> StarsList; // on their way
        FIELDS_AFTER(Component)

        // From a place in the world. None before the board is open, and for a stat whose widget is hidden.
        Star* CreateStar(Vector2 from, EStat type, float delay = 0, Object* parent = nullptr, bool noFlyUp = false,
                         float startDelay = 1);
        void CreateFadeStat(Vector2 pos, EStat stat, bool add); // a rising plus or minus
        void DestroyStart(Star& star);                          // it has arrived

        void OnWake() override { I = this; }
    };
}
