/*
 * Moves a list so that the chosen item comes to rest at centralPoint. Each frame measures the
 * active children and takes one step towards the goal, unless a drag is on. The end of a drag, the
 * wheel and ToCenter change the choice in indexMinDist and report it through UpdatePos. BeginDrag
 * must come before EndDragPhoto, since it empties the distances that the latter appends to.
 */
#include "client/socialmap/widgets/TestSnap.h"

#include <algorithm>
#include <cmath>

#include "base/Records.h"
#include "platform/interface/ScrollView.h"
#include "platform/maths/Maths.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(SnapMenu, TestSnap)

    void TestSnap::OnStart()
    {
        if (!Root)
            Root = GetComponentAbove<SnapMenu>();
        if (!Root)
            return;
        Root->testSnap = this;
        UpdatePos = [menu = Root](int index)
        {
            if (menu)
                menu->Metod(index);
        };
    }

    void TestSnap::OnFrame()
    {
        Measure();
        Snap();
    }

    float TestSnap::HeightOf(int item) const
    {
        return items_[static_cast<size_t>(item)]->Position().Y;
    }

    void TestSnap::Measure()
    {
        const float content = PARENT_content->Position().Y;
        // Both lists are rebuilt together, so that one index, counting active children only, fits
        // both.
        distancesToScroll.clear();
        items_.clear();
        for (int i = 0; i < PARENT_content->GetObject().ChildCount(); ++i)
            if (auto* item = PARENT_content->GetObject().Child(i); item->IsActiveSelf())
            {
                items_.emplace_back(&item->GetTransform());
                distancesToScroll.push_back(std::abs(content - item->GetTransform().Position().Y));
            }
    }

    void TestSnap::Snap()
    {
        const int count = static_cast<int>(distancesToScroll.size());
        if (dragging || count == 0)
            return;
        const int chosen = std::clamp(indexMinDist, 0, count - 1); // the list may have become shorter
        auto place = PARENT_content->Position();
        // With the contents at 100, the item at 130 and the centre at 110 the goal is 80, which
        // shifts the item by -20 onto the centre.
        const float goal = centralPoint->Position().Y + place.Y - HeightOf(chosen);
        // A frame of 0.05 seconds covers the whole way, and the clamp keeps a longer one from
        // overshooting.
        place.Y = std::lerp(place.Y, goal, Clamp01(Clock::FrameSeconds() * Pace));
        PARENT_content->SetPosition(place);
    }

    void TestSnap::BeginDrag()
    {
        dragging = true;
        distancesToCenter.clear();
    }

    void TestSnap::EndDragPhoto()
    {
        Measure();
        for (int i = 0; i < static_cast<int>(distancesToScroll.size()); ++i)
            distancesToCenter.push_back(std::abs(centralPoint->Position().Y - HeightOf(i)));
        const auto distances = distancesToCenter; // the menu may begin anew
        // Of items equally near, each is reported in turn and the last stays chosen.
        for (size_t i = 0; i < distances.size(); ++i)
            if (distances[i] == std::ranges::min(distances))
            {
                indexMinDist = static_cast<int>(i);
                if (UpdatePos)
                    UpdatePos(indexMinDist);
            }
        if (auto* view = GetComponent<ScrollView>())
            view->Stop(); // the list moves by itself from here on
        // Cleared last, so a ToCenter called by the menu meanwhile moves nothing yet.
        dragging = false;
    }

    void TestSnap::OnWheel(const PointerEvent& event)
    {
        wheel_ += event.Wheel;
        if (std::abs(wheel_) < 1)
            return;
        const int last = std::max(static_cast<int>(distancesToScroll.size()) - 1, 0);
        // However far the wheel turned, one step is taken and the rest dropped: three turns of 0.4
        // make 1.2, which goes one item back.
        const int next = std::clamp(indexMinDist - (std::exchange(wheel_, 0.0F) > 0 ? 1 : -1), 0, last);
        if (next != indexMinDist)
            ToCenter(next);
    }

    void TestSnap::ToCenter(int posSelect)
    {
        indexMinDist = posSelect;
        // The menu is told first, so that changes it makes to the items are in the measuring
        // below.
        if (UpdatePos)
            UpdatePos(posSelect);
        Measure();
        Snap();
    }
}
