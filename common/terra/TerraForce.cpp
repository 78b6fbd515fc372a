#include "common/terra/TerraForce.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    const TerraForce& TerraForce::Get(int terraForce)
    {
        NOT_BUILT;
        static TerraForce none{};
        return none;
    }

    int TerraForce::GetCP(int terraForce, int league)
    {
        NOT_BUILT_VALUE;
    }
}
