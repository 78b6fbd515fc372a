#pragma once

#include "common/protocol/requests/DestroyRequest.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // One thing of the terrain that a drone is sent to.
    struct DestroyInfo
    {
        Vector3 Pos; // where the drone works
        Link<Object> Target;
        DestroyRequest Request;

        explicit DestroyInfo(Object& target);

        int GetDestroyCost() const { return Request.GetDestroyCost(); }

        static DestroyRequest GetDestroyRequest(const Object& target);
        static DestroyRequest GetDestroyTerraRequest(const Object& target); // whatever trigger sits on it
        static ETerraObject GetDestroyType(const Transform& target);
        static bool IsDestroyByDron(const Component& thing, int dronForm);
    };
}
