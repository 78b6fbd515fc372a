/*
 * Lets time pass over a DayControl and checks when it asks for the day report: again after a reply
 * of false, no more after a reply of true.
 */
#include "client/terrain/view/DayControl.h"

#include "client/battle/Arena.h"
#include "client/core/server/RequestCounts.h"
#include "platform/world/Light.h"

namespace Trelvane::Client
{
    namespace
    {
        class DayControlTest : public Arena
        {
        };
    }

    // A bunker puts the clock forward, and the next dawn comes before the server counts a day.
    TEST_F(DayControlTest, ADayThatEndsTooEarlyIsReportedLater)
    {
        auto& weather = Object::Create();
        weather.SetActive(false);
        weather.AddComponent<DayControl>().Sun = &weather.AddComponent<Light>();
        weather.SetActive(true);
        // A reference, so the count read after each wait is the current one: 1, then 2, and still
        // 2 after the accepted reply.
        const auto& asked = RequestCounts::Counts[OperationCode::GetDayReport];
        for (const int sent : {1, 2})
        {
            Game().OnReply(OperationCode::GetDayReport, false);
            Wait(70);
            EXPECT_EQ(asked.Sent, sent);
        }
        Game().OnReply(OperationCode::GetDayReport, true);
        Wait(70);
        EXPECT_EQ(asked.Sent, 2);
    }
}
