#include "platform/interface/SnapList.h"

#include "base/NotBuilt.h"

namespace Trelvane::Platform
{
    int SnapList::Count() const
    {
        NOT_BUILT_VALUE;
    }

    void SnapList::Jump(int row)
    {
        NOT_BUILT;
    }

    void SnapList::OnWake()
    {
        NOT_BUILT;
    }

    void SnapList::OnLateFrame()
    {
        NOT_BUILT;
    }

    Vector2 SnapList::WayTo(int row) const
    {
        NOT_BUILT_VALUE;
    }

    int SnapList::Nearest() const
    {
        NOT_BUILT_VALUE;
    }

    void SnapList::SetRow(int row)
    {
        NOT_BUILT;
    }
}
