#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

// What moves by itself behind the lobby.
namespace Trelvane::Client
{
    // Flickers at random.
    struct Blinker : Component
    {
        Link<Image> Target;
        float MinValue = 0; // of its opacity
        float MaxValue = 0.35f;
        float Speed = 0.01f; // seconds of one change

        FIELDS_AFTER(Component, Target, MinValue, MaxValue, Speed)
        OPERATIONS(&Blinker::StartBlink, &Blinker::StopBlink)

        void StartBlink();
        void StopBlink();

        void OnFrame() override;

    private:
        bool canNew_ = true; // nothing is changing
        bool isActive_ = true;
    };

    // A comet that crosses the sky from the upper right now and then.
    struct CommetMover : Component
    {
        Link<Rectangle> Target;
        float TopY = 640, BottomY = -640;
        float MinLeftX = 640, MaxLeftX = 870; // where it begins
        float DeltaX = 580;                   // how far to the left it goes
        float MinMoveTime = 1, MaxMoveTime = 3;
        float MinWaitingTime = 3, MaxWaitingTime = 5;

        FIELDS_AFTER(Component, Target, TopY, BottomY, MinLeftX, MaxLeftX, DeltaX, MinMoveTime, MaxMoveTime,
                     MinWaitingTime, MaxWaitingTime)

        void OnWake() override;
        void OnFrame() override;

    private:
        void Wait();

        float next_ = 0; // the moment of its next way, in seconds of real time
        bool isMoving_ = false;
    };

    // Wanders about in a box.
    struct MagicShaker : Component
    {
        Link<Rectangle> Target;
        Vector2 MinLeftTop, MaxRightBottom;
        float MoveTime = 1;

        FIELDS_AFTER(Component, Target, MinLeftTop, MaxRightBottom, MoveTime)

        void OnFrame() override;

    private:
        bool canMove_ = true;
    };
}
