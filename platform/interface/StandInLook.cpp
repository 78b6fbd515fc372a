/*
 * Gives a tree of objects a plain look and layout. On the first wake Arrange walks down the tree
 * and sizes the leaves, while ArrangeGroup packs children into lines and returns the size that the
 * level above needs to place the group. Sizes must be known before places, so children come first.
 * At the end the whole is scaled down to fit the canvas, if there is one.
 */
#include "platform/interface/StandInLook.h"

#include "base/Records.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Control.h"
#include "platform/interface/Theme.h"
#include "platform/interface/Widgets.h"

namespace Trelvane::Platform
{
    RECORDS(StandInLook)

    namespace
    {
        constexpr Vector2 Leaf{220, 52};
        constexpr float Spacing = 12;
        constexpr float Shape = 1.6f; // of a group: about so many times as wide as high

        void Frame(Object& object, std::string_view frame)
        {
            auto& image = object.GetOrAddComponent<Image>();
            if (!image.Sprite)
                image.Sprite = Theme::Current().FrameOf(frame);
        }

        // A name on a plate, for what shows nothing by itself. What code puts there later goes into a column.
        void Label(Object& object, float unit)
        {
            Frame(object, "Field");
            auto& text = Widgets::AddText(object, object.Name, "Quiet");
            text.Align = EAlign::Middle;
            text.Area().Fill(Vector2{Spacing, 0} * unit, Vector2{Spacing, 0} * unit);
            // Keeps the name out of the column that the next line adds.
            text.GetObject().AddComponent<LayoutItem>().IsIgnored = true;
            object.GetOrAddComponent<LayoutGroup>().SizesHeight = false;
        }

        Vector2 Arrange(Object& object, float unit);

        // In lines from the upper left corner, each child as large as it asks.
        Vector2 ArrangeGroup(Object& object, float unit)
        {
            const float space = Spacing * unit;
            std::vector<std::pair<Rectangle*, Vector2>> parts;
            float room = 0, widest = 0;
            // A copy, so the loop holds even if Arrange changes the list.
            for (const auto& child : std::vector(object.Children()))
            {
                const Vector2 size = Arrange(*child, unit);
                parts.emplace_back(child->GetComponent<Rectangle>(), size);
                room += (size.X + space) * (size.Y + space);
                widest = std::max(widest, size.X);
            }
            // Nine leaves at unit 1 with their gaps take 9 * 232 * 64 = 133632, so the width is
            // about 462: two of 220 fit in a line and the third begins another. The widest child
            // sets the lower limit.
            const float width = std::max(widest, std::sqrt(room * Shape));

            Vector2 whole, at{space, space};
            float lineHeight = 0;
            for (const auto& [area, size] : parts)
            {
                // The first child of a line never breaks it, so no line stays empty.
                if (at.X > space && at.X + size.X > width + space)
                {
                    at = {space, at.Y + lineHeight + space};
                    lineHeight = 0;
                }
                area->SetAnchor({0, 1});
                area->SetPivot({0, 1});
                area->SetPosition({at.X, -at.Y});
                at.X += size.X + space;
                lineHeight = std::max(lineHeight, size.Y);
                // at.X already holds the gap behind the child: a single leaf at unit 1 gives 244
                // by 76.
                whole = {std::max(whole.X, at.X), at.Y + lineHeight + space};
            }
            Frame(object, "Card");
            return whole;
        }

        Vector2 Arrange(Object& object, float unit)
        {
            auto& area = object.GetOrAddComponent<Rectangle>();
            Vector2 size = Leaf * unit;
            // The order of these cases matters: an object with text keeps the leaf's size, and its
            // children are not arranged.
            if (auto* text = object.GetComponent<Text>())
                text->Content = text->Content.empty() ? object.Name : text->Content;
            else if (object.ChildCount() > 0)
                size = ArrangeGroup(object, unit);
            else if (object.GetComponent<ScrollView>())
                size.Y *= 3;
            else if (!object.GetComponent<Control>()) // these two make their own parts
                Label(object, unit);
            area.SetSize(size);
            return size;
        }
    }

    bool StandInLook::Suits(const Object& top)
    {
        return top.GetComponentBelow<Rectangle>(true) || top.GetComponentBelow<Graphic>(true) ||
               top.GetComponentBelow<Control>(true);
    }

    void StandInLook::OnWake()
    {
        // A second pass would take the names added by Label for children and arrange their plates
        // as groups.
        if (std::exchange(isDone_, true))
            return;
        const Vector2 size = Arrange(GetObject(), Widgets::Unit(GetObject()));
        if (const auto* canvas = GetComponentAbove<Canvas>())
        {
            const Vector2 room = canvas->Outer().Reference;
            // Only shrinks: 2000 by 900 in a room of 1000 by 600 takes the least of 1, 0.5 and
            // 0.67, so both sides fit.
            GetTransform().SetScale(std::min({1.0f, room.X / size.X, room.Y / size.Y}));
        }
    }
}
