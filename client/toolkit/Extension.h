#pragma once

#include <string_view>

#include "common/util/Util.h"
#include "platform/interface/Image.h"
#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    // Colours and sprites in short.
    struct Extension
    {
        static Color Fade(Color color, float alpha) { return color.WithAlpha(alpha); }
        static Color ToHexColor(std::string_view text) { return Color::Parse(text).value_or(Color::Clear); }
        static void SetSpriteWithNativeSize(Image& image, const Ref<Sprite>& sprite);
        template <class List>
        static auto& RandomElement(List& list)
        {
            return Util::Rnd.Pick(list);
        }

        // The "_Size" of its material goes from 0 up to a value, or stays just below it.
        static Routine FadeBlur(Link<Graphic> blur, float from, bool reverse);
    };
}
