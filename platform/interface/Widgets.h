#pragma once

#include <string>
#include <vector>

#include "platform/interface/Button.h"
#include "platform/interface/DropDown.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/Slider.h"
#include "platform/interface/TextInput.h"
#include "platform/interface/Toggle.h"

// Widgets with the theme's look, made by code: for lists that open, developer tools, and screens that have no
// template yet. Sizes are the theme's, brought to the units of the canvas.
namespace Trelvane::Platform::Widgets
{
    // How many units of its canvas one of the theme takes.
    float Unit(const Object& object);

    Rectangle& Add(Object& parent, std::string name); // empty, 100 by 100 units
    Image& AddFrame(Object& parent, std::string name, std::string_view frame);
    Text& AddText(Object& parent, std::string content, std::string style = "Text");
    Button& AddButton(Object& parent, const std::string& caption, std::string style = "Button");
    Toggle& AddToggle(Object& parent, const std::string& label);
    Slider& AddSlider(Object& parent, std::string name);
    DropDown& AddDropDown(Object& parent, std::string name, std::vector<std::string> options);
    TextInput& AddTextInput(Object& parent, std::string name, const std::string& placeholder);

    // With a column for its rows.
    ScrollView& AddScrollView(Object& parent, std::string name);
    LayoutGroup& AddGroup(Object& parent, std::string name, ELayout layout);
}
