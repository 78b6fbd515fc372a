#pragma once

#include <functional>
#include <vector>

#include "platform/interface/PointerHandlers.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct TestSnap;

    // A menu with a list that settles on one of its items.
    struct SnapMenu : Component
    {
        Link<TestSnap> testSnap; // comes by itself when the list starts

        FIELDS_AFTER(Component)

        virtual void Metod(int i) = 0; // an item was chosen
    };

    // Makes a list come to rest with the chosen item at a point. It stands beside the scroll view, whose OnBegin and
    // OnEnd call it. The contents grow from their middle, to both sides alike.
    struct TestSnap : Component, IWheelHandler
    {
        static constexpr float Pace = 20; // of the way to the goal in a second

        Required<Transform> PARENT_content; // its active children are the items
        Required<Transform> centralPoint;
        Link<SnapMenu> Root; // else the next menu above it
        std::vector<float> distancesToCenter, distancesToScroll;
        int indexMinDist = 0; // the chosen item
        bool dragging = false;
        std::function<void(int)> UpdatePos;

        FIELDS_AFTER(Component, PARENT_content, centralPoint, Root)
        OPERATIONS(&TestSnap::BeginDrag, &TestSnap::EndDragPhoto)

        void ToCenter(int posSelect);
        void BeginDrag();
        void EndDragPhoto();

        void OnStart() override;
        void OnFrame() override;
        void OnWheel(const PointerEvent& event) override;

    private:
        void Measure();
        void Snap();
        float HeightOf(int item) const;

        std::vector<Link<Transform>> items_; // those that are shown
        float wheel_ = 0;                    // a touchpad turns it by parts of a step
    };
}
