/*
 * Pulls the contents of the scroll view on the same object until a chosen row lies in the middle.
 * Show only sets the goal in row_ and isMoving_; OnLateFrame then goes part of the way each frame
 * and calls the callback on arrival. A drag clears isMoving_ and its end picks the nearest row
 * through Settle, while the wheel picks a neighbour. Row numbers count what Rows returns at that
 * moment, so hiding a row shifts those after it.
 */
#include "platform/interface/SnapList.h"

#include "platform/input/Input.h"
#include "platform/interface/Graphic.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/time/Clock.h"

namespace Trelvane::Platform
{
    void SnapList::OnWake()
    {
        view_ = GetComponent<ScrollView>();
        if (!view_)
            return;
        view_->HasEnds = false; // the first and the last row come into the middle too
        view_->OnBegin.Add([this] { isMoving_ = false; });
        view_->OnEnd.Add(this, &SnapList::Settle);
    }

    // Its rows are the active children of the contents, as they are now.
    std::vector<Rectangle*> SnapList::Rows() const
    {
        std::vector<Rectangle*> rows;
        if (view_ && view_->Content)
            for (const auto& child : view_->Content->GetObject().Children())
                if (auto* area = child->GetComponent<Rectangle>();
                    area && child->IsActiveSelf() && !child->IsDestroyed())
                    rows.push_back(area);
        return rows;
    }

    // Needs view_ and its viewport. Halfway between two opposite corners is the row's middle: in a
    // vertical list, a row 30 units below the centre gives (0, 30).
    Vector2 SnapList::WayTo(const Rectangle& row) const
    {
        const auto corners = row.Corners();
        const auto& viewport = *view_->Viewport;
        const Vector2 way = viewport.Local().Center() - viewport.ToLocal((corners[0] + corners[2]) / 2);
        return {view_->IsHorizontal ? way.X : 0, view_->IsVertical ? way.Y : 0};
    }

    int SnapList::Nearest() const
    {
        const auto rows = Rows();
        const auto nearest =
            std::ranges::min_element(rows, {}, [this](const auto* row) { return WayTo(*row).SqrLength(); });
        return nearest == rows.end() ? -1 : static_cast<int>(nearest - rows.begin());
    }

    void SnapList::SetRow(int row)
    {
        row_ = row;
        if (!Dots)
            return;
        constexpr float Faint = 0.35f;
        int number = 0;
        for (const auto& dot : Dots->Children())
        {
            if (auto* graphic = dot->GetComponent<Graphic>())
                graphic->SetAlpha(number == row ? 1 : Faint);
            ++number;
        }
    }

    void SnapList::Show(int row, std::function<void()> then)
    {
        SetRow(row);
        // A callback still waiting is replaced without being called, also by a drag, whose end
        // comes through here with an empty one.
        then_ = std::move(then);
        isMoving_ = true;
        if (view_)
            view_->Stop();
    }

    void SnapList::Jump(int row)
    {
        SetRow(row);
        const auto rows = Rows();
        if (row < 0 || row >= static_cast<int>(rows.size()))
            return;
        LayoutGroup::Rebuild(view_->Content->GetObject());
        view_->Stop();
        view_->Content->SetPosition(view_->Content->Position() + WayTo(*rows[static_cast<size_t>(row)]));
    }

    void SnapList::Settle()
    {
        const int before = row_;
        Show(Nearest());
        if (row_ != before)
            OnSettle(row_);
    }

    // One row for each whole step: a touchpad sends small parts of them, and slips. The scroll view has pushed the rows
    // aside a little.
    void SnapList::OnWheel(const PointerEvent& event)
    {
        // Read before this event is added, so the one that completes a step still turns: parts of
        // 0.4 add up to 0.4, 0.8 and 1.2, and the third moves one row. Further parts are ignored
        // while the sum stays at one or more.
        const bool hasTurned = std::abs(wheel_) >= 1;
        wheel_ += event.Wheel;
        if (hasTurned || row_ < 0)
            return;
        const int before = row_;
        Show(std::clamp(before - static_cast<int>(std::clamp(wheel_, -1.0f, 1.0f)), 0, std::max(Count() - 1, 0)));
        if (row_ != before)
            OnSettle(row_);
    }

    void SnapList::OnLateFrame()
    {
        if (!isMoving_ || !view_ || !view_->Content)
            return;

        const auto rows = Rows();
        // A number without a row counts as arrived, so its callback is not left waiting for a goal
        // that does not exist.
        const bool isThere = row_ < 0 || row_ >= static_cast<int>(rows.size());
        const Vector2 way = isThere ? Vector2{} : WayTo(*rows[static_cast<size_t>(row_)]);
        constexpr float Near = 0.5f;
        const bool arrives = way.Length() < Near && Input::Axis("Mouse ScrollWheel") == 0; // a swipe turns one row
        // A frame of a 60th of a second covers a third of the way left, 30 of 90 units. The limit
        // of 1 keeps a frame longer than a 20th from overshooting.
        view_->Content->SetPosition(view_->Content->Position() +
                                    way * (arrives ? 1 : std::min(1.0f, Pace * Clock::FrameSeconds())));
        if (arrives)
        {
            isMoving_ = false;
            wheel_ = 0;
            // Taken out before the call, so that a Show inside the callback can leave a new one.
            if (const auto then = std::exchange(then_, {}))
                then();
        }
    }
}
