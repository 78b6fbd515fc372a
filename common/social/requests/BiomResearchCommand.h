#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct AnyItem;
    struct SocialMapBiomData;

    // Sends a unit or a drone to explore a biome.
    struct BiomResearchCommand
    {
        Ref<AnyItem> MobOrDron;
        Ref<SocialMapBiomData> BiomData;

        FIELDS(MobOrDron, BiomData)

        std::string ToString() const;
    };
}
