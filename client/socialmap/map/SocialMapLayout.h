#pragma once

#include "common/social/map/EBiom.h"
#include "platform/maths/Vector3.h"

// Where things stand on the drawn map. All of it follows from the ways of the monsters, which are the rules' own.
// The map's plane leans away from the eye: what lies further up lies further back.
namespace Trelvane::Client::SocialMapLayout
{
    constexpr int PlacesInSite = 12;

    Vector3 OnPlane(float x, float y);
    float PlaneDepth(float y); // z of a point of the plane

    Vector3 Building(EBiom biom); // its foot
    Vector3 Biom(EBiom biom);     // of its signs, above the building
    Vector3 Player(int site, int place);
}
