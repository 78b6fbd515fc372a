#pragma once

#include "platform/interface/ScrollView.h"

namespace Trelvane::Platform
{
    // Makes a scroll view settle with one of its rows or pages in the middle.
    class SnapList final : public Component, public IWheelHandler
    {
    public:
        FIELDS_AFTER(Component, OnSettle, Dots)

        static constexpr float Pace = 20; // of the way to the goal in a second

        Event<int> OnSettle; // the row in the middle has become another by a drag or the wheel
        Link<Object> Dots;   // its children stand for the pages; the present one's is bright

        int Row() const { return row_; } // -1 while there are none
        int Count() const { return static_cast<int>(Rows().size()); }

        // Brings a row into the middle; `then` is called when it is there.
        void Show(int row, std::function<void()> then = {});
        void Jump(int row); // at once

        void OnWake() override;
        void OnLateFrame() override;
        void OnWheel(const PointerEvent& event) override;

    private:
        std::vector<Rectangle*> Rows() const;
        void Settle();
        Vector2 WayTo(const Rectangle& row) const;
        int Nearest() const;
        void SetRow(int row);

        Link<ScrollView> view_;
        int row_ = -1;
        bool isMoving_ = false;
        float wheel_ = 0; // turned since it came to rest
        std::function<void()> then_;
    };
}
