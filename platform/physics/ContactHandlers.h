#pragma once

#include "platform/maths/Vector3.h"

namespace Trelvane::Platform
{
    class Collider;

    // Components derive from what they want to hear. Calls come after a step of the physics, to the objects of the two
    // colliders and of their bodies, as far as these are active. Two colliders are noticed when one of them has a body
    // or has ever moved. Every coming is followed by a going, also when the other one is switched off or destroyed.
    class ITriggerHandler
    {
    public:
        virtual void OnTriggerEnter(Collider& /*other*/) {}
        virtual void OnTriggerLeave(Collider& /*other*/) {}

    protected:
        ~ITriggerHandler() = default;
    };

    struct Contact
    {
        Collider& Own;
        Collider& Other;
        Vector3 Point;
        Vector3 Normal; // away from the other one
        Vector3 Speed;  // of the other one as seen from here, before they met
    };

    class IContactHandler
    {
    public:
        virtual void OnContactBegin(const Contact&) {}
        virtual void OnContactEnd(Collider& /*other*/) {}

    protected:
        ~IContactHandler() = default;
    };
}
