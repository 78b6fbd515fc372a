#pragma once

#include <string>
#include <string_view>

#include "platform/interface/Image.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/Text.h"

// Widgets made by code, with the theme's look: for the parts of others, developer tools, and screens that have no
// template yet.
namespace Trelvane::Platform::Widgets
{
    // In the theme's units.
    constexpr Vector2 Button{220, 52}; // what a finger needs, at least
    constexpr Vector2 MainButton{220, 64};
    constexpr Vector2 Inside{18, 0}; // from an edge to a text

    // How many units of its canvas one of the theme takes.
    float Unit(const Object& object);

    Rectangle& Add(Object& parent, std::string name); // empty, 100 by 100 units
    Image& AddFrame(Object& parent, std::string name, std::string_view frame = "");
    Text& AddText(Object& parent, std::string content, std::string style = "Text");
    LayoutGroup& AddGroup(Object& parent, std::string name, ELayout layout);
    ScrollView& AddScrollView(Object& parent, std::string name); // makes a column for its rows

    // A button, toggle, slider, drop-down or text input, which makes its parts.
    template <class T>
    T& Add(Object& parent, std::string name, std::string style = "")
    {
        auto& object = Object::Create(std::move(name), &parent);
        object.SetActive(false); // its style counts when it wakes
        auto& control = object.AddComponent<T>();
        if (!style.empty())
            control.Style = std::move(style);
        object.SetActive(true);
        return control;
    }
}
