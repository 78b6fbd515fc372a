/*
 * Stores a location map as columns of cells and finds cells by place, by owner or by their
 * distance from a player's land. Most searches rest on GetTerras with a filter, which skips empty
 * slots, and on GetNeighbours, which drops places without a cell. The results are refs to the
 * grid's own cells, so a change made through them changes the map.
 */
#include "common/terra/BaseMap.h"

#include <algorithm>
#include <cstdlib>

#include <fmt/format.h>

#include "common/terra/positions/PositionExt.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    // Makes the slots but no cells: each one stays empty until it is filled. Negative sizes are
    // not allowed, as the casts would turn them into enormous ones.
    BaseMap::BaseMap(int width, int height)
        : Width(width), Height(height), Maps(static_cast<size_t>(width), Cells(static_cast<size_t>(height)))
    {
    }

    // Throws std::out_of_range outside the grid, also for negative coordinates, which the cast
    // makes huge. Inside it the result can still be empty, where a slot has no cell.
    BaseMap::Cell BaseMap::GetTerra(const MapPos& pos) const
    {
        return Maps.at(static_cast<size_t>(pos.X)).at(static_cast<size_t>(pos.Y));
    }

    BaseMap::Cell BaseMap::GetTerra(const TerraPos& pos) const
    {
        return GetTerra(PositionExt::GetMapPos(pos));
    }

    BaseMap::Cell BaseMap::GetTerra(const Building& building) const
    {
        return GetTerra(PositionExt::GetMapPos(building));
    }

    BaseMap::Cell BaseMap::GetTerraOrNull(int x, int y) const
    {
        // A received grid may be smaller than its size says.
        if (IsOutOfMap(x, y) || static_cast<size_t>(x) >= Maps.size())
            return nullptr;
        const auto& column = Maps[static_cast<size_t>(x)];
        return static_cast<size_t>(y) < column.size() ? column[static_cast<size_t>(y)] : nullptr;
    }

    BaseMap::Cells BaseMap::GetTerras(std::string_view owner) const
    {
        return GetTerras([owner](const auto& terra) { return terra.Owner == owner; });
    }

    BaseMap::Cells BaseMap::GetTerras(const Test& filter) const
    {
        Cells found;
        for (const auto& column : Maps)
            for (const auto& terra : column)
                if (terra && filter(*terra))
                    found.push_back(terra);
        return found;
    }

    // The cells are collected before the first action runs, so an action may change owners without
    // disturbing the walk.
    void BaseMap::ForAllTerras(std::string_view owner, const std::function<void(TerrainDataDescription&)>& action) const
    {
        for (const auto& terra : GetTerras(owner))
            action(*terra);
    }

    // Walks the grid itself, so the action must not add or remove columns or slots.
    void BaseMap::ForAllTerras(const std::function<void(TerrainDataDescription&)>& action) const
    {
        for (const auto& column : Maps)
            for (const auto& terra : column)
                if (terra)
                    action(*terra);
    }

    BaseMap::Cells BaseMap::GetNeighbours(int x, int y) const
    {
        Cells near;
        for (const auto& pos : PositionExt::MakeNearCoordsSetBorders(x, y))
            if (auto terra = GetTerraOrNull(pos))
                near.push_back(std::move(terra));
        return near;
    }

    // Tries the player's cells in random order and returns the first fitting neighbour of the one
    // drawn. The loop relies on PeekRandom taking the drawn cell out of the candidates; otherwise
    // it would never end for a player without a fitting neighbour.
    BaseMap::Cell BaseMap::GetEnemyTerraNearPlayer(std::string_view playerId, const Test& test) const
    {
        auto candidates = GetTerras(playerId);
        while (!candidates.empty())
        {
            const auto own = MathExtensions::PeekRandom(candidates);
            for (const auto& terra : GetNeighbours(own->X, own->Y))
                if (terra->Owner != playerId && test(*terra))
                    return terra;
        }
        return nullptr;
    }

    BaseMap::Cells BaseMap::GetEnemyTerrasNearPlayer(std::string_view playerId) const
    {
        Cells found;
        // A cell that touches two of the player's cells comes up twice, hence the search in what
        // was already found. Nobody's land counts as well, since its owner differs too.
        for (const auto& own : GetTerras(playerId))
            for (const auto& terra : GetNeighbours(own->X, own->Y))
                if (terra->Owner != playerId && std::ranges::find(found, terra) == found.end())
                    found.push_back(terra);
        return found;
    }

    BaseMap::Cell BaseMap::GetEnemyTerraNearPlayer(std::string_view playerId, int distance, const Test& test) const
    {
        if (distance <= 0)
            return nullptr;
        const auto own = GetTerras(playerId);
        const auto isAtDistance = [&](const TerrainDataDescription& terra)
        {
            return std::ranges::any_of(own,
                                       [&](const auto& other)
                                       {
                                           const int x = std::abs(other->X - terra.X), y = std::abs(other->Y - terra.Y);
                                           // From a cell at (5, 5) with distance 2, (7, 5) and (7,
                                           // 6) fit, while (7, 7) is a corner with x = y = 2. One
                                           // such cell of the player is enough, even if another
                                           // lies nearer.
                                           return std::max(x, y) == distance && x != y;
                                       });
        };
        for (const auto& terra : GetTerras([&](const auto& terra) { return terra.Owner != playerId && test(terra); }))
            if (isAtDistance(*terra))
                return terra;
        return nullptr;
    }

    bool BaseMap::IsBoxOpen(std::string_view id) const
    {
        return std::ranges::find(OpenBoxes, id) != OpenBoxes.end();
    }

    std::string BaseMap::ToString() const
    {
        // Counts slots, also empty ones, and can differ from Width * Height in a received grid.
        size_t slots = 0;
        for (const auto& column : Maps)
            slots += column.size();
        return fmt::format("Maps={0} [{1}, {2}]", slots, Width, Height);
    }
}
