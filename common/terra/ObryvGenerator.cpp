/*
 * Defines the two members of ObryvGenerator through the macros of base/NotBuilt.h, NOT_BUILT for
 * the void one and NOT_BUILT_VALUE for the one that returns an int.
 */
#include "common/terra/ObryvGenerator.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    void ObryvGenerator::GenerateObryvs(int count, int size)
    {
        NOT_BUILT;
    }

    int ObryvGenerator::TryAddObryv(int x, int y)
    {
        NOT_BUILT_VALUE;
    }
}
