#include "platform/interface/Widgets.h"

#include "platform/interface/Canvas.h"
#include "platform/interface/Mask.h"
#include "platform/interface/Theme.h"

namespace Trelvane::Platform::Widgets
{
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
        auto& bar = AddFrame(object, "Bar");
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
