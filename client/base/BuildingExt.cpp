/*
 * Leads from a building's data to its controller in the scene.
 */
#include "client/base/BuildingExt.h"

#include "base/NotBuilt.h"
#include "client/base/BuildingFrontController.h"
#include "common/terra/buildings/Building.h"

namespace Trelvane::Client
{
    BuildingFrontController* BuildingExt::GetView(const Common::Building& building)
    {
        // The cast isn't checked: View must hold a BuildingFrontController or null.
        return static_cast<BuildingFrontController*>(building.View);
    }

    float BuildingExt::IsReverseCherep(const Common::ReverseAttack&, const Common::TerraPlayer&)
    {
        NOT_BUILT_VALUE;
    }
}
