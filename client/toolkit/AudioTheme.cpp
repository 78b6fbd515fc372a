/*
 * Gives the three music calls their bodies, each of which consists of NOT_BUILT alone.
 */
#include "client/toolkit/AudioTheme.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void AudioTheme::Lobby()
    {
        NOT_BUILT;
    }

    void AudioTheme::Shop()
    {
        NOT_BUILT;
    }

    void AudioTheme::Game()
    {
        NOT_BUILT;
    }
}
