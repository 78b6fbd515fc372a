#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "common/terra/generation/MapTerraInfoForGeneration.h"

namespace Trelvane::Common
{
    // The working grid of the map generator.
    struct GeneratedMapData
    {
        using Piece = std::optional<MapTerraInfoForGeneration>;

        static constexpr const char* TunnelSide = "777";
        static constexpr const char* NothingSide = "100";

        int Width = 0;
        int Height = 0;
        std::vector<std::vector<Piece>> Map; // [x][y]

        GeneratedMapData() = default;
        GeneratedMapData(int width, int height);

        Piece& At(int x, int y) { return Map[static_cast<size_t>(x)][static_cast<size_t>(y)]; }
        const Piece& At(int x, int y) const { return Map[static_cast<size_t>(x)][static_cast<size_t>(y)]; }
        const MapTerraInfoForGeneration* GetTerraOrNull(int x, int y) const;
        bool IsOutOfMap(int x, int y) const { return x < 0 || y < 0 || x >= Width || y >= Height; }
        bool IsOnBorderOfMap(int x, int y) const { return x == 0 || y == 0 || x + 1 == Width || y + 1 == Height; }

        // What faces a place from the north, east, south and west: the neighbour's edge, "777" for a tunnel or the
        // next place of one, "100" for nothing.
        std::array<std::string, 4> GetSides(int x, int y, int nextx, int nexty) const;
    };
}
