#pragma once

#include "platform/interface/Rectangle.h"

namespace Trelvane::Platform
{
    // The top of a tree of widgets. It covers the screen, and its units are scaled so that the reference size
    // just fits. World positions below it are pixels of the screen, from the lower left corner.
    class Canvas final : public Component
    {
    public:
        FIELDS_AFTER(Component, Order, Reference, IsTurned)

        int Order = 0;                 // greater ones lie above; equal ones in the order of their objects
        Vector2 Reference{1920, 1080}; // the least width and height in units; a wide screen has at least 16:9 of them
        bool IsTurned = false;         // by 90 degrees: its top is the screen's left side

        Rectangle& Area() const { return GetObject().GetOrAddComponent<Rectangle>(); }
        float Width() const { return Area().Width(); }
        float Height() const { return Area().Height(); }

        float PixelsInUnit() const { return Outer().scale_; }

        // How many units the theme's unit takes: its sizes are meant for a canvas whose shorter side has 720.
        float ThemeScale() const { return std::min(Outer().Reference.X, Outer().Reference.Y) / 720; }

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;

        // The visible ones, the lowest first.
        static std::vector<Canvas*> Shown();

        // A canvas on another one has that one's units, and a place within it; only its order is its own.
        const Canvas& Outer() const;

        // Covers a screen of this size.
        void Fit(Vector2 screen);

    private:
        float scale_ = 1;
        Vector2 fitted_[2]; // the screen and the reference that it was scaled for
        bool isFittedTurned_ = false;
    };
}
