/*
 * Finds, moves and watches parts of windows. Titles come through a window's WindowShowHideHelper,
 * and a shared panel goes under its new parent before it is turned on.
 */
#include "client/base/stock/Stock.h"

#include "client/ui/WindowShowHideHelper.h"

namespace Trelvane::Client
{
    Text& Stock::TitleOf(const Component& window)
    {
        return *window.GetComponent<WindowShowHideHelper>()->Title;
    }

    void Stock::ShowClosedLines(Object& second, Object& third, int open)
    {
        constexpr float line = 212, closed = 90; // units from one to the next

        second.SetActive(open < 2);
        third.SetActive(open < 3);
        const auto above = second.GetComponent<Rectangle>()->Position();
        // The third line follows the second at 90 while that one is closed, and at 212 once it is
        // open. With the second at Y -100, one open line puts it at -190 and two put it at -312.
        third.GetComponent<Rectangle>()->SetPosition({above.X, above.Y - (open < 2 ? closed : line)});
    }

    void Stock::PutInto(Component& panel, Object& parent)
    {
        panel.GetObject().SetParent(&parent, EPose::KeepLocal);
        panel.SetActive(true);
    }

    void Stock::OnSlotBack(Component& window, std::function<void()> show)
    {
        const auto count = []
        {
            const auto* model = PlayerModel::I.Get();
            return model && model->TerraPlayer
                       ? model->GetFreeSlotsCount(ESlot::Delivery) + model->GetFreeSlotsCount(ESlot::Melt)
                       : 0;
        };
        window.Repeat(1, 1,
                      [count, show = std::move(show), had = count()]() mutable
                      {
                          // The exchange stores the new count on every check, so a fall is noted
                          // silently and only a rise calls show: 2 to 1 does nothing, 1 to 2 does.
                          if (const int has = count(); std::exchange(had, has) < has)
                              show();
                      });
    }
}
