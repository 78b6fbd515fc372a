#include "client/toolkit/Extension.h"

#include <algorithm>

#include "platform/drawing/Material.h"

namespace Trelvane::Client
{
    void Extension::SetSpriteWithNativeSize(Image& image, const Ref<Sprite>& sprite)
    {
        image.Sprite = sprite;
        image.SetNativeSize();
    }

    Routine Extension::FadeBlur(Platform::Link<Image> blur, float from, bool reverse)
    {
        constexpr int StepsInOne = 10;
        const int steps = static_cast<int>(std::ceil(from * StepsInOne));
        for (int step = 0; step <= steps && blur && blur->Material; ++step)
        {
            const float passed = static_cast<float>(step) / StepsInOne;
            blur->Material->Set("_Size", reverse ? std::max(from - passed, 0.0F) : passed);
            if (step < steps)
                co_await Seconds{1.0F / StepsInOne};
        }
    }
}
