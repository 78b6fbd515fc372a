/*
 * Places one day's heading on the calendar and fills in its number and weekday, in one colour for
 * today and another for other days.
 */
#include "client/operations/calendar/OperationDayController.h"

#include "base/Records.h"
#include "client/ui/LocalText.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Client
{
    RECORDS(OperationDayController)

    void OperationDayController::Show(int pos, DateTime date, float width)
    {
        constexpr Vector2 corner{80, 34};
        constexpr Color today{1, 0, 0.5F, 1}, other{0, 0.57F, 1, 1};

        // Position 2 at a width of 600 gives x = 2 * 600 + 80 = 1280.
        GetComponent<Rectangle>()->SetPosition({static_cast<float>(pos) * width + corner.X, corner.Y});
        const auto day = date.Split();
        DateText->Content = std::to_string(day.Day);
        DayText->Content = LocalText::Get(fmt::format("Weekday{}", static_cast<int>(day.DayOfWeek)));
        // Today is a local date without a time, so a date that carries a time of day would not
        // match.
        DateText->Color = date == DateTime::UtcNow().ToLocal().Date() ? today : other;
    }
}
