/*
 * Builds the rows for the FPS option, citizens, game speed and time of day, and supplies the
 * action that stops reverse attacks. The rows keep no state of their own: they ask the option or
 * system for its present value and turn it over on a tap. Where a system's instance may be null,
 * its switch reads as off and a tap does nothing.
 */
#include "client/dev/groups/Common.h"

#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/terrain/view/DayControl.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "common/player/PlayerOptions.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        // Close to zero but not zero itself: as a clock scale it comes to 0.0001 percent.
        constexpr float AlmostNothing = 0.000001F;

        void SetHour(float hour)
        {
            if (DayControl::I)
                DayControl::I->SetDayTime(hour);
        }
    }

    void StopReverses()
    {
        if (ReverseAttackSystem::I)
            ReverseAttackSystem::I->Stop(true);
    }

    Row FramesRow()
    {
        return Switch(
            "FPS ", Blue, [] { return PlayerOptions::I().FPS; },
            [] { PlayerOptionsExt::SetFps(!PlayerOptions::I().FPS); });
    }

    Row CitizensRow(const std::string& label)
    {
        // Answers false when there is no system, so the same lambda serves both as the reader and
        // as the base for the toggle.
        const auto isOn = [] { return SimulyantsSystem::I && SimulyantsSystem::I->IsActive(); };
        return Switch(label, Green, isOn,
                      [isOn]
                      {
                          if (SimulyantsSystem::I)
                              SimulyantsSystem::I->SetActive(!isOn());
                      });
    }

    Row SpeedRow(float percent)
    {
        // Percent becomes a factor here: 50 gives a scale of 0.5, and 100 is normal speed.
        return Plain(fmt::format("Time {}%", percent), Yellow, [percent] { Clock::SetScale(percent / 100); });
    }

    Rows DayRows()
    {
        const auto isRunning = [] { return DayControl::I && DayControl::I->IsEnabled(); };
        const auto turn = [isRunning]
        {
            if (DayControl::I)
                DayControl::I->SetEnabled(!isRunning());
        };
        // clang-format off
        return {
            Live  ("Time 0%, now=", [] { return fmt::format("{0}%", Clock::Scale() * 100); }, Yellow,
                                    [] { Clock::SetScale(AlmostNothing); }),
            Plain ("Set Day",       Green, [] { SetHour(10); }),
            Plain ("Set Night",     Green, [] { SetHour(23); }),
            Switch("DayCicle ",     Green, isRunning, turn),
        };
        // clang-format on
    }
}
