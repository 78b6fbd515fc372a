#pragma once

#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    enum class ESocMapBuilding : int;
}

namespace Trelvane::Client
{
    // The strength of a building of the social map, with the pictures of its kind.
    struct ProgressForStrenghtController : Component
    {
        Required<Image> Fon, Progress;
        Ref<Sprite> ImageDronEmpty, ImageDronBlue, ImageDronRed, ImageMobEmpty, ImageMob, ImageGoldEmpty, ImageGold;

        FIELDS_AFTER(Component, Fon, Progress, ImageDronEmpty, ImageDronBlue, ImageDronRed, ImageMobEmpty, ImageMob,
                     ImageGoldEmpty, ImageGold)

        void Show(float progress, ESocMapBuilding type);
    };
}
