#pragma once

#include <string>

#include "base/Fields.h"
#include "common/protocol/ETerraObject.h"
#include "common/terra/positions/TerraPos.h"

namespace Trelvane::Common
{
    // Destroys an object on the land.
    struct DestroyRequest
    {
        ETerraObject TerraObject = ETerraObject::None;
        float Size = 1;
        TerraPos Pos;

        FIELDS(TerraObject, Size, Pos)

        DestroyRequest() = default;
        DestroyRequest(ETerraObject type, float size, const TerraPos& pos) : TerraObject(type), Size(size), Pos(pos) {}

        int GetDestroyCost() const; // drones
        int GetDronForm() const;    // the form of a drone that can do it

        std::string ToString() const;
    };
}
