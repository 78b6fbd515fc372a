#include "client/terrain/map/GlobalMapGenerator2.h"

#include "client/core/player/PlayerModel.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/terra/positions/PositionExt.h"

namespace Trelvane::Client
{
    namespace
    {
        template <class Cells>
        GlobalMapGenerator2::Terras Present(const GlobalMapGenerator2& map, const Cells& cells)
        {
            GlobalMapGenerator2::Terras terras;
            for (const MapPos& cell : cells)
                if (auto* terra = map.GetTerraByCooOrNull(cell.X, cell.Y))
                    terras.push_back(terra);
            return terras;
        }
    }

    TerraDataBehaviour* GlobalMapGenerator2::GetTerraByCooOrNull(int x, int y) const
    {
        const auto column = static_cast<size_t>(x), row = static_cast<size_t>(y);
        return column < Maps.size() && row < Maps[column].size() ? Maps[column][row].Get() : nullptr;
    }

    GlobalMapGenerator2::Terras GlobalMapGenerator2::GetMapsList() const
    {
        Terras terras;
        ForAllTerras([&terras](TerraDataBehaviour& terra) { terras.push_back(&terra); });
        return terras;
    }

    void GlobalMapGenerator2::ForAllTerras(const TerraAction& action) const
    {
        for (const auto& column : Maps)
            for (const auto& terra : column)
                if (terra)
                    action(*terra);
    }

    void GlobalMapGenerator2::ForAllTerras(std::string_view owner, const TerraAction& action) const
    {
        for (auto* terra : GetPlayerTerras(owner))
            action(*terra);
    }

    GlobalMapGenerator2::Terras GlobalMapGenerator2::GetTerrasNearCoords(int x, int y) const
    {
        return Present(*this, PositionExt::MakeNearCoordsSet(x, y));
    }

    GlobalMapGenerator2::Terras GlobalMapGenerator2::GetTerrasBordersCoords(int x, int y) const
    {
        return Present(*this, std::array{MapPos(x - 1, y), MapPos(x + 1, y), MapPos(x, y - 1), MapPos(x, y + 1)});
    }

    std::array<TerraDataBehaviour*, 9> GlobalMapGenerator2::GetTerras(const Neighbourhood& coordSet) const
    {
        std::array<TerraDataBehaviour*, 9> terras{};
        std::ranges::transform(coordSet, terras.begin(),
                               [this](const MapPos& cell) { return GetTerraByCooOrNull(cell.X, cell.Y); });
        return terras;
    }

    std::array<bool, 9> GlobalMapGenerator2::GetCapturedTerras(const Neighbourhood& coordSet,
                                                               std::string_view owner) const
    {
        std::array<bool, 9> areHis{};
        std::ranges::transform(GetTerras(coordSet), areHis.begin(),
                               [owner](const auto* terra) { return terra && terra->Data->Owner == owner; });
        return areHis;
    }

    GlobalMapGenerator2::Terras GlobalMapGenerator2::GetPlayerTerras() const
    {
        return GetPlayerTerras(PlayerModel::Id());
    }

    GlobalMapGenerator2::Terras GlobalMapGenerator2::GetPlayerTerras(std::string_view id) const
    {
        auto terras = GetMapsList();
        std::erase_if(terras, [id](const auto* terra) { return terra->Data->Owner != id; });
        return terras;
    }

    bool GlobalMapGenerator2::IsNearPlayer(const MapPos& pos)
    {
        return pos == PlayerLinks::PlayerMapPos();
    }

    bool GlobalMapGenerator2::IsNearPlayer(Vector3 point)
    {
        return IsNearPlayer(ClientPositionExt::GetMapPos(point));
    }

    TerraDataBehaviour* GlobalMapGenerator2::GetNearestTerraWithTag(ETerraTag place, std::string_view owner) const
    {
        const auto landing = PlayerModel::I->Landing();
        if (!landing)
            return nullptr;
        auto terras = GetPlayerTerras(owner);
        std::erase_if(terras, [place](const auto* terra) { return !terra->GetTerraTag(place); });
        const auto farthest = std::ranges::max_element(terras, {}, [home = landing->GetMapPos()](const auto* terra)
                                                       { return home.GetMapDistance(*terra->Data); });
        return farthest == terras.end() ? nullptr : *farthest;
    }
}
