#include "platform/interface/Widgets.h"

#include "platform/interface/Canvas.h"
#include "platform/interface/Icons.h"
#include "platform/interface/Mask.h"

namespace Trelvane::Platform::Widgets
{
    namespace
    {
        constexpr float Finger = 52; // what a finger needs
        constexpr float Inside = 18; // from an edge to a text
        constexpr float Check = 28;  // the side of a toggle's box

        // A component on a new widget of this size.
        template <class T>
        T& Make(Object& parent, std::string name, Vector2 size)
        {
            auto& area = Add(parent, std::move(name));
            area.SetSize(size * Unit(parent));
            return area.GetObject().AddComponent<T>();
        }
    }

    float Unit(const Object& object)
    {
        const auto* canvas = object.GetComponentAbove<Canvas>();
        return canvas ? canvas->ThemeScale() : 1;
    }

    Rectangle& Add(Object& parent, std::string name)
    {
        auto& object = Object::Create(std::move(name), &parent);
        return object.AddComponent<Rectangle>();
    }

    Image& AddFrame(Object& parent, std::string name, std::string_view frame)
    {
        auto& image = Add(parent, std::move(name)).GetObject().AddComponent<Image>();
        if (!frame.empty())
            image.Sprite = Theme::Current().FrameOf(frame);
        return image;
    }

    Text& AddText(Object& parent, std::string content, std::string style)
    {
        auto& area = Add(parent, "Text");
        area.GetObject().SetActive(false); // its style counts when it wakes
        auto& text = area.GetObject().AddComponent<Text>();
        text.Style = std::move(style);
        text.Content = std::move(content);
        area.GetObject().SetActive(true);
        return text;
    }

    Button& AddButton(Object& parent, const std::string& caption, std::string style)
    {
        auto& object = Add(parent, "Button").GetObject();
        object.SetActive(false);
        object.AddComponent<Image>();
        const bool isMain = style == "Main";
        object.GetComponent<Rectangle>()->SetSize(Vector2{220, isMain ? 64 : Finger} * Unit(parent));
        auto& text = AddText(object, caption, isMain ? "MainButton" : "Text");
        auto& button = object.AddComponent<Button>();
        button.Style = std::move(style);
        button.Caption = &text;
        object.SetActive(true);
        text.Align = EAlign::Middle;
        text.Area().Fill(Vector2{Inside, 0} * Unit(parent), Vector2{Inside, 0} * Unit(parent));
        return button;
    }

    Toggle& AddToggle(Object& parent, const std::string& label)
    {
        const float unit = Unit(parent);
        auto& object = Add(parent, "Toggle").GetObject();
        object.SetActive(false);
        object.GetComponent<Rectangle>()->SetSize(Vector2{220, Finger} * unit);
        object.AddComponent<Image>().Color = Color::Clear; // the whole widget takes touches
        auto& box = AddFrame(object, "Box", "");
        auto& check = AddText(box.GetObject(), Icons::Check);
        auto& text = AddText(object, label);
        auto& toggle = object.AddComponent<Toggle>();
        toggle.Style = "Field";
        toggle.Image = &box;
        toggle.Caption = &text;
        toggle.Check = &check;
        object.SetActive(true);

        box.TakesTouches = false;
        box.Area().SetAnchor({0, 0.5f});
        box.Area().SetPivot({0, 0.5f});
        box.Area().SetPosition({});
        box.Area().SetSize(Vector2{Check, Check} * unit);
        check.Align = EAlign::Middle;
        check.Color = Theme::Current().ColorOf("Live");
        check.Area().Fill();
        text.Area().Fill(Vector2{Check + 12, 0} * unit);
        return toggle;
    }

    Slider& AddSlider(Object& parent, std::string name)
    {
        constexpr float Line = 6, Knob = 26;
        const float unit = Unit(parent);
        auto& object = Add(parent, std::move(name)).GetObject();
        object.SetActive(false);
        object.GetComponent<Rectangle>()->SetSize(Vector2{220, Finger} * unit);
        object.AddComponent<Image>().Color = Color::Clear;
        auto& track = AddFrame(object, "Track", "");
        auto& filled = AddFrame(track.GetObject(), "Filled", "");
        auto& handle = AddFrame(track.GetObject(), "Handle", "Disc");
        auto& slider = object.AddComponent<Slider>();
        slider.Style = "Bare";
        slider.Image = &handle;
        slider.Filled = filled.GetObject().GetComponent<Rectangle>();
        slider.Handle = handle.GetObject().GetComponent<Rectangle>();
        object.SetActive(true);

        for (auto* part : {&track, &filled, &handle})
            part->TakesTouches = false;
        track.Color = Theme::Current().ColorOf("FieldLine");
        filled.Color = handle.Color = Theme::Current().ColorOf("Live");
        track.Area().SetAnchors({0, 0.5f}, {1, 0.5f});
        track.Area().SetSizeDelta(Vector2{-Knob, Line} * unit);
        handle.Area().SetSize(Vector2{Knob, Knob} * unit);
        return slider;
    }

    DropDown& AddDropDown(Object& parent, std::string name, std::vector<std::string> options)
    {
        const float unit = Unit(parent);
        auto& object = Add(parent, std::move(name)).GetObject();
        object.SetActive(false);
        object.GetComponent<Rectangle>()->SetSize(Vector2{220, Finger} * unit);
        object.AddComponent<Image>();
        auto& text = AddText(object, "");
        auto& arrow = AddText(object, Icons::Down);
        auto& dropDown = object.AddComponent<DropDown>();
        dropDown.Caption = &text;
        dropDown.Options = std::move(options);
        object.SetActive(true);
        text.Area().Fill(Vector2{Inside, 0} * unit, Vector2{Inside + 20, 0} * unit);
        arrow.Align = EAlign::End;
        arrow.Area().Fill(Vector2{Inside, 0} * unit, Vector2{Inside, 0} * unit);
        return dropDown;
    }

    TextInput& AddTextInput(Object& parent, std::string name, const std::string& placeholder)
    {
        const float unit = Unit(parent);
        auto& object = Add(parent, std::move(name)).GetObject();
        object.SetActive(false);
        object.GetComponent<Rectangle>()->SetSize(Vector2{220, Finger} * unit);
        object.AddComponent<Image>();
        auto& view = Add(object, "View");
        view.GetObject().AddComponent<Mask>();
        auto& line = AddText(view.GetObject(), "");
        auto& hint = AddText(view.GetObject(), placeholder, "Quiet");
        auto& input = object.AddComponent<TextInput>();
        input.Style = "Field";
        input.Line = &line;
        input.Placeholder = &hint;
        object.SetActive(true);
        view.Fill(Vector2{Inside, 0} * unit, Vector2{Inside, 0} * unit);
        line.Breaks = hint.Breaks = false;
        line.Area().Fill();
        hint.Area().Fill();
        return input;
    }

    LayoutGroup& AddGroup(Object& parent, std::string name, ELayout layout)
    {
        auto& group = Add(parent, std::move(name)).GetObject().AddComponent<LayoutGroup>();
        group.Layout = layout;
        group.Spacing = Vector2{12, 12} * Unit(parent);
        return group;
    }

    ScrollView& AddScrollView(Object& parent, std::string name)
    {
        constexpr float BarWidth = 4;
        const float unit = Unit(parent);
        auto& object = Add(parent, std::move(name)).GetObject();
        object.AddComponent<Image>().Color = Color::Clear; // its gaps can be dragged too
        object.AddComponent<Mask>();
        auto& rows = AddGroup(object, "Rows", ELayout::Column);
        rows.FitsHeight = true;
        auto* content = rows.GetComponent<Rectangle>();
        content->SetPivot({0.5f, 1});
        content->SetAnchors({0, 1}, {1, 1});
        content->SetPosition({});
        content->SetSizeDelta({});
        auto& bar = AddFrame(object, "Bar", "");
        bar.Color = Theme::Current().ColorOf("Line");
        bar.TakesTouches = false;
        bar.Area().SetPivot({1, 0.5f});
        bar.Area().SetAnchors({1, 0}, {1, 1});
        bar.Area().SetPosition({});
        bar.Area().SetSizeDelta({BarWidth * unit, 0});
        auto& view = object.AddComponent<ScrollView>();
        view.Content = content;
        view.Bar = &bar.Area();
        return view;
    }
}
