#pragma once

#include <array>
#include <map>
#include <utility>
#include <vector>

#include "common/terra/HollowDataDescription.h"
#include "common/util/MapPos.h"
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
    // client has its own edges. Places are cells of the map and of a ring around it; a corner point has the numbers of
    // the cell of which it is the upper left one.
    class EdgePieces
    {
    public:
        EdgePieces(const BaseMap& map, Object& root);

        // The terra of this cell has left the map.
        void Open(const BaseMap& map, const MapPos& cell);

        // The highest level piece at a corner between two sides: -1 for none.
        static int AngleLevel(const std::string& first, const std::string& second);

    private:
        struct Piece
        {
            HollowDataDescription Description;
            const Object* Template;
        };
        using Pieces = std::vector<const Piece*>;
        using Place = std::pair<int, int>;
        using Terra = const TerrainDataDescription*;
        struct Corner;

        void CreateHollowMapsList();
        void CreateHollowMap(const BaseMap& map);
        void DestoroyHollowPlugAroundTerra(const MapPos& cell);
        void TrySetHollow(const BaseMap& map, int x, int y);
        void SetPlug(const TerrainDataDescription& terra, size_t side, Place cell);
        void TrySetCrosshairs(const BaseMap& map, Place cell);
        void TrySetCrosshair(const BaseMap& map, Place cell, const Corner& corner);
        void SetCornerPiece(Place point, bool isStraight, int turn, Terra angleTerra, Terra middleTerra);
        void TrySetRandomAngleLevel(ETerraType kind, int turn, Place point, Terra angleTerra, Terra middleTerra);
        void SetRandomAngleLevel(ETerraType kind, int turn, Place point, int top); // up to the top one
        void SetMount(const BaseMap& map, Place point);
        Object* SetRandomAngleMountHollow(ETerraType kind, int turn, Place point);
        Pieces OfKind(ETerraType kind, const std::function<bool(const HollowDataDescription&)>& fits = nullptr) const;
        Object& InstantiateHollowPlug(const Piece& piece, Vector3 position, int turn, Place place);

        Link<Object> root_;
        std::map<ETerraType, std::vector<Piece>> hollowsCache_;
        std::map<Place, std::array<Link<Object>, 4>> plugMap_;     // by the open cell: north, east, south, west
        std::map<Place, std::vector<Link<Object>>> angleMountMap_; // the first cell that claims a point decides
    };
}
