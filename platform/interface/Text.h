#pragma once

#include <string>

#include "platform/drawing/TextLayout.h"
#include "platform/interface/Graphic.h"

namespace Trelvane::Platform
{
    // A text on a widget. Tags for colour, size and bold glyphs count; their colours take the text's opacity.
    class Text final : public Graphic
    {
    public:
        FIELDS_AFTER(Graphic, Style, Content, Size, IsBold, Align, Upright, Breaks, IsFitted, LeastSize, LineHeight,
                     HasTags)

        std::string Style = "Text"; // of the theme: font, size and colour where they are not given here
        std::string Content;
        Ref<Platform::Font> Font; // the style's when none is given
        float Size = 0;
        bool IsBold = false;
        EAlign Align = EAlign::Start;    // from the left
        EAlign Upright = EAlign::Middle; // from the top
        bool Breaks = true;              // long lines at the widget's width
        bool IsFitted = false;           // becomes smaller, down to the least size, until everything is inside
        float LeastSize = 8;
        float LineHeight = 1;
        bool HasTags = true;
        int VisibleSigns = -1; // for a text that is typed out; -1 is all

        Text();

        int SignCount() const;                    // without tags
        Vector2 PreferredSize(float width) const; // 0 is any width
        const TextLayout& Layout() const;         // as it is drawn
        Vector2 LayoutOrigin() const;             // in the space of Area().Local()

        // Keeps its size as long as everything fits into so many lines, then becomes smaller, down to three quarters.
        void FitInto(int lines);

        void OnWake() override;

    protected:
        void Paint(const Layer& layer) const override;
        bool HasOwnOutline() const override { return true; }

    private:
        TextLayout::Settings Settings(float width) const;
        float FittedSize() const;

        // The last layout and what it was made of.
        mutable TextLayout layout_;
        mutable std::string laidContent_;
        mutable TextLayout::Settings laidSettings_;
        mutable Vector2 laidRoom_;
        mutable float laidLeast_ = 0;
        mutable std::string measuredContent_; // the same of the last preferred size
        mutable TextLayout::Settings measuredSettings_;
        mutable Vector2 measured_;
        mutable float drawnScale_ = 0; // pixels in a unit when it was drawn last
        mutable float signScale_ = 0;  // the same for the pictures of its glyphs
    };
}
