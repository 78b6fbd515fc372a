#pragma once

namespace Trelvane::Common
{
    struct BaseMap;
}

namespace Trelvane::Client
{
    struct GlobalMapGenerator2;

    struct MapSaver
    {
        static BaseMap ToSave(const GlobalMapGenerator2& map); // with the terras' own records, not copies
    };
}
