/*
 * Joins two biomes of the social map in a link; as it holds them by Ref, a forward declaration of
 * SocialMapBiom is enough.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct SocialMapBiom;

    // Two neighbouring biomes. The link leads both ways.
    struct LinkBiom
    {
        Ref<SocialMapBiom> BiomFrom;
        Ref<SocialMapBiom> BiomTo;

        FIELDS(BiomFrom, BiomTo)

        LinkBiom() = default;
        LinkBiom(Ref<SocialMapBiom> biomFrom, Ref<SocialMapBiom> biomTo);

        std::string ToString() const;
    };
}
