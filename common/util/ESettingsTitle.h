#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The pages of the settings.
    ENUM(ESettingsTitle, int, Graphic, GamePlay, Localisation, Sound, Resolution)
}
