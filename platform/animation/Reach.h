#pragma once

#include "platform/objects/Transform.h"

namespace Trelvane::Platform
{
    // Turns the two upper joints of a limb so that its end comes to a point, or as near as its length allows. The
    // middle joint bends to the side to which it is bent already; that of a straight limb goes towards `pole`.
    void Reach(Transform& upper, Transform& middle, Transform& end, Vector3 target, float weight, Vector3 pole);

    // Turns a joint as its figure would have to turn from one direction towards a point; by at most that angle.
    void TurnTowards(Transform& joint, Vector3 ahead, Vector3 point, float weight, float mostAngle);
}
