#include "platform/interface/DropDown.h"

#include "base/NotBuilt.h"

namespace Trelvane::Platform
{
    void DropDown::Clear()
    {
        NOT_BUILT;
    }

    void DropDown::Add(const std::vector<std::string>& texts)
    {
        NOT_BUILT;
    }

    void DropDown::SetIndex(int index)
    {
        NOT_BUILT;
    }

    void DropDown::SetSilently(int index)
    {
        NOT_BUILT;
    }

    bool DropDown::Select(std::string_view text)
    {
        NOT_BUILT_VALUE;
    }

    void DropDown::Open()
    {
        NOT_BUILT;
    }

    void DropDown::Close()
    {
        NOT_BUILT;
    }

    void DropDown::OnWake()
    {
        NOT_BUILT;
    }

    void DropDown::OnDisable()
    {
        NOT_BUILT;
    }

    void DropDown::OnPointerClick(const PointerEvent& event)
    {
        NOT_BUILT;
    }

    void DropDown::Show()
    {
        NOT_BUILT;
    }
}
