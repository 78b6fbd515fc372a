#pragma once

#include <vector>

#include "base/Ref.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct BaseTerra;
    struct BossComand;
    struct TerrainDataDescription;
}

namespace Trelvane::Client
{
    struct TerraDataBehaviour;

    // Builds the scene of the location map and keeps it as the server says.
    struct GlobalMapGenerator2 : Platform::Component
    {
        enum class ETestLoad
        {
            FromJson,
            Captured,
            Uncaptured,
            Terra1k,
            Terra2k,
            FullTest,
            Gray,
            Color
        };

        static inline ETestLoad LoadType{}; // of a map for developers
        static inline Platform::Link<GlobalMapGenerator2> I;
        static inline Ref<Common::BaseTerra> Model; // the loaded map; none until there is one

        std::vector<std::vector<Platform::Link<TerraDataBehaviour>>> Maps; // by x and y
        bool IsWork = false;                                               // still building

        FIELDS_AFTER(Component)

        static void OnLoad(const Ref<Common::BaseTerra>& terra);
        static void OnLoad();       // builds the scene of the terra that was received
        static void OnMapNotLoad(); // back to the lobby
        static void GenerateOrLoadGlobalMap();
        void OnLoad(const Ref<Common::TerrainDataDescription>& terra);
        void ChangeBoss(const Common::BossComand& command);
        void RefreshBordres();
        void SetRandomMaterials(bool random);
        void InitPlayerPosition();
        TerraDataBehaviour* GetTerraByCooOrNull(int x, int y) const; // nullptr outside the map
    };
}
