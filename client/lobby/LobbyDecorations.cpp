/*
 * Runs three decorations that repeat without end, each from its own frame handler. A flag marks a
 * tween as running, and the tween's completion callback clears it, so a component has one movement
 * at a time and draws new random values for the next. The comet also waits between flights.
 */
#include "client/lobby/LobbyDecorations.h"

#include "base/Random.h"
#include "base/Records.h"
#include "platform/time/Clock.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(Blinker, CommetMover, MagicShaker)

    namespace
    {
        float Between(float least, float most)
        {
            static Random random;
            return random.Between(least, most);
        }
    }

    void Blinker::OnFrame()
    {
        if (!isActive_ || !canNew_)
            return;
        canNew_ = false;
        Tweens::Fade(*Target, Between(MinValue, MaxValue), Speed).OnDone([this] { canNew_ = true; });
    }

    void Blinker::StartBlink()
    {
        canNew_ = true;
        isActive_ = true;
    }

    void Blinker::StopBlink()
    {
        isActive_ = false;
        // The fade is stopped midway, so canNew_ is raised by hand and a later start does not
        // depend on the stopped fade's callback.
        Tweens::Kill(*Target);
        canNew_ = true;
    }

    void CommetMover::OnWake()
    {
        Wait();
    }

    void CommetMover::Wait()
    {
        isMoving_ = false;
        next_ = Clock::UnscaledSeconds() + Between(MinWaitingTime, MaxWaitingTime);
    }

    void CommetMover::OnFrame()
    {
        if (isMoving_ || Clock::UnscaledSeconds() <= next_)
            return;
        isMoving_ = true;
        const float x = Between(MinLeftX, MaxLeftX);
        auto& place = Target->GetTransform();
        place.SetLocalPosition({x, TopY, 0});
        // The shift is the same wherever it starts: with DeltaX at 580, a comet that begins at x =
        // 700 ends at 120.
        Tweens::MoveLocal(place, {x - DeltaX, BottomY, 0}, Between(MinMoveTime, MaxMoveTime))
            .OnDone([this] { Wait(); });
    }

    void MagicShaker::OnFrame()
    {
        if (!canMove_)
            return;
        canMove_ = false;
        const Vector3 place{Between(MinLeftTop.X, MaxRightBottom.X), Between(MinLeftTop.Y, MaxRightBottom.Y), 0};
        Tweens::MoveLocal(Target->GetTransform(), place, MoveTime).OnDone([this] { canMove_ = true; });
    }
}
