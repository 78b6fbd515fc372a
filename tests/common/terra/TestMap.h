/*
 * Builds small battle maps and buildings for the tests of this folder. MakeMap turns rows of text
 * into cells, seats Ann and Bob and keeps their land counters in step with the drawing.
 * MakeBuilding makes a building that the caller then adds to the map.
 */
#pragma once

#include <string>
#include <vector>

#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    inline const std::string Ann(32, 'a'); // ids of players are that long
    inline const std::string Bob(32, 'b');

    // A small map from text, row by row. '.': land, '9': filler, 'C': castle, 'M': microscope, 'S': start,
    // ' ': nothing there; 'A' and 'B' are land of Ann and Bob, who hold it.
    inline Ref<BaseTerra> MakeMap(const std::vector<std::string>& rows)
    {
        auto map = MakeRef<BaseTerra>();
        map->_id = "map";
        // The first row sets the width, so there must be at least one row and the others must be
        // as long.
        map->Map = BaseMap(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()));
        // Both players are seated even if the drawing gives them no land.
        for (const auto& id : {Ann, Bob})
        {
            map->Players.push_back(MakeRef<TerraPlayer>());
            map->Players.back()->_id = id;
        }
        for (int y = 0; y < map->Map.Height; ++y)
            for (int x = 0; x < map->Map.Width; ++x)
            {
                const char sign = rows[static_cast<size_t>(y)][static_cast<size_t>(x)];
                if (sign == ' ')
                    continue;
                // Any other sign, including A and B, becomes plain land.
                const auto* id = sign == '9'   ? "999-0-0-0_D"
                                 : sign == 'C' ? "0-0-0-0_B1_Silver"
                                 : sign == 'M' ? "4L-5P-14P-0_K3_Silver"
                                 : sign == 'S' ? "0-0-0-0_C4_2"
                                               : "0-0-0-0_C4";
                auto terra = MakeRef<TerrainDataDescription>(id);
                terra->X = x;
                terra->Y = y;
                if (sign == 'A' || sign == 'B')
                {
                    terra->SetOwnerCapture(sign == 'A' ? Ann : Bob);
                    // Setting the owner here does not go through CaptureTerra, so the count is
                    // raised by hand; later captures are checked against it.
                    ++map->GetPlayer(terra->Owner)->Counters.TerraCount;
                }
                // Cells are stored by column first, the reverse of the text, which is read by row.
                map->Map.Maps[static_cast<size_t>(x)][static_cast<size_t>(y)] = terra;
            }
        return map;
    }

    // The position is in world units, not cells: with cells 30 wide, x = 60 is the third column.
    // An empty owner means nobody's building.
    inline Ref<Building> MakeBuilding(EBuilding id, const std::string& owner = Ann, int x = 0, int z = 0)
    {
        auto building = MakeRef<Building>();
        building->Id = id;
        building->Owner = owner;
        building->X = x;
        building->Z = z;
        building->HP = 1;
        return building;
    }
}
