/*
 * Builds widgets in code as children of a given object. The named helpers start from Add, which
 * makes an object with a rectangle, then put their component on it and return that component for
 * the caller to adjust. Lengths in the theme's units become canvas units through Unit.
 */
#include "platform/interface/Widgets.h"

#include "platform/interface/Canvas.h"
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
        // Without a name the image keeps the sprite it was made with, and the theme isn't asked.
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
        // The scale is read once, here: at a Unit of 1.5 the spacing becomes 18, and a later
        // change of the canvas doesn't reach it.
        group.Spacing = Vector2{12, 12} * Unit(parent);
        return group;
    }

    ScrollView& AddScrollView(Object& parent, std::string name)
    {
        return Add(parent, std::move(name)).GetObject().AddComponent<ScrollView>();
    }
}
