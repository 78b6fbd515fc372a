#include "client/terrain/triggers/MaterialMigatel.h"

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
    RECORDS(MaterialMigatel)

    auto MaterialMigatel::TryStartActivation(float, std::function<bool()>, std::function<void()>) -> void
    {
        NOT_BUILT;
    }

    auto MaterialMigatel::SetMaterial(const Ref<Material>&) -> void
    {
        NOT_BUILT;
    }

    auto MaterialMigatel::ResetMaterial() -> void
    {
        NOT_BUILT;
    }

    auto MaterialMigatel::MaterialMiganie() -> void
    {
        NOT_BUILT;
    }

    auto MaterialMigatel::MaterialMiganie(const Ref<Material>&) -> void
    {
        NOT_BUILT;
    }

    auto MaterialMigatel::ShowIfNear() -> void
    {
        NOT_BUILT;
    }

    auto MaterialMigatel::ShowIfNear(const Ref<Material>&) -> void
    {
        NOT_BUILT;
    }

    auto MaterialMigatel::OnWake() -> void {}

    auto MaterialMigatel::OnDisable() -> void {}
}
