#pragma once

#include "platform/objects/Transform.h"

namespace Trelvane::Client
{
    // Where the hero goes who stops so far before it: beside the goal of a task, or at the rim of a ring out of which
    // enemies will come. There he hurries them, too, and is not in their midst.
    Vector3 PlaceAtGoal(const Transform& goal, float distance);
}
