/*
 * Tells what kind of terrain object a component belongs to, mostly by words in its name. In the
 * other cases the object's tag, a component beside it or a building profile above it decides.
 * IsDestroyOfType joins these tests into one question about a given ETerraObject.
 */
#include "client/toolkit/Tags.h"

#include "base/Enum.h"
#include "client/terrain/terra/TerraBuildingProfile.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "common/protocol/ETerraObject.h"

namespace Trelvane::Client
{
    namespace
    {
        // The word may stand anywhere in the name, but upper and lower case must match.
        bool Says(const Component& x, std::string_view word)
        {
            return x.Name().find(word) != std::string::npos;
        }
    }

    bool Tags::IsDestroy(const Component& x)
    {
        return x.GetObject().Tag == Destroy;
    }

    bool Tags::IsNoNavigation(const Component& x)
    {
        return x.GetObject().Tag == NoNavigation;
    }

    bool Tags::IsCube(const Component& x)
    {
        return Says(x, "_cube_");
    }

    bool Tags::IsIce(const Component& x)
    {
        return Says(x, "_boloto_");
    }

    bool Tags::IsFalling(const Component& x)
    {
        return Says(x, "_falling_");
    }

    bool Tags::IsColonn(const Component& x)
    {
        return Says(x, "1000");
    }

    bool Tags::IsCrash(const Component& x)
    {
        return Says(x, "crash");
    }

    bool Tags::IsSkala(const Component& x)
    {
        return Says(x, "dont_crash");
    }

    bool Tags::IsDecal(const Component& x)
    {
        return Says(x, "Decal");
    }

    bool Tags::IsFort(const Component& x)
    {
        return x.GetComponentAbove<TerraBuildingProfile>() != nullptr;
    }

    bool Tags::IsDestroyOfType(ETerraObject t, const Component& x)
    {
        switch (t)
        {
        case ETerraObject::Trigger: return x.GetComponent<TerraTriggerController>() != nullptr;
        // A name with "dont_crash" also contains "crash", so without the second test a blue rock
        // would pass as a brown one too.
        case ETerraObject::RockBrown: return IsCrash(x) && !IsSkala(x);
        case ETerraObject::RockBlue: return IsSkala(x);
        case ETerraObject::RockYellow: return IsFalling(x);
        case ETerraObject::Column: return IsColonn(x);
        case ETerraObject::Cube: return IsCube(x);
        // A kind without a rule above matches no object.
        default: return false;
        }
    }
}
