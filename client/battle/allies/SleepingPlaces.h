#pragma once

#include "platform/maths/Vector3.h"
#include "platform/objects/Object.h"

namespace Trelvane::Client
{
    // Where those lie who sleep beside the start of a chapter's map, each below the given object. A hero who falls
    // wakes in the place of one of them.
    struct SleepingPlaces
    {
        static bool IsAtRuin(Vector3 place); // somebody has to get there to restore it
        static void Lay(Object& sleepers);
        static void KeepFree(const Object& sleepers); // they move out of what has been built on them
        static Vector3 Take(Object& sleepers);        // where to wake
    };
}
