#include "client/terrain/triggers/TerraTriggerController.h"

#include "client/terrain/destroy/DroidDestroyTimer.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/MaterialMigatel.h"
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
    RECORDS(TerraTriggerController)

    auto TerraTriggerController::Create(ETerraTrigger, Vector3, float) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraTriggerController::CreateStorage(ETerraTrigger, Vector3) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraTriggerController::CreateGolds(const MapPos&, int) -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::CreateRandom() -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraTriggerController::Load(const Ref<TerraTrigger>&) -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::Zaraza(ETerraTrigger, const BlockTest&) -> Ref<TerraTrigger>
    {
        NOT_BUILT_VALUE;
    }

    auto TerraTriggerController::GetTriggersInRadius(Vector3, float) -> List
    {
        NOT_BUILT_VALUE;
    }

    auto TerraTriggerController::GetTriggersOnLand(const MapPos&, ETerraTrigger) -> List
    {
        NOT_BUILT_VALUE;
    }

    auto TerraTriggerController::RemoveInRadius(const TerraPos&, int, ETerraTrigger) -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::NoTrigger(const Component&) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraTriggerController::TriggerRoot() -> Object*
    {
        NOT_BUILT_VALUE;
    }

    auto TerraTriggerController::DropBox(Vector3, Quaternion, ECollection, const TerraPos*) -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::Remove() -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::GrowTest() -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraTriggerController::ShowButton() -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::RemoveGoldButton() -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::EnableTrigger(bool) -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::GetMigatel() -> MaterialMigatel&
    {
        NOT_BUILT;
        return GetObject().GetOrAddComponent<MaterialMigatel>();
    }

    auto TerraTriggerController::AddSurfaceParticles(const ParticleSystem*, Object&) -> ParticleSystem*
    {
        NOT_BUILT_VALUE;
    }

    auto TerraTriggerController::ToString() const -> std::string
    {
        NOT_BUILT_VALUE;
    }

    auto TerraTriggerController::Take() -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::TakeCorutine(ITriggerTaker&) -> Routine
    {
        NOT_BUILT;
        co_return;
    }

    auto TerraTriggerController::TakeCollectionBase(Vector3, Quaternion) -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::GetTakeAnimation() const -> ESpecialAnimation
    {
        NOT_BUILT_VALUE;
    }

    auto TerraTriggerController::OpenKey(bool) -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::DestroyByDron() -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::ShowTakeEffekt(Animator*) -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::TakeCollection(const Transform&) -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::AddGoldButton() -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::RareUpdate() -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::OnStart() -> void {}

    auto TerraTriggerController::OnPhysicsStep() -> void {}

    auto TerraTriggerController::OnDestroy() -> void {}

    auto TerraTriggerController::RemoveTakenButton() -> void
    {
        NOT_BUILT;
    }

    auto TerraTriggerController::ReportTaken() const -> void
    {
        NOT_BUILT;
    }
}
