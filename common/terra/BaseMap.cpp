#include "common/terra/BaseMap.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    BaseMap::BaseMap(int width, int height)
    {
        NOT_BUILT;
    }

    BaseMap::Cell BaseMap::GetTerra(const MapPos& pos) const
    {
        NOT_BUILT_VALUE;
    }

    BaseMap::Cell BaseMap::GetTerra(const TerraPos& pos) const
    {
        NOT_BUILT_VALUE;
    }

    BaseMap::Cell BaseMap::GetTerra(const Building& building) const
    {
        NOT_BUILT_VALUE;
    }

    BaseMap::Cell BaseMap::GetTerraOrNull(int x, int y) const
    {
        NOT_BUILT_VALUE;
    }

    BaseMap::Cells BaseMap::GetTerras(std::string_view owner) const
    {
        NOT_BUILT_VALUE;
    }

    BaseMap::Cells BaseMap::GetTerras(const Test& filter) const
    {
        NOT_BUILT_VALUE;
    }

    void BaseMap::ForAllTerras(std::string_view owner, const std::function<void(TerrainDataDescription&)>& action) const
    {
        NOT_BUILT;
    }

    void BaseMap::ForAllTerras(const std::function<void(TerrainDataDescription&)>& action) const
    {
        NOT_BUILT;
    }

    BaseMap::Cells BaseMap::GetNeighbours(int x, int y) const
    {
        NOT_BUILT_VALUE;
    }

    BaseMap::Cell BaseMap::GetEnemyTerraNearPlayer(std::string_view playerId, const Test& test) const
    {
        NOT_BUILT_VALUE;
    }

    BaseMap::Cells BaseMap::GetEnemyTerrasNearPlayer(std::string_view playerId) const
    {
        NOT_BUILT_VALUE;
    }

    BaseMap::Cell BaseMap::GetEnemyTerraNearPlayer(std::string_view playerId, int distance, const Test& test) const
    {
        NOT_BUILT_VALUE;
    }

    bool BaseMap::IsBoxOpen(std::string_view id) const
    {
        NOT_BUILT_VALUE;
    }

    std::string BaseMap::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
