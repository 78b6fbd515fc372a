#pragma once

#include "platform/interface/ScrollView.h"

namespace Trelvane::Common
{
    struct IEntity;
}

namespace Trelvane::Client
{
    // Tells which row of a list lies nearest to a mark when a drag ends, and slides a row there.
    struct ScrollRectSnap : Component
    {
        Required<ScrollView> ScrollPanel;
        Required<Transform> ItemsRoot; // what is moved
        Required<Rectangle> Center;
        float Spacing = 0; // between the rows

        FIELDS_AFTER(Component, ScrollPanel, ItemsRoot, Center, Spacing)

        Event<int, Object&> OnReposition; // the nearest row
        bool ManualUpdate = false;        // a slide runs: no row is told

        void OnWake() override;
        void OnStart() override { GetChilds(); }

        void Init() { GetChilds(); } // after the list was filled
        void GetChilds();
        void OnEndDrag();
        void Snap();
        void RepositionItems(int n, const IEntity* data, std::function<void()> onEndAction = nullptr);

    private:
        std::vector<Link<Rectangle>> items_;
    };
}
