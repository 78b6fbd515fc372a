/*
 * Hands its three atlases on waking to the statics that ImageExt's lookups by name read.
 */
#include "client/toolkit/looks/Atlases.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"

namespace Trelvane::Client
{
    RECORDS(Atlases)

    void Atlases::OnWake()
    {
        ImageExt::IcoAtlas = Icons;
        ImageExt::MainAtlas = Main;
        ImageExt::SocialAtlas = Social;
    }
}
