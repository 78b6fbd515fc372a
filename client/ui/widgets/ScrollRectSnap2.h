#pragma once

#include "platform/interface/ScrollView.h"

namespace Trelvane::Client
{
    // Lets a row of pages, its own children, glide to the nearest one, which grows by half.
    struct ScrollRectSnap2 : Component
    {
        float PageSize = 0, PageSpacing = 0;
        Required<Rectangle> Rect; // what is moved
        Required<ScrollView> ScrollRect;
        float VelX = 100; // a faster fling chooses its page anew in every frame

        FIELDS_AFTER(Component, PageSize, PageSpacing, Rect, ScrollRect, VelX)

        bool Done = true; // no glide is under way

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;

        void OnPointerDown() { Done = true; }
        void OnPointerUp();

    private:
        float NearestPagePlace() const;

        float target_ = 0;
    };
}
