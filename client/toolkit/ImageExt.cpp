/*
 * Registers Sprites and defines the lookup of a picture by its collection.
 */
#include "client/toolkit/ImageExt.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(Sprites)

    Ref<Platform::Sprite> ImageExt::GetSprite(Common::ECollection collection)
    {
        NOT_BUILT_VALUE;
    }
}
