#include "platform/interface/ScrollView.h"

#include "base/NotBuilt.h"

namespace Trelvane::Platform
{
    Vector2 ScrollView::Position() const
    {
        NOT_BUILT_VALUE;
    }

    void ScrollView::SetPosition(Vector2 position)
    {
        NOT_BUILT;
    }

    void ScrollView::ScrollTo(const Object& row)
    {
        NOT_BUILT;
    }

    void ScrollView::ScrollToEnd()
    {
        NOT_BUILT;
    }

    void ScrollView::OnWake()
    {
        NOT_BUILT;
    }

    void ScrollView::OnLateFrame()
    {
        NOT_BUILT;
    }

    void ScrollView::OnDragBegin(const PointerEvent& event)
    {
        NOT_BUILT;
    }

    void ScrollView::OnDrag(const PointerEvent& event)
    {
        NOT_BUILT;
    }

    void ScrollView::OnDragEnd(const PointerEvent& event)
    {
        NOT_BUILT;
    }

    void ScrollView::OnWheel(const PointerEvent& event)
    {
        NOT_BUILT;
    }

    Vector2 ScrollView::Beyond() const
    {
        NOT_BUILT_VALUE;
    }

    void ScrollView::Move(Vector2 way)
    {
        NOT_BUILT;
    }
}
