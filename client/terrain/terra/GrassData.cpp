/*
 * Clones a random template of the wanted kind under a parent, without rotation.
 */
#include "client/terrain/terra/GrassData.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(GrassData)

    Object* GrassData::Create(EGrass type, Object& parent, Vector3 position, float height) const
    {
        const auto& kinds = type == EGrass::Podval ? PodvalG : type == EGrass::Korniz ? KornizG : Grasses;
        // Zero means that the position keeps its own Y, so a height of exactly zero must come in
        // through the position.
        if (height != 0)
            position.Y = height;
        return Clone(Chance::Source().Pick(kinds), {.Parent = &parent, .Position = position, .Rotation = Quaternion()});
    }
}
