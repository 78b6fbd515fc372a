#include "platform/interface/RawImage.h"

namespace Trelvane::Platform
{
    Vector2 RawImage::PreferredSize(float) const
    {
        return Picture ? Vector2{static_cast<float>(Picture->Width()), static_cast<float>(Picture->Height())} : Vector2{};
    }

    void RawImage::Paint(const Layer& layer) const
    {
        PaintQuad(layer, Area().Local(), Part, Picture.get(), Material.get());
    }
}
