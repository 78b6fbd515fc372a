#include "client/battle/buildings/DisableTriggersInRadiusController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/terra/TerrainDataDescription.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    RECORDS(DisableTriggersInRadiusController)

    void DisableTriggersInRadiusController::OnStart()
    {
        const auto* terra = ServerComponentsExt::GetTerra(GetTransform().Position());
        if (!terra)
            return;
        if (SceneComponentsExt::IsNotNullAndActive(terra->ColorTerra))
            return DisableTriggers();
        GameEvents::OnTerraCaptured.Add(
            this,
            [this](const Ref<TerrainDataDescription>& captured)
            {
                if (ClientPositionExt::IsOnLand(captured->GetPosition(), GetTransform().Position()))
                    DisableTriggers();
            });
    }

    // Triggers choose their blocks by name.
    void DisableTriggersInRadiusController::DisableTriggers()
    {
        constexpr std::array kinds{"crash", "_boloto_", "_cube_"};

        for (const auto* block : Physics::Touching(GetTransform().Position(), DisableTriggersRadius,
                                                   {.Layers = static_cast<LayerMask>(Layers::TerraMask)}))
            if (auto& name = block->GetObject().Name;
                std::ranges::any_of(kinds, [&](const char* kind) { return name.find(kind) != std::string::npos; }))
                name = "BlockedBySpecBuild";
    }
}
