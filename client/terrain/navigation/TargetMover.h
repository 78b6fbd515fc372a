#pragma once

#include <string>
#include <vector>

#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class ClipPlayer;
}

namespace Trelvane::Client
{
    // The mark that jumps to where the player taps the ground.
    struct TargetMover final : Component
    {
        static inline Link<TargetMover> I;

        float animationSpeed = 4;
        std::vector<int> groundLayer; // numbers of layers
        std::vector<int> downMask;    // the same while the hero is deep below the ground
        std::vector<int> BlockMask;
        Required<ClipPlayer> Animation;

        FIELDS_AFTER(Component, animationSpeed, groundLayer, downMask, BlockMask, Animation)

        void MoveTarget(Vector2 pos);
        void MoveTargetTo(Vector3 targetPoint, bool showAnim);
        void OnDragHandler(Vector2 delta);

        void OnWake() override;
        void OnEnable() override;

    private:
        bool isDragged_ = false;
    };
}
