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
        third.GetComponent<Rectangle>()->SetPosition({above.X, above.Y - (open < 2 ? closed : line)});
    }

    void Stock::PutInto(Component& panel, Object& parent)
    {
        panel.GetObject().SetParent(&parent, EPose::KeepLocal);
        panel.SetActive(true);
    }
}
