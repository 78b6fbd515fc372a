#include "client/toolkit/AudioTheme.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void AudioTheme::Game()
    {
        NOT_BUILT;
    }
}
