#include "client/terrain/destroy/DestroySystem.h"

#include "client/terrain/destroy/DroidDestroyTimer.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/interface/Ring.h"
#include "platform/physics/Collider.h"
#include "platform/world/Decal.h"
#include "platform/world/FogMask.h"
#include "platform/world/Light.h"
#include "platform/world/LineRenderer.h"
#include "platform/world/OcclusionCulling.h"
#include "platform/world/ParticleSystem.h"
#include "platform/world/SpriteRenderer.h"

namespace Trelvane::Client
{
    RECORDS(DestroySystem)

    auto DestroySystem::OnPointerDownHandler(Vector2) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::OnPointerDownHandler(Vector2, const HitHandler&) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::OnPointerUpOrDragHandler(Vector2) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::OnClick(const Hit&) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::Click(Object&) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto DestroySystem::DoClick(Object&) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto DestroySystem::GostWallClick(Object&) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto DestroySystem::GetDelayTime() const -> float
    {
        NOT_BUILT_VALUE;
    }

    auto DestroySystem::ShowForDestroy() -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::ShowForDestroy(TerraDataBehaviour*, bool) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::DestroyStone(Object&, float) -> RoutineLink
    {
        NOT_BUILT_VALUE;
    }

    auto DestroySystem::DestroyBuilding(Link<BuildingFrontController>, float) -> Routine
    {
        NOT_BUILT;
        co_return;
    }

    auto DestroySystem::DestroyCrystallBuilding(TerraTriggerController&) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::DestroyTargetByDrone(const DestroyInfo&, const Ref<Building>&, float, bool) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::DronFlyAnimation(Vector3, float, float, bool, std::function<bool()>) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::ShowDestroyEffect(Object&, float) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::DestroyForVideo() -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::DestroyForVideo(Object&) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::FakeDestroyByDrones(std::vector<Link<Renderer>>, float, float) -> Routine
    {
        NOT_BUILT;
        co_return;
    }

    auto DestroySystem::DestroyTerraBlock(Object&, bool) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::DestroyTerraBlock(const DestroyInfo&, const Ref<Building>&) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::DestroyTerraBlocks(const std::vector<Object*>&) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::DestroyMany(Vector3, bool, const std::function<bool(const Hit&)>&) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::MoveDownAndDisable(Object&) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::YellowBlockFall(Collider&) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::FallFinish(Collider&, RigidBody&) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::TryGenerateTriggerBox(const Object&, float) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::ExplosionEffect(Vector3, float) -> void
    {
        NOT_BUILT;
    }

    auto DestroySystem::OnWake() -> void
    {
        I = this;
    }

    auto DestroySystem::OnEnable() -> void {}

    auto DestroySystem::OnDisable() -> void {}

    auto DestroySystem::OnFrame() -> void {}
}
