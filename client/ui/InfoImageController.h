/*
 * Pairs a picture with a text as two links that other code can use; it does nothing with them
 * itself.
 */
#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A picture with a text.
    struct InfoImageController : Platform::Component
    {
        Platform::Link<Platform::Image> Image;
        Platform::Link<Platform::Text> Text;

        FIELDS_AFTER(Component, Image, Text)
    };
}
