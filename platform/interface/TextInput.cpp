#include "platform/interface/TextInput.h"

#include "base/NotBuilt.h"

namespace Trelvane::Platform
{
    void TextInput::SetContent(const std::string& text)
    {
        NOT_BUILT;
    }

    TextInput* TextInput::Active()
    {
        NOT_BUILT_VALUE;
    }

    void TextInput::Activate()
    {
        NOT_BUILT;
    }

    void TextInput::Deactivate()
    {
        NOT_BUILT;
    }

    void TextInput::SelectAll()
    {
        NOT_BUILT;
    }

    void TextInput::OnWake()
    {
        NOT_BUILT;
    }

    void TextInput::OnDisable()
    {
        NOT_BUILT;
    }

    void TextInput::OnLateFrame()
    {
        NOT_BUILT;
    }

    void TextInput::OnPointerDown(const PointerEvent& event)
    {
        NOT_BUILT;
    }

    void TextInput::OnDrag(const PointerEvent& event)
    {
        NOT_BUILT;
    }

    void TextInput::Take(const struct InputEvent& event)
    {
        NOT_BUILT;
    }

    void TextInput::Write(std::u32string_view signs)
    {
        NOT_BUILT;
    }

    void TextInput::TakeKey(enum class EKey key)
    {
        NOT_BUILT;
    }

    void TextInput::Change(std::u32string signs)
    {
        NOT_BUILT;
    }

    void TextInput::Show()
    {
        NOT_BUILT;
    }

    int TextInput::IndexAt(Vector2 pixel) const
    {
        NOT_BUILT_VALUE;
    }
}
