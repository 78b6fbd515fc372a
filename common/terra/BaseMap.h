#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/terra/TerrainDataDescription.h"

namespace Trelvane::Common
{
    // The grid of cells of a location map. Scans go column by column, each from the top down.
    struct BaseMap
    {
        using Cell = Ref<TerrainDataDescription>;
        using Cells = std::vector<Cell>;
        using Test = std::function<bool(const TerrainDataDescription&)>;

        int Width = 0;
        int Height = 0;
        std::vector<TerraPos> StartPos; // fixed landing points, if any
        std::vector<Cells> Maps;        // [x][y]; empty: no cell there, or a destroyed one
        std::vector<std::string> OpenBoxes;

        FIELDS(Width, Height, StartPos, Maps, OpenBoxes)

        BaseMap() = default;
        BaseMap(int width, int height);

        // The cell at a place inside the grid.
        Cell GetTerra(const MapPos& pos) const;
        Cell GetTerra(const TerraPos& pos) const;
        Cell GetTerra(const Building& building) const;

        // The cell, or nothing outside the grid.
        Cell GetTerraOrNull(int x, int y) const;
        Cell GetTerraOrNull(const MapPos& pos) const { return GetTerraOrNull(pos.X, pos.Y); }

        bool IsOutOfMap(int x, int y) const { return x < 0 || y < 0 || x >= Width || y >= Height; }
        bool IsOnBorderOfMap(int x, int y) const { return x == 0 || y == 0 || x == Width - 1 || y == Height - 1; }

        // An empty owner is nobody's land.
        Cells GetTerras(std::string_view owner) const;
        Cells GetTerras(const Test& filter) const;
        Cells GetFreeTerras() const { return GetTerras(std::string_view()); }

        void ForAllTerras(std::string_view owner, const std::function<void(TerrainDataDescription&)>& action) const;
        void ForAllTerras(const std::function<void(TerrainDataDescription&)>& action) const;

        // The four cells beside a place, without those that do not exist: above, below, right, left.
        Cells GetNeighbours(int x, int y) const;

        // A cell beside the player's land that is not his and passes the test, or none.
        Cell GetEnemyTerraNearPlayer(std::string_view playerId, const Test& test) const;
        Cells GetEnemyTerrasNearPlayer(std::string_view playerId) const;
        // The first one that has a cell of the player at exactly this distance, corners of the square not counted.
        Cell GetEnemyTerraNearPlayer(std::string_view playerId, int distance, const Test& test) const;

        bool IsBoxOpen(std::string_view id) const;
        void BoxOpen(const std::string& id) { OpenBoxes.push_back(id); }

        std::string ToString() const;
    };
}
