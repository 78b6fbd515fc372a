#pragma once

#include "platform/maths/Color.h"
#include "platform/objects/Component.h"
#include "platform/world/DrawList.h"

namespace Trelvane::Platform
{
    // Where something stands before its object, the object is seen through it, unlit. Others who have one never count
    // as in the way, unless it comes first; with a clear colour that is all it does.
    class Silhouette final : public Component
    {
    public:
        FIELDS_AFTER(Component, Color, IsFirst)

        Platform::Color Color{0, 1, 1};
        bool IsFirst = false;

        void OnEnable() override;
        void OnDisable() override;

        // Over all solid things that were drawn into the present framebuffer, whose depths it reads.
        static void DrawAll(const Camera& camera, DrawList& list);
    };
}
