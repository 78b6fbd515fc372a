/*
 * Queues callbacks by the time they are due and runs them in Settle, so the rules can be played
 * through without a screen. Its clock moves only there, jumping to the time of each callback.
 */
#include "client/craft/rules/BoardShow.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float MomentSeconds = 0.4f;
        constexpr float LongSeconds = 1.2f;
    }

    void BoardShow::Wait(float seconds, Action then)
    {
        if (then)
            waiting_.emplace(now_ + seconds, std::move(then));
    }

    void BoardShow::Play(EMoment, Position, Action then)
    {
        Wait(MomentSeconds, std::move(then));
    }

    void BoardShow::ThreeLineEff(const MatchedLine&, Action then)
    {
        Wait(LongSeconds, std::move(then));
    }

    void BoardShow::Battle(const Fight&, Action then)
    {
        Wait(LongSeconds, std::move(then));
    }

    void BoardShow::GiveBack(Position, Action then)
    {
        Wait(LongSeconds, std::move(then));
    }

    void BoardShow::KingThinks(Action then)
    {
        constexpr float Seconds = 4;
        Wait(Seconds, std::move(then));
    }

    void BoardShow::Settle()
    {
        while (!waiting_.empty())
        {
            // Taken out before it runs, so a callback may add waits of its own: one of 1.2 seconds
            // made at 0.4 falls due at 1.6. Equal times run in order of arrival.
            const auto next = waiting_.extract(waiting_.begin());
            now_ = next.key();
            next.mapped()();
        }
    }
}
