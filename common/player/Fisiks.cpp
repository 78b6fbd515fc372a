/*
 * Holds the body of Fisiks::AddRandom, which is the NOT_BUILT marker.
 */
#include "common/player/Fisiks.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    void Fisiks::AddRandom()
    {
        NOT_BUILT;
    }
}
