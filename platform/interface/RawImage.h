#pragma once

#include "platform/interface/Graphic.h"

namespace Trelvane::Platform
{
    // A texture on a widget: what a camera or a video draws, or a picture that repeats.
    class RawImage final : public Graphic
    {
    public:
        FIELDS_AFTER(Graphic, Part)

        Ref<Texture> Picture;
        Rect Part{0, 0, 1, 1}; // of the texture

    protected:
        void Paint(const Layer& layer) const override;
    };
}
