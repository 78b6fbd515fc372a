#include "client/base/stock/Stock.h"

#include "client/ui/WindowShowHideHelper.h"

namespace Trelvane::Client
{
    Text& Stock::TitleOf(const Component& window)
    {
        return *window.GetComponent<WindowShowHideHelper>()->Title;
    }

    void Stock::PutInto(Component& panel, Object& parent)
    {
        panel.GetObject().SetParent(&parent, EPose::KeepLocal);
        panel.SetActive(true);
    }
}
