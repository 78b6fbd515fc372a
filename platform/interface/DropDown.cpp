/*
 * Shows one of Options as the caption and offers the others in a list that Open builds anew.
 * Changes of the index pass through SetSilently, which clamps it and renews the caption; SetIndex
 * adds OnChange. The whole list hangs below one cover, held in list_, so that Close has a single
 * object to destroy.
 */
#include "platform/interface/DropDown.h"

#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Icons.h"
#include "platform/interface/PointerTrigger.h"
#include "platform/interface/Widgets.h"

namespace Trelvane::Platform
{
    void DropDown::OnWake()
    {
        Control::OnWake();
        // Dress shows the object's name when Label is empty; this puts the chosen option, or
        // nothing, in its place.
        Show();
    }

    void DropDown::Dress(float unit)
    {
        Control::Dress(unit);
        auto& arrow = Widgets::AddText(GetObject(), Icons::Down);
        arrow.Align = EAlign::End;
        arrow.Area().Fill(Widgets::Inside * unit, Widgets::Inside * unit);
        Caption->Align = EAlign::Start;
        Caption->Area().Fill(Widgets::Inside * unit, Widgets::Inside * 2 * unit);
    }

    void DropDown::OnDisable()
    {
        Control::OnDisable();
        // The list lies on the outer canvas, not below this widget, and its handlers hold this
        // widget, so it has to go as well.
        Close();
    }

    void DropDown::Show()
    {
        const bool isKnown = index_ >= 0 && index_ < static_cast<int>(Options.size());
        SetCaption(isKnown ? Options[static_cast<size_t>(index_)] : "");
    }

    void DropDown::Clear()
    {
        Options.clear();
        SetSilently(-1);
    }

    void DropDown::Add(const std::vector<std::string>& texts)
    {
        Options.insert(Options.end(), texts.begin(), texts.end());
        Show();
    }

    void DropDown::SetSilently(int index)
    {
        // With three options 7 becomes 2 and -5 becomes -1; with none both bounds are -1.
        index_ = std::clamp(index, -1, static_cast<int>(Options.size()) - 1);
        Show();
    }

    void DropDown::SetIndex(int index)
    {
        const int before = index_;
        SetSilently(index);
        // Compared after clamping: when the last option is chosen, a greater index raises no
        // event.
        if (index_ != before)
            OnChange(index_);
    }

    bool DropDown::Select(std::string_view text)
    {
        // Of equal texts the first is taken.
        const auto found = std::ranges::find(Options, text);
        if (found == Options.end())
            return false;
        SetIndex(static_cast<int>(found - Options.begin()));
        return true;
    }

    void DropDown::OnPointerClick(const PointerEvent& event)
    {
        if (CanPress() && event.Button == 0)
            Open();
    }

    void DropDown::Close()
    {
        // The link is emptied first, so IsOpen is false at once. The call can come from a row or
        // the cover itself, hence Destroy and not DestroyNow.
        if (auto* list = std::exchange(list_, nullptr).Get())
            list->Destroy();
    }

    void DropDown::Open()
    {
        const auto* area = GetComponent<Rectangle>();
        const auto* canvas = area ? area->Canvas() : nullptr;
        if (IsOpen() || !canvas || Options.empty())
            return;
        constexpr size_t MostRows = 6;
        constexpr int Above = 1000; // other canvases

        // It covers the whole canvas: a touch beside the list closes it.
        auto& cover = Widgets::AddFrame(canvas->Outer().GetObject(), Name() + " (list)");
        list_ = &cover.GetObject();
        cover.Color = Color::Clear;
        cover.Area().Fill();
        cover.GetObject().AddComponent<Canvas>().Order = Above;
        cover.GetObject().AddComponent<PointerTrigger>().Click.Add([this](const PointerEvent&) { Close(); });

        const float unit = canvas->ThemeScale();
        const Vector2 size = area->Size();
        auto& view = Widgets::AddScrollView(cover.GetObject(), "Options");
        auto& frame = *view.GetComponent<Platform::Image>();
        frame.Color = Color::White;
        frame.Sprite = Theme::Current().FrameOf("Field");
        auto& rows = *view.Content->GetComponent<LayoutGroup>();
        rows.Spacing = {};
        for (int index = 0; index < static_cast<int>(Options.size()); ++index)
        {
            auto& row = Widgets::Add<Button>(rows.GetObject(), Options[static_cast<size_t>(index)], "Row");
            row.GetComponent<Rectangle>()->SetHeight(size.Y);
            row.SetSelected(index == index_);
            row.Caption->Align = EAlign::Start;
            row.OnClick.Add(
                [this, index]
                {
                    // Closed before OnChange is raised, so a handler finds IsOpen false and may
                    // open the list again.
                    Close();
                    SetIndex(index);
                });
        }

        // Below the widget; above it where there is no room.
        auto& place = *view.GetComponent<Rectangle>();
        // Ten options with rows of 50 give a height of 300; the others are reached by scrolling.
        const float height = size.Y * static_cast<float>(std::min(Options.size(), MostRows));
        const auto corners = area->Corners();
        const Vector2 lowerLeft = cover.Area().ToLocal(corners[0]), upperLeft = cover.Area().ToLocal(corners[3]);
        // With the widget's lower edge at -200, a height of 300 and the cover's bottom at -540,
        // the list fits, as -500 is above it. From -300 it would reach -600, so it goes above.
        const bool fitsBelow = lowerLeft.Y - height > cover.Area().Local().Y;
        const float gap = 4 * unit;
        // The pivot is the corner next to the widget, so the list extends away from it.
        place.SetPivot({0, fitsBelow ? 1.0f : 0.0f});
        place.SetSize({size.X, height});
        place.SetPosition(fitsBelow ? lowerLeft - Vector2{0, gap} : upperLeft + Vector2{0, gap});
    }
}
