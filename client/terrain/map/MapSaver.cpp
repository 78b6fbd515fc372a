/*
 * Copies a generated map into a BaseMap for saving, cell by cell.
 */
#include "client/terrain/map/MapSaver.h"

#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "common/terra/BaseMap.h"

namespace Trelvane::Client
{
    BaseMap MapSaver::ToSave(const GlobalMapGenerator2& map)
    {
        // An empty map has no first column to measure, so its height is taken as zero.
        const auto& columns = map.Maps;
        BaseMap saved(static_cast<int>(columns.size()), columns.empty() ? 0 : static_cast<int>(columns[0].size()));
        for (size_t x = 0; x < columns.size(); ++x)
            for (size_t y = 0; y < columns[x].size(); ++y)
                if (columns[x][y])
                    saved.Maps[x][y] = columns[x][y]->Data;
        return saved;
    }
}
