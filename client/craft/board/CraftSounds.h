#pragma once

#include "client/toolkit/audio/AudioCollection.h"

namespace Trelvane::Client
{
    // One of those in the board's folder.
    inline void PlayBoardSound(const std::string& name, float volume = 1)
    {
        AudioCollection::PlayUIsound("Craft/InCraft/" + name, volume);
    }
}
