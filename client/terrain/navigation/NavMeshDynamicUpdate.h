#pragma once

#include "client/terrain/navigation/NavMeshSourceTag.h"
#include "platform/maths/Matrix.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Watches something walkable that may be pushed about, and tells the mesh and the server where it has gone.
    struct NavMeshDynamicUpdate final : Component
    {
        static constexpr float UpdateAfterTime = 2;

        Link<NavMeshSourceTag> Owner; // none: the one on its object

        FIELDS_AFTER(Component, Owner)

        void OnStart() override;
        void OnFrame() override;

    private:
        Matrix matrix_;
        float lastTime_ = 0;
    };
}
