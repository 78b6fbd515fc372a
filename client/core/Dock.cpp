/*
 * Keeps the game's clock, timers and play-time count running, and lets other code postpone work
 * until a time or condition comes. OnWake restores the saved timers and starts the services,
 * OnStart reads the stored play time, and OnFrame then writes the common TimeFromStartup, from
 * which LifeTime is computed. Once a second OnSecond does the slower chores and from time to time
 * stores the play time. The static Do methods wrap a condition and an owner into a routine for
 * FrameLoop::Hub, so they need no Dock instance. An owner that is over ends the waiting.
 */
#include "client/core/Dock.h"

#include "base/Records.h"
#include "client/core/server/ServerTime.h"
#include "client/core/server/Waits.h"
#include "client/dev/DeveloperToggle.h"
#include "client/services/AnaliticsController.h"
#include "client/services/AttributionSystem.h"
#include "client/services/AuthSystem.h"
#include "client/services/DeepSystem.h"
#include "client/services/PushMessagingSystem.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/Log.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/Attention.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Times.h"
#include "common/timers/TimerRestore.h"
#include "platform/files/Preferences.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    RECORDS(Dock)

    using Common::Times::TimeFromStartup;

    namespace
    {
        // The owner is asked first, so test, which may use the owner's members, is not called once
        // the owner is over. Both are held by value because the condition outlives the call that
        // made it.
        Dock::Condition OrGone(const Lifetime& owner, Dock::Condition test)
        {
            return [owner, test = std::move(test)] { return owner.IsOver() || test(); };
        }

        // There is no action here: the condition does the work each time it is asked, and its true
        // ends the routine.
        Routine AskAfter(float time, Dock::Condition isEnd)
        {
            co_await Seconds{time};
            co_await Waits::When(std::move(isEnd));
        }

        Routine AskEvery(Dock::Condition isEnd, Dock::Action action, std::optional<Seconds> interval)
        {
            // The wait comes before the question, so a condition that is already true still lets
            // one frame, or one interval, pass before the action.
            do
            {
                if (interval)
                    co_await *interval;
                else
                    co_await NextFrame();
            } while (!isEnd());
            // The loop also ends when the owner is gone, so this point does not prove that the
            // caller's condition came true. DoWhen therefore passes an action already wrapped by
            // owner.Guard.
            action();
        }

        Routine DoOnce(Lifetime owner, Dock::Condition isReady, float delay, Dock::Action action)
        {
            co_await Waits::When(OrGone(owner, std::move(isReady)));
            if (delay > 0)
                co_await Seconds{delay};
            // The owner is asked again because it can end during the delay, and because the wait
            // above also stops when it is over. An empty action is allowed and does nothing.
            if (action && !owner.IsOver())
                action();
        }

        void RunOnHub(Routine routine)
        {
            FrameLoop::Hub().Run(std::move(routine));
        }
    }

    // The fraction of a second is dropped: with 100 stored and 12.9 seconds of this run, the
    // result is 112. Before OnStart has read the stored value, it counts this run alone.
    int Dock::LifeTime() const
    {
        return LifeTimeStart + static_cast<int>(TimeFromStartup);
    }

    // Without a Blocker nothing counts as blocked, and SetBlockAll then has no effect.
    bool Dock::BlockAll() const
    {
        return Blocker && Blocker->IsActive();
    }

    void Dock::SetBlockAll(bool isBlocked)
    {
        if (Blocker)
            Blocker->SetActive(isBlocked);
    }

    void Dock::SetDelay(const Lifetime& owner, float time, Action action)
    {
        FrameLoop::Hub().Delay(time, owner.Guard(std::move(action)));
    }

    void Dock::DoWhen(const Lifetime& owner, float time, Condition isEnd)
    {
        RunOnHub(AskAfter(time, OrGone(owner, std::move(isEnd))));
    }

    void Dock::DoWhen(const Lifetime& owner, Condition isEnd, Action action, std::optional<Seconds> interval)
    {
        RunOnHub(AskEvery(OrGone(owner, std::move(isEnd)), owner.Guard(std::move(action)), interval));
    }

    // Despite its name, doWait says when to stop waiting: the action runs once, after it first
    // returns true.
    void Dock::DoWaitUntil(const Lifetime& owner, Condition doWait, Action action)
    {
        RunOnHub(DoOnce(owner, std::move(doWait), 0, std::move(action)));
    }

    // An empty target link counts as not opened, so the wait goes on until the link's object is
    // active or the owner ends. The delay starts at the opening, and the target is not asked again
    // after it.
    void Dock::DoOnOpened(const Lifetime& owner, Link<Object> target, Action onOpened, float delayAfterSeconds)
    {
        RunOnHub(
            DoOnce(owner, [target] { return target && target->IsActive(); }, delayAfterSeconds, std::move(onOpened)));
    }

    void Dock::DoAfterCloseUI(const Lifetime& owner, Action action)
    {
        const auto isFree = []
        {
            const auto& world = UIPlayController::I;
            return !world || !world->Blocker || !world->Blocker->IsActive();
        };
        RunOnHub(DoOnce(owner, isFree, 1, std::move(action)));
    }

    // The time is counted from the moment IsInGame first returns true, not from this call. Leaving
    // the game during that time does not cancel the action; the end of the owner does.
    void Dock::DoWhen3dGame(const Lifetime& owner, float time, Action action)
    {
        RunOnHub(DoOnce(owner, &UIController::IsInGame, time, std::move(action)));
    }

    void Dock::OnWake()
    {
        I = this;
        Layers::Init();
        second_ = FrameSkiper(1);
        fifteenSeconds_ = FrameSkiper(Sec15);
        // The saved timers have to be loaded before their events are checked, or the check would
        // not see what OnDisable saved.
        TimerRestore::I.Load();
        TimerRestore::I.CheckEvents();
        Clock::SetScale(1);
        DeepSystem::I().Init();
        AttributionSystem::I().Init();
        // Push messaging is held back until DeepSystem reports its cloud ready, so DeepSystem's
        // Init has to come before this wait. Dock itself is the owner, so the wait ends with it.
        DoWaitUntil(this, [] { return DeepSystem::I().CloudIsReady(); }, [] { PushMessagingSystem::I().Init(); });
    }

    void Dock::OnStart()
    {
        AnaliticsController::I().Init();
        // This must be read before OnSecond first stores the play time. Otherwise LifeTimeStart
        // would still be 0 and the seconds of this run alone would replace the stored total.
        LifeTimeStart = Preferences::GetInt(LifeTimePath);
        DeveloperToggle::TryInitDev();
        AuthSystem::Init();
    }

    void Dock::OnFrame()
    {
        // The time is written first, so that everything later in this frame, including the
        // LifeTime stored by OnSecond, works with the current value.
        TimeFromStartup = Clock::Seconds();
        TimerRestore::I.Update();
        if (second_.Frame())
            OnSecond();
    }

    void Dock::OnSecond()
    {
        ServerTime::Read();
        Attention::LetNextCome();
        TutorialHelper::TryShowHelp();
        Log::ShowCliks = ShowCliks;
        // Work needed every second belongs above this return; what follows runs only when the
        // longer counter comes round.
        if (!fifteenSeconds_.Frame())
            return;
        // LifeTimeStart stays as it was read, so repeated savings do not add the same seconds
        // twice. With 100 at the start, the total stored after 15 seconds is 115 and after 30
        // seconds 130.
        Preferences::SetInt(LifeTimePath, LifeTime());
        Preferences::Save();
    }

    void Dock::OnDisable()
    {
        PushMessagingSystem::I().GameDisable();
        TimerRestore::I.Save();
    }
}
