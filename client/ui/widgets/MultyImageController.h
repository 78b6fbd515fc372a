#pragma once

#include "client/ui/PoolInstancer.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Client
{
    // The same picture several times in a row.
    struct MultyImageController : Component
    {
        Required<Rectangle> ImagesRoot;

        FIELDS_AFTER(Component, ImagesRoot)

        PoolInstancer<char, Image> Images;

        void Show(const Ref<Sprite>& sprite, int count);

        // The float layer's ImagePrefab, also on screens that have no such layer.
        static const Image& PlainImage();
    };
}
