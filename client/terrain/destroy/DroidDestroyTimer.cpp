/*
 * Runs a countdown that floats over a place, fills a ring and shows the seconds left. Init must
 * come first, as OnFrame does nothing before it. Time comes from Passed if that is set, until a
 * speed-up moves the timer to the game's own clock. At the end the object is destroyed and then
 * OnTimerEnd is called.
 */
#include "client/terrain/destroy/DroidDestroyTimer.h"

#include "base/Records.h"
#include "client/ui/floats/ClearOfPanels.h"
#include "client/ui/floats/FloatPlace.h"
#include "client/ui/world/UIPlayController.h"
#include "platform/interface/Ring.h"

namespace Trelvane::Client
{
    RECORDS(DroidDestroyTimer)

    void DroidDestroyTimer::Init(float timeout, Vector3 pos, bool showGold, bool lowLimit,
                                 std::function<void()> onTimerEnd, EBonus uskor)
    {
        constexpr float lift = 100, blinkSeconds = 0.5F, afterSpeedUp = 2;

        OnTimerEnd = std::move(onTimerEnd);
        isInit_ = true;
        timeout_ = timeout;
        startTime_ = Times::TimeFromStartup;
        Gold->SetActive(showGold);
        FloatAt(*this, pos + Vector3::Up, lift);
        ClearOfPanels::Keep(*this, lift); // its button is to be tapped
        Tweens::Scale(GetTransform(), ScaleMod, ScaleTime).SetLoops(-1, ELoop::BackAndForth);
        if (lowLimit)
            Tweens::Fade(*Gold, 0, blinkSeconds).SetLoops(-1, ELoop::BackAndForth);

        // The speed-up may be carried out after the timer has gone, so it holds a link and tests
        // it.
        const auto speedUp = [self = Link<DroidDestroyTimer>(this)]
        {
            if (!self)
                return;
            // Leaves at most 2 seconds: with a timeout of 10 and 3 elapsed, it becomes 8. Elapsed
            // is read before isHurried_ is set, because that flag changes the clock it uses.
            const float elapsed = std::max(self->Elapsed(), self->timeout_ - afterSpeedUp);
            self->isHurried_ = true;
            self->startTime_ = Times::TimeFromStartup - elapsed;
        };
        Uskor->OnClick.Add(this,
                           [=, this]
                           {
                               if (!isHurried_ && timeout_ - Elapsed() > afterSpeedUp) // else it would bring nothing
                                   UIPlayController::I->DoUskor(uskor, speedUp, true);
                           });
    }

    float DroidDestroyTimer::Elapsed() const
    {
        return Passed && !isHurried_ ? Passed() : Times::TimeFromStartup - startTime_;
    }

    void DroidDestroyTimer::OnFrame()
    {
        if (!isInit_)
            return;
        const float elapsed = Elapsed();
        Progress->FillAmount = elapsed / timeout_;
        // The added 1 keeps the last second at 1 instead of 0. The text is written only when the
        // whole number changes.
        if (const int left = ToIntTruncated(timeout_ - elapsed + 1); std::exchange(shownSeconds_, left) != left)
            TimeText->Content = Times::ToTimeStringHS(left);
        if (elapsed < timeout_)
            return;
        // Cleared first, so the end is handled once.
        isInit_ = false;
        DestroyObject();
        if (OnTimerEnd)
            OnTimerEnd();
    }
}
