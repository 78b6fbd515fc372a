#pragma once

#include "common/protocol/EFraction.h"

namespace Trelvane::Client
{
    // Anything that stands on a side.
    class IFractionist
    {
    public:
        virtual EFraction GetEFraction() const = 0;
        virtual void SetFraction(EFraction newFraction) = 0;

    protected:
        ~IFractionist() = default;
    };
}
