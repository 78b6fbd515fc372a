#pragma once

#include "platform/drawing/Sprite.h"
#include "platform/drawing/TextLayout.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Platform
{
    ENUM(ELayout, int, Row, Column, Grid)

    // What a layout must know of one child. Without it the child's text or own group tells its size; any other
    // widget keeps the one it has.
    class LayoutItem final : public Component
    {
    public:
        FIELDS_AFTER(Component, PreferredWidth, PreferredHeight, Share, IsIgnored)

        float PreferredWidth = -1; // below 0: as its contents say
        float PreferredHeight = -1;
        float Share = 0;        // of the room that is left, along the group
        bool IsIgnored = false; // the group leaves it where it is
    };

    // Puts the active children of its object in a row, a column or a grid, in their order. Once a frame, or at once
    // by Rebuild.
    class LayoutGroup final : public Component
    {
    public:
        FIELDS_AFTER(Component, Layout, Spacing, Padding, Align, Upright, SizesWidth, SizesHeight, Spreads, FitsWidth,
                     FitsHeight, CellSize, Columns)

        ELayout Layout = ELayout::Column;
        Vector2 Spacing{12, 12};
        Edges Padding;
        EAlign Align = EAlign::Start;   // of the children, from the left
        EAlign Upright = EAlign::Start; // from the top
        bool SizesWidth = true;         // the children get their preferred width, or all of a column
        bool SizesHeight = true;
        bool Spreads = false;   // the children share all room along the group alike
        bool FitsWidth = false; // its own rectangle becomes as wide as the children ask
        bool FitsHeight = false;
        Vector2 CellSize{100, 100}; // of a grid
        int Columns = 0;            // of a grid; 0 is as many as fit

        void OnWake() override { GetObject().GetOrAddComponent<Rectangle>(); }

        Vector2 PreferredSize(float width) const; // 0 is any width

        // Brings a widget and all below it into order now.
        static void Rebuild(Object& root);

        // What a widget asks for.
        static Vector2 PreferredSize(const Object& object, float width);

    private:
        struct Item
        {
            Rectangle* Area;
            Vector2 Size;
            float Share;
        };
        std::vector<Item> Items(float width) const; // 0 is any width
        int ColumnsFor(float width, size_t count) const;
        void Arrange();
        void ArrangeLine(std::vector<Item>& items, Vector2 room) const;
        void ArrangeGrid(const std::vector<Item>& items, Vector2 room) const;
    };
}
