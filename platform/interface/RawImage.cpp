/*
 * Hands the widget's local rectangle and the Part of its texture to PaintQuad.
 */
#include "platform/interface/RawImage.h"

namespace Trelvane::Platform
{
    void RawImage::Paint(const Layer& layer) const
    {
        if (Picture) // which may come later
            PaintQuad(layer, Area().Local(), Part, Picture.get(), Material.get());
    }
}
