#pragma once

#include <functional>
#include <map>
#include <utility>
#include <vector>

#include "common/terra/HollowDataDescription.h"
#include "common/terra/positions/MapPos.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct BaseMap;
    struct TerrainDataDescription;
}

namespace Trelvane::Client
{
    // Dresses the bare sides of a map's terras: a plug for each side that faces open ground, a corner piece and its
    // levels where sides end, a mount here and there in the open. Chance picks among the pieces that fit, so every
    // client has its own edges. First comes the plan of all pieces, then their objects. A place is a cell of the map
    // or of a ring around it; a corner point has the numbers of the cell of which it is the upper left one.
    class EdgePieces
    {
    public:
        EdgePieces(const BaseMap& map, Object& root);

        // The terra of this cell has left the map.
        void Open(const BaseMap& map, const MapPos& cell);

        // The highest level piece at a corner between two sides: -1 for none.
        static int AngleLevel(const std::string& first, const std::string& second);

    private:
        using Hollow = Ref<HollowDataDescription>;
        using Hollows = std::vector<Hollow>;
        using Place = std::pair<int, int>;
        using Terra = const TerrainDataDescription*;
        struct Corner;

        struct GeneratedHollowMapDataS
        {
            GeneratedHollowMapData PlugMap;       // by cells
            GeneratedHollowMapData AngleMountMap; // by corner points
        };

        void CreateHollowMapsList();
        Hollows OfKind(ETerraType kind, const std::function<bool(const HollowDataDescription&)>& fits = nullptr) const;

        // ---- the plan ----

        void CreateHollowMap(const BaseMap& map);
        void TrySetHollow(const BaseMap& map, Place cell);
        void TrySetCrosshairs(const BaseMap& map, Place cell);
        void TrySetCrosshair(const BaseMap& map, Place cell, const Corner& corner);
        void SetCornerPiece(Place point, bool isStraight, int turn, Terra angleTerra, Terra middleTerra);
        void TrySetRandomAngleLevel(ETerraType kind, int turn, Place point, Terra angleTerra, Terra middleTerra);
        void SetRandomAngleLevel(ETerraType kind, int turn, Place point, int top); // up to the top one
        bool SetRandomAngleMountHollow(ETerraType kind, int turn, Place point); // false for a point that has its piece

        // ---- its objects ----

        void InstantiateHollowMap();
        void InstantiateToHollowMap(Place cell); // what it and its corners still lack
        void InstantiateHollowPlug(const Hollow& hollow, Vector3 position, Place place);
        void DestoroyHollowPlugAroundTerra(Place cell);
        void DestroyGameObjectIfThenNotNull(Hollow& hollow);

        Link<Object> root_;
        std::map<ETerraType, Hollows> hollowsCache_;
        std::map<std::string, const Object*> hollowsPrefabsCache_;
        GeneratedHollowMapDataS genHollowMap_;      // the plan
        std::map<Hollow, Link<Object>> hollowMaps_; // its objects
    };
}
