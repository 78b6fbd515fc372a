#pragma once

#include <cstdint>

#include "platform/maths/Vector3.h"

namespace Trelvane::Platform
{
    // What the game asks of the machine that it runs on.
    class Device
    {
    public:
        static void Vibrate(); // where it can

        // ---- memory ----

        static int64_t MemoryInUse(); // in bytes
        static void FreeMemory();     // drops what nobody holds
        static int FreeCount();       // how often that was done
    };

    // How the device is held and moved. One without sensors lies still: all is zero.
    class Sensors
    {
    public:
        static bool HasGyroscope() { return false; }
        static Vector3 Attitude() { return {}; } // angles in degrees
        static Vector3 Gravity() { return {}; }
        static Vector3 Acceleration() { return {}; }
        static float Interval() { return 0; } // seconds between two measures
    };
}
