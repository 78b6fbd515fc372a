/*
 * Renames the blocks around a building so that triggers, which go by block names, no longer find
 * them. OnStart waits until the terra under the building shows its coloured model, and
 * DisableTriggers then renames what lies within the radius.
 */
#include "client/battle/buildings/DisableTriggersInRadiusController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    RECORDS(DisableTriggersInRadiusController)

    // A terra that is taken gets its blocks only when its new look is ready.
    void DisableTriggersInRadiusController::OnStart()
    {
        constexpr float pause = 1;

        // The terra is looked up anew at each test, as it may not exist yet when the building
        // starts; a missing one just means waiting on.
        const auto hasBlocks = [this]
        {
            const auto* terra = ServerComponentsExt::GetTerra(GetTransform().Position());
            return terra && SceneComponentsExt::IsNotNullAndActive(terra->ColorTerra);
        };
        Dock::DoWhen(this, hasBlocks, [this] { DisableTriggers(); }, Seconds{pause});
    }

    // Triggers choose their blocks by name.
    void DisableTriggersInRadiusController::DisableTriggers()
    {
        // A kind may stand anywhere in the name, in just this case: "big_cube_2" matches, "Crash"
        // does not.
        constexpr std::array kinds{"crash", "_boloto_", "_cube_"};

        // The name is taken by reference, so the assignment changes the block itself. The new name
        // contains none of the kinds, so a second pass would leave it alone.
        for (const auto* block : Physics::Touching(GetTransform().Position(), DisableTriggersRadius,
                                                   {.Layers = static_cast<LayerMask>(Layers::TerraMask)}))
            if (auto& name = block->GetObject().Name;
                std::ranges::any_of(kinds, [&](const char* kind) { return name.find(kind) != std::string::npos; }))
                name = "BlockedBySpecBuild";
    }
}
