/*
 * Opens and closes two kinds of gate by taps. The fence gate keeps its state in IsUp and IsClose,
 * from which Aim derives a height and Move glides the parent there; the gate of light leaves all
 * motion to its animator.
 */
#include "client/battle/props/FenceGates.h"

#include "base/Records.h"
#include "common/player/Times.h"
#include "platform/maths/Maths.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(FenceWallController, FenceWallForcefield)

    namespace
    {
        constexpr const char* Next = "Next";
    }

    void FenceWallController::OnStart()
    {
        startY_ = GetObject().Parent()->GetTransform().Position().Y;
    }

    // A window has ended what was on its way.
    void FenceWallController::OnEnable()
    {
        constexpr float arrived = 0.01f;

        // The delay that would have cleared this may have been ended as well.
        waitSecondClick_ = false;
        // Before OnStart there is no ground height to reckon from.
        if (!startY_)
            return;
        // The timer that would close a lifted gate is gone, so this counts as the tap that closes
        // it.
        if (IsUp)
            OnClick();
        else if (std::abs(GetObject().Parent()->GetTransform().Position().Y - Aim()) > arrived)
            Run(Move());
    }

    void FenceWallController::OnClick()
    {
        constexpr float openSeconds = 5, doubleTapSeconds = 0.25f;

        // Ends the earlier glide and both delays, so that an old timer cannot close the gate anew.
        StopRoutines();
        const bool isSecondTap = waitSecondClick_;
        waitSecondClick_ = !isSecondTap;
        // A single tap lifts only a gate that is neither up nor ajar; otherwise it closes it.
        IsUp = !isSecondTap && !IsUp && !IsClose;
        IsClose = isSecondTap;
        if (IsUp)
            Delay(openSeconds, [this] { OnClick(); });
        if (waitSecondClick_)
            Delay(doubleTapSeconds, [this] { waitSecondClick_ = false; });
        if (auto* animator = GetComponentAbove<Animator>())
            animator->SetBool(Next, !IsUp && !IsClose);
        Run(Move());
    }

    float FenceWallController::Aim() const
    {
        constexpr float ajar = 0.25f;
        // Above the start this is 2 when up, 0.5 when ajar and 0 when closed.
        return *startY_ + TargetY * (IsUp ? 1 : IsClose ? ajar : 0);
    }

    Routine FenceWallController::Move()
    {
        constexpr float seconds = 8;

        auto& gate = GetObject().Parent()->GetTransform();
        const float aim = Aim();
        for (const float end = Times::TimeFromStartup + seconds; Times::TimeFromStartup < end;)
        {
            auto position = gate.Position();
            // Each frame covers a share of the way that is left, so the gate slows as it nears;
            // after 8 seconds less than a millimetre of 2 metres remains.
            position.Y = Lerp(position.Y, aim, Clock::FrameSeconds());
            gate.SetPosition(position);
            co_await NextFrame{};
        }
    }

    void FenceWallForcefield::OnEnable()
    {
        Animator->SetBool(Next, Open);
    }

    void FenceWallForcefield::OnClick()
    {
        Open = !Open;
        Animator->SetBool(Next, Open);
        Animator->SetTrigger("Сlick"); // its first letter is Cyrillic
    }
}
