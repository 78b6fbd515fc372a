#pragma once

#include "platform/interface/Graphic.h"

namespace Trelvane::Platform
{
    // Paints the particles of its object on the canvas. A particle system on a widget brings it along.
    class ParticleGraphic final : public Graphic
    {
    public:
        FIELDS_AFTER(Graphic)

        ParticleGraphic() { TakesTouches = false; }

    protected:
        void Paint(const Layer& layer) const override;
    };
}
