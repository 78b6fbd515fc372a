#pragma once

#include "platform/drawing/TextLayout.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Platform
{
    // A text that stands in the world, with its middle at the object's place.
    class WorldText final : public Renderer
    {
    public:
        FIELDS_AFTER(Renderer, Content, Style, Height, IsBold, FacesCamera)

        std::string Content;
        std::string Style = "Text"; // of the theme: font and colour
        float Height = 0.5f;        // of a line, in metres
        bool IsBold = false;
        bool FacesCamera = true;

        WorldText() { CastsShadow = false; }

        Bounds Box() const override;
        void Draw(DrawList& list) const override;

    private:
        const TextLayout& Layout() const;

        mutable TextLayout layout_;
        mutable std::string laidContent_;
        mutable TextLayout::Settings laidSettings_;
    };
}
