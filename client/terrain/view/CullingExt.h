#pragma once

#include "platform/maths/Quaternion.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class OcclusionCulling;
}

namespace Trelvane::Client
{
    // Leaves out what the camera over the map can't see, and looks harder for it while the camera moves.
    struct CullingExt final : Component
    {
        static inline Link<CullingExt> I;

        Required<OcclusionCulling> Culling;

        FIELDS_AFTER(Component, Culling)

        void SwitchCulling(bool enable);
        void SwitchCulling(); // anew, for the present view
        void SetUpdateSpeedFromCameraPos();

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

    private:
        Vector3 oldPos_;
        Quaternion oldRot_;
        int jobsNeed_ = 0;
    };
}
