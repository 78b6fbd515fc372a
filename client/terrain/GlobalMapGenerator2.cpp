/*
 * Looks up the cell of the location map at a coordinate in Maps, whose outer index is x and inner
 * index is y.
 */
#include "client/terrain/GlobalMapGenerator2.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/terrain/TerraDataBehaviour.h"

namespace Trelvane::Client
{
    RECORDS(GlobalMapGenerator2)

    void GlobalMapGenerator2::OnLoad(const Ref<Common::BaseTerra>&)
    {
        NOT_BUILT;
    }

    void GlobalMapGenerator2::OnLoad()
    {
        NOT_BUILT;
    }

    void GlobalMapGenerator2::OnMapNotLoad()
    {
        NOT_BUILT;
    }

    void GlobalMapGenerator2::GenerateOrLoadGlobalMap()
    {
        NOT_BUILT;
    }

    void GlobalMapGenerator2::OnLoad(const Ref<Common::TerrainDataDescription>&)
    {
        NOT_BUILT;
    }

    void GlobalMapGenerator2::ChangeBoss(const Common::BossComand&)
    {
        NOT_BUILT;
    }

    void GlobalMapGenerator2::RefreshBordres()
    {
        NOT_BUILT;
    }

    void GlobalMapGenerator2::InitPlayerPosition()
    {
        NOT_BUILT;
    }

    TerraDataBehaviour* GlobalMapGenerator2::GetTerraByCooOrNull(int x, int y) const
    {
        // A negative coordinate turns into a huge unsigned number, so the one upper bound check
        // covers both ends: x = -1 fails against Maps.size(). The row is checked against its own
        // column, after the column, so columns may differ in length and an empty map gives
        // nullptr.
        const auto column = static_cast<size_t>(x), row = static_cast<size_t>(y);
        return column < Maps.size() && row < Maps[column].size() ? Maps[column][row].Get() : nullptr;
    }

    void GlobalMapGenerator2::SetRandomMaterials(bool)
    {
        NOT_BUILT;
    }
}
