#pragma once

#include <memory>

#include "platform/drawing/RenderTarget.h"
#include "platform/interface/Graphic.h"

namespace Trelvane::Platform
{
    // Shows what lies behind it, blurred and tinted: the world behind a window, a board behind a dialog.
    class Blur final : public Graphic
    {
    public:
        FIELDS_AFTER(Graphic, Strength)

        float Strength =
            4; // how far colours run, in units of the theme; with the material "shaders/Blur" its _Size counts

    protected:
        void Paint(const Layer& layer) const override;

    private:
        mutable std::unique_ptr<RenderTarget> targets_[2];
        mutable std::unique_ptr<Painter> painter_;
    };
}
