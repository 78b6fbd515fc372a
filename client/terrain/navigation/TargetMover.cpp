/*
 * Moves a mark to the ground under the pointer when it is released. While enabled it listens to
 * two input events: a drag only sets a flag, which the next release uses up without moving the
 * mark. MoveTargetTo does the move itself and needs no tap.
 */
#include "client/terrain/navigation/TargetMover.h"

#include "base/Records.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/core/InputManager.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/RaycastExt.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    RECORDS(TargetMover)

    namespace
    {
        constexpr const char* Jump = "Play";

        // An empty list gives 0, so an empty BlockMask blocks nothing.
        LayerMask MaskOf(const std::vector<int>& layers)
        {
            LayerMask mask = 0;
            for (const int layer : layers)
                mask |= Platform::Layers::Mask(layer);
            return mask;
        }
    }

    void TargetMover::OnWake()
    {
        I = this;
        Animation->Speed = animationSpeed;
    }

    void TargetMover::OnEnable()
    {
        Listen(InputManager::OnPointerUpHandler, &TargetMover::MoveTarget);
        Listen(InputManager::OnDragHandler, &TargetMover::OnDragHandler);
    }

    void TargetMover::OnDragHandler(Vector2)
    {
        isDragged_ = true;
    }

    void TargetMover::MoveTarget(Vector2 pos)
    {
        constexpr float belowAllGround = -5.8F;

        // The flag is tested first and so reset at each release, whatever the other conditions
        // say; an old drag cannot swallow a later tap.
        if (std::exchange(isDragged_, false) || (InputManager::I && InputManager::I->IsPinched()) ||
            (CapsuleManager::I && CapsuleManager::I->IsActiveSelectPosition))
            return;
        const auto& layers = PlayerLinks::PlayerPosition.Y > belowAllGround ? groundLayer : downMask;
        const auto hit = Physics::Cast(RaycastExt::RaycastGetRay(pos), {.Layers = MaskOf(layers)});
        // The ray meets only the layers chosen above, so BlockMask matters just for layers that
        // are in both lists.
        if (hit && !(MaskOf(BlockMask) & Platform::Layers::Mask(hit->GetObject().Layer)))
            MoveTargetTo(hit->Point, true);
    }

    void TargetMover::MoveTargetTo(Vector3 targetPoint, bool showAnim)
    {
        GetTransform().SetPosition(targetPoint);
        if (showAnim)
            Animation->Play(Jump);
    }
}
