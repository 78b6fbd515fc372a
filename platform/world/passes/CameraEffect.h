#pragma once

#include "platform/objects/Component.h"
#include "platform/world/passes/EffectChain.h"

namespace Trelvane::Platform
{
    class Camera;

    // Changes the whole picture of the camera on its object, after the effects that are listed before it.
    class CameraEffect : public Component
    {
    public:
        FIELDS_AFTER(Component)

        virtual void Change(EffectChain& chain, const Camera& camera) = 0;
        virtual bool ReadsDepth() const { return false; }
    };
}
