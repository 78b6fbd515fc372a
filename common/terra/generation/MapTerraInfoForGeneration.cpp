/*
 * Reads the edges of a landscape piece from its id, turns them, and makes copies and map cells
 * from the piece. The constructor parses the id at once through GetConnector, ReadSides and
 * ReadSide, so a malformed id throws before the piece exists. GetSides and GetDirection then
 * combine the unturned edges with a rotation; the stored edges themselves are not changed by
 * turning. TerraInfoList looks templates up by id and can make a bare one for an id the catalogue
 * lacks.
 */
#include "common/terra/generation/MapTerraInfoForGeneration.h"

#include <charconv>
#include <stdexcept>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "common/terra/TerrainDataDescription.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int NoConnection = 999;

        // Digits make the number, all other characters the sub-connector, in whatever order they stand.
        void ReadSide(std::string_view text, int& number, std::string& subConnector)
        {
            // "13P" gives 13 and "P". A text without digits, or with a number too large for an
            // int, throws.
            std::string digits;
            for (const char c : text)
                (c >= '0' && c <= '9' ? digits : subConnector) += c;
            const auto read = std::from_chars(digits.data(), digits.data() + digits.size(), number);
            if (read.ec != std::errc())
                throw std::invalid_argument(fmt::format("a side has no number: {0}", text));
            // Only 999 turns into -1; 888, for instance, stays a number that has to be matched.
            if (number == NoConnection)
                number = -1;
        }

        TerrainDataConnector ReadSides(std::string_view id)
        {
            const auto end = id.find('_');
            // In "5L-13P-14P-0_C12" only the part before the underscore is split. An id without an
            // underscore, or with one at the very start, is split whole.
            auto sides = StringExtensions::SplitList(StringExtensions::ToUpper(end == 0 ? id : id.substr(0, end)), '-');
            // Empty parts vanish, so a minus sign cannot be expressed: "-1" reads as 1. Parts
            // after the fourth are ignored.
            std::erase_if(sides, [](const auto& side) { return side.empty(); });
            if (sides.size() < 4)
                throw std::invalid_argument(fmt::format("Terra id is not valid: {0}, sides={1}: {2}", id, sides.size(),
                                                        fmt::join(sides, ", ")));
            TerrainDataConnector connector;
            ReadSide(sides[0], connector.N, connector.SubN);
            ReadSide(sides[1], connector.E, connector.SubE);
            ReadSide(sides[2], connector.S, connector.SubS);
            ReadSide(sides[3], connector.W, connector.SubW);
            return connector;
        }
    }

    MapTerraInfoForGeneration::MapTerraInfoForGeneration(const std::string& id, ETerraConnectorRotate rotation)
        : Id(id), Connector(GetConnector(id)), Rotation(rotation)
    {
    }

    TerrainDataConnector MapTerraInfoForGeneration::GetConnector(std::string_view id)
    {
        try
        {
            return ReadSides(id);
        }
        catch (const std::invalid_argument& error)
        {
            // The inner error may name just one side, so the full id is added to make the template
            // findable.
            throw std::invalid_argument(fmt::format("GetConnector error: Id={0}, {1}", id, error.what()));
        }
    }

    void MapTerraInfoForGeneration::GetSides(ETerraConnectorRotate rotation, std::array<int, 4>& sides,
                                             std::array<std::string, 4>& subConnectors) const
    {
        const int turn = ToNumber(rotation);
        // Any other angle leaves both arrays as the caller filled them.
        if (turn % 90 != 0 || turn < 0 || turn > 270)
            return;
        const auto connector = GetConnector();
        const std::array numbers{connector.N, connector.E, connector.S, connector.W};
        const std::array subs{connector.SubN, connector.SubE, connector.SubS, connector.SubW};
        for (size_t k = 0; k < 4; ++k)
        {
            // Turning is clockwise: at 90 degrees the north shows the former west, so 5L-13P-14P-0
            // becomes 0, 5L, 13P, 14P.
            const size_t side = (k + 4 - static_cast<size_t>(turn / 90)) % 4;
            sides[k] = numbers[side];
            subConnectors[k] = subs[side];
        }
    }

    std::string MapTerraInfoForGeneration::GetDirection(int direction) const
    {
        // The connector turned the other way round shows this side to its north.
        const int angle = (direction - ToNumber(Rotation) + 360) % 360;
        return GetConnector().GetNorth(static_cast<ETerraConnectorRotate>(angle));
    }

    // Rotation and LoadCount are carried over unchanged, so a piece can be turned first and placed
    // afterwards.
    MapTerraInfoForGeneration MapTerraInfoForGeneration::GetCopy(int x, int y) const
    {
        auto copy = *this;
        copy.X = x;
        copy.Y = y;
        return copy;
    }

    MapTerraInfoForGeneration MapTerraInfoForGeneration::GetCopy(ETerraConnectorRotate rotation) const
    {
        auto copy = *this;
        copy.Rotation = rotation;
        return copy;
    }

    // The cell receives the id, the rotation and the place; role, cube count and landing point are
    // not passed on here.
    Ref<TerrainDataDescription> MapTerraInfoForGeneration::CreateTerra() const
    {
        auto terra = MakeRef<TerrainDataDescription>(Id);
        terra->R = Rotation;
        terra->X = X;
        terra->Y = Y;
        terra->TV = 1;
        return terra;
    }

    std::string MapTerraInfoForGeneration::ToString() const
    {
        return fmt::format("{0}*{1} ({2})", Id, NameOf(SpecialTerraType), LoadCount);
    }

    std::string MapTerraInfoForGeneration::GetAddString() const
    {
        // Without a landing point this part is empty and the line ends after the role.
        const auto start = Start ? fmt::format(", new TerraPos({0}, {1}f, {2})", Start->x, Start->y, Start->z) : "";
        return fmt::format("Add(\"{0}\", {1}, ESpecialTerra.{2}{3});", Id, CubesCount, NameOf(SpecialTerraType), start);
    }

    TerraInfoList::Template TerraInfoList::Find(std::string_view id)
    {
        const auto* found = Terras().TryGet(id);
        return found ? *found : nullptr;
    }

    TerraInfoList::Template TerraInfoList::Get(const std::string& id)
    {
        if (auto found = Find(id))
            return found;
        // The bare piece has no role, no cubes and no landing point, and is not added to the
        // catalogue, so each call makes another. The id must still spell four sides, or this
        // throws.
        return MakeRef<const MapTerraInfoForGeneration>(id, ETerraConnectorRotate::None);
    }
}
