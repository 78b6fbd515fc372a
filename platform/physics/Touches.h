#pragma once

#include <map>

#include "platform/physics/Collider.h"

namespace Trelvane::Platform
{
    // Who touches whom, and the calls that tell of it (ContactHandlers.h).
    class Touches
    {
    public:
        // In a step of the physics: the two touch. The normal leads away from the second; the speed is the second's,
        // seen from the first.
        void Note(Collider& first, Collider& second, Vector3 point, Vector3 normal, Vector3 speed);

        // After it: calls for those who have begun to touch, and those who no longer do.
        void Tell();

        // One is switched off: whoever touches it hears of that at once.
        void Forget(Collider& collider);

    private:
        struct Touch
        {
            Link<Collider> First, Second;
            Vector3 Point, Normal, Speed;
            int Seen = 0; // the latest step
            bool IsTold = false;
        };

        static void TellBegin(const Touch& touch);
        static void TellEnd(const Link<Collider>& own, const Link<Collider>& other);

        std::map<std::pair<int, int>, Touch> touches_; // by the numbers of the two
        int step_ = 1;
    };
}
