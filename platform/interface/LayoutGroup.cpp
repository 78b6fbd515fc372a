/*
 * Measures widgets from the inside out and places them from the outside in. PreferredSize and
 * Items call each other down the tree to learn what the children ask for. Rebuild lets Arrange
 * place a group's children before it goes down to them, since a nested group arranges itself
 * within the size that its parent has just given it. No measure is kept between calls, so each one
 * reflects the present contents.
 */
#include "platform/interface/LayoutGroup.h"

#include "base/Rounding.h"
#include "platform/interface/Text.h"

namespace Trelvane::Platform
{
    namespace
    {
        template <class T>
        T* Find(const Object& object)
        {
            auto* found = object.GetComponent<T>();
            return found && found->IsEnabled() ? found : nullptr;
        }

        float Along(EAlign align)
        {
            return align == EAlign::Start ? 0 : align == EAlign::Middle ? 0.5f : 1;
        }

        // The corner is counted from the parent's upper left one, downwards.
        void Put(Rectangle& area, Vector2 corner, Vector2 size)
        {
            const Vector2 pivot = area.Pivot();
            if (area.AnchorMin() != Vector2{0, 1} || area.AnchorMax() != Vector2{0, 1})
                area.SetAnchor({0, 1});
            area.SetSizeDelta(size);
            // Positions count upwards while the corner counts down, hence the minus signs. A
            // widget of 100 by 40 with its pivot in the middle and its corner at (10, 20) gets
            // (60, -40).
            area.SetPosition({corner.X + pivot.X * size.X, -corner.Y - (1 - pivot.Y) * size.Y});
        }
    }

    Vector2 LayoutGroup::PreferredSize(const Object& object, float width)
    {
        const auto* area = object.GetComponent<Rectangle>();
        Vector2 size = area ? area->Size() : Vector2{};
        const auto* item = Find<LayoutItem>(object);
        if (width <= 0 && item && item->PreferredWidth > 0) // a text breaks at the width that it will get
            width = item->PreferredWidth;
        if (const auto* group = Find<LayoutGroup>(object))
            size = group->PreferredSize(width);
        else if (const auto* text = Find<Text>(object))
            size = text->PreferredSize(width);
        if (item)
        {
            // A preferred 0 is a real size here, while above it sets no width for a text to break
            // at.
            size.X = item->PreferredWidth >= 0 ? item->PreferredWidth : size.X;
            size.Y = item->PreferredHeight >= 0 ? item->PreferredHeight : size.Y;
        }
        return size;
    }

    std::vector<LayoutGroup::Item> LayoutGroup::Items(float width) const
    {
        // Padding that eats up the whole width leaves 0, which the measuring then takes as any
        // width.
        const float room = width > 0 ? std::max(0.0f, width - Padding.Sum().X) : 0;
        std::vector<Item> items;
        for (const auto& child : GetObject().Children())
        {
            auto* area = child->GetComponent<Rectangle>();
            const auto* item = Find<LayoutItem>(*child);
            if (!area || !child->IsActiveSelf() || child->IsDestroyed() || (item && item->IsIgnored))
                continue;
            const Vector2 present = area->Size();
            // Only a column that sizes widths knows the children's width beforehand; otherwise
            // they are asked without a limit.
            const Vector2 wanted = PreferredSize(*child, Layout == ELayout::Column && SizesWidth ? room : 0);
            items.push_back({area,
                             {SizesWidth ? wanted.X : present.X, SizesHeight ? wanted.Y : present.Y},
                             item ? item->Share : 0});
        }
        return items;
    }

    int LayoutGroup::ColumnsFor(float width, size_t count) const
    {
        if (Columns > 0)
            return Columns;
        // A line of n cells has n - 1 gaps, so one more gap is added to the room before dividing.
        // Cells of 100 with gaps of 12 in a width of 324 without padding: 336 / 112 gives 3
        // columns, while 323 gives only 2.
        const float room = width - Padding.Sum().X + Spacing.X;
        return width > 0 ? std::max(1, ToIntDown(room / (CellSize.X + Spacing.X)))
                         : std::max(1, static_cast<int>(count));
    }

    Vector2 LayoutGroup::PreferredSize(float width) const
    {
        const auto items = Items(width);
        Vector2 size;
        // With no items, count - 1 would wrap round to a huge number.
        const auto gaps = [](size_t count) { return count > 0 ? static_cast<float>(count - 1) : 0; };
        if (Layout == ELayout::Grid)
        {
            const auto columns = static_cast<size_t>(ColumnsFor(width, items.size()));
            // The rows are rounded up: 7 items in 3 columns take 3.
            const size_t rows = (items.size() + columns - 1) / columns, widest = std::min(columns, items.size());
            size = {static_cast<float>(widest) * CellSize.X + gaps(widest) * Spacing.X,
                    static_cast<float>(rows) * CellSize.Y + gaps(rows) * Spacing.Y};
            return size + Padding.Sum();
        }
        for (const auto& item : items)
            size = Layout == ELayout::Row ? Vector2{size.X + item.Size.X, std::max(size.Y, item.Size.Y)}
                                          : Vector2{std::max(size.X, item.Size.X), size.Y + item.Size.Y};
        (Layout == ELayout::Row ? size.X : size.Y) +=
            gaps(items.size()) * (Layout == ELayout::Row ? Spacing.X : Spacing.Y);
        return size + Padding.Sum();
    }

    void LayoutGroup::Arrange()
    {
        auto& area = *GetComponent<Rectangle>();
        // The width comes first, because the height of a broken text depends on it.
        if (FitsWidth)
            area.SetWidth(PreferredSize(0).X);
        if (FitsHeight)
            area.SetHeight(PreferredSize(area.Width()).Y);
        const Vector2 size = area.Size();
        auto items = Items(size.X);
        if (Layout == ELayout::Grid)
            ArrangeGrid(items, size);
        else
            ArrangeLine(items, size - Padding.Sum());
    }

    void LayoutGroup::ArrangeLine(std::vector<Item>& items, Vector2 room) const
    {
        const bool isRow = Layout == ELayout::Row;
        const auto along = [&](Vector2& size) -> float& { return isRow ? size.X : size.Y; };
        const auto across = [&](Vector2& size) -> float& { return isRow ? size.Y : size.X; };
        const float gap = isRow ? Spacing.X : Spacing.Y;

        float rest = along(room) - gap * static_cast<float>(items.empty() ? 0 : items.size() - 1), shares = 0;
        for (auto& item : items)
        {
            rest -= along(item.Size);
            shares += item.Share;
        }
        if (Spreads && !items.empty())
        {
            // Takes the place of each child's own size and Share: three children in 324 with gaps
            // of 12 get 100 each.
            const float part =
                (along(room) - gap * static_cast<float>(items.size() - 1)) / static_cast<float>(items.size());
            for (auto& item : items)
                along(item.Size) = std::max(0.0f, part);
            rest = 0;
        }
        else if (shares > 0 && rest > 0)
        {
            // A rest of 90 with shares 1 and 2 is given out as 30 and 60; children with share 0
            // keep their size.
            for (auto& item : items)
                along(item.Size) += rest * item.Share / shares;
            rest = 0;
        }
        // Children that need more than the room start at its beginning and run over the end,
        // whatever the alignment.
        float at = std::max(0.0f, rest) * Along(isRow ? Align : Upright);
        for (auto& item : items)
        {
            // A row stretches heights only when it also spreads; a column that sizes widths always
            // fills the room across.
            if (isRow ? SizesHeight && Spreads : SizesWidth)
                across(item.Size) = across(room);
            const float aside = (across(room) - across(item.Size)) * Along(isRow ? Upright : Align);
            const Vector2 corner = isRow ? Vector2{at, aside} : Vector2{aside, at};
            Put(*item.Area, corner + Vector2{Padding.Left, Padding.Top}, item.Size);
            at += along(item.Size) + gap;
        }
    }

    void LayoutGroup::ArrangeGrid(const std::vector<Item>& items, Vector2 room) const
    {
        const int columns = ColumnsFor(room.X, items.size());
        // Both sizes include the padding here, unlike in ArrangeLine, so the difference is the
        // free room alone.
        const Vector2 rest = room - PreferredSize(room.X);
        const Vector2 start{Padding.Left + std::max(0.0f, rest.X) * Along(Align),
                            Padding.Top + std::max(0.0f, rest.Y) * Along(Upright)};
        for (int i = 0; i < static_cast<int>(items.size()); ++i)
        {
            // Item 7 in 3 columns lands in column 1, row 2, all counted from 0.
            const Vector2 cell{static_cast<float>(i % columns), static_cast<float>(i / columns)};
            Put(*items[static_cast<size_t>(i)].Area, start + cell * (CellSize + Spacing), CellSize);
        }
    }

    void LayoutGroup::Rebuild(Object& root)
    {
        if (!root.IsActiveSelf())
            return;
        if (auto* group = Find<LayoutGroup>(root); group && root.GetComponent<Rectangle>())
            group->Arrange();
        for (const auto& child : root.Children())
            Rebuild(*child);
    }
}
