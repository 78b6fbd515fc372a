/*
 * Holds the helpers that need more than one step: sizing an image to its sprite and blurring over
 * time.
 */
#include "client/toolkit/Extension.h"

#include <cmath>

#include "platform/drawing/Material.h"

namespace Trelvane::Client
{
    void Extension::SetSpriteWithNativeSize(Image& image, const Ref<Sprite>& sprite)
    {
        image.Sprite = sprite;
        // Must follow the assignment, since the size is taken from the sprite.
        image.SetNativeSize();
    }

    Routine Extension::FadeBlur(Link<Graphic> blur, float from, bool reverse)
    {
        constexpr int StepsInOne = 10;
        const int steps = reverse ? 1 : static_cast<int>(std::ceil(from * StepsInOne));
        // Tested again after each wait, because the graphic or its material may be gone by then.
        for (int step = 0; step <= steps && blur && blur->Material; ++step)
        {
            const float passed = static_cast<float>(step) / StepsInOne;
            blur->Material->Set("_Size", reverse ? from - passed : passed);
            if (step < steps)
                co_await Seconds{1.0F / StepsInOne};
        }
    }
}
