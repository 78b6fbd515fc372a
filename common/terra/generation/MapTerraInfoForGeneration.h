#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/terra/ETerraType.h"
#include "common/terra/TerrainDataConnector.h"
#include "common/terra/positions/TerraPos.h"

namespace Trelvane::Common
{
    struct TerrainDataDescription;

    // A prepared piece of landscape that cells are made from, or a copy of one that has its place on a map. The
    // first part of its id, "5L-13P-14P-0", tells how its north, east, south and west edges join.
    struct MapTerraInfoForGeneration
    {
        std::string Id;
        ESpecialTerra SpecialTerraType = ESpecialTerra::None;
        std::optional<TerrainDataConnector> Connector;
        int CubesCount = 0;
        std::optional<TerraPos> Start; // where a newcomer lands, from the centre
        int X = 0;
        int Y = 0;
        int LoadCount = 0; // 0 for a template, 1 for a placed copy
        ETerraConnectorRotate Rotation = ETerraConnectorRotate::None;

        MapTerraInfoForGeneration() = default;
        MapTerraInfoForGeneration(const std::string& id, ETerraConnectorRotate rotation);

        // The edges that an id tells. An id that does not is a mistake of the template's author and throws.
        static TerrainDataConnector GetConnector(std::string_view id);
        TerrainDataConnector GetConnector() const { return Connector ? *Connector : GetConnector(Id); }

        // What the piece shows to the north, east, south and west when it is turned.
        void GetSides(ETerraConnectorRotate rotation, std::array<int, 4>& sides,
                      std::array<std::string, 4>& subConnectors) const;

        // The code of the edge that looks this way on the map, in degrees clockwise from the north: "5L".
        std::string GetDirection(int direction) const;
        std::string GetDirection(ETerraConnectorRotate direction) const { return GetDirection(ToNumber(direction)); }

        bool IsSilver() const { return Id.find("Silver") != std::string::npos; }
        bool IsTunnel() const { return Id.find("Tunnel") != std::string::npos; }
        bool IsDummy() const { return Id.find("999") != std::string::npos; }

        MapTerraInfoForGeneration GetCopy(int x, int y) const;
        MapTerraInfoForGeneration GetCopy(ETerraConnectorRotate rotation) const;
        Ref<TerrainDataDescription> CreateTerra() const;

        std::string ToString() const;
        std::string GetAddString() const; // the template as a line of its table
    };

    // The catalogue of terra templates.
    class TerraInfoList
    {
    public:
        using Template = Ref<const MapTerraInfoForGeneration>;

        static const OrderedMap<std::string, Template>& Terras();

        static Template Find(std::string_view id); // none for an id that is not in the catalogue

        // A template, or a bare one made from the id alone.
        static Template Get(const std::string& id);
    };
}
