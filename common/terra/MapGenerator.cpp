/*
 * Defines the member functions of MapGenerator and ChapterMaps, each with a single macro as its
 * body: NOT_BUILT where nothing is returned, NOT_BUILT_VALUE where the signature promises a
 * result. No body here names a parameter, reads a field or calls another member.
 */
#include "common/terra/MapGenerator.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    Ref<BaseTerra> MapGenerator::CreateMap(const Location& location)
    {
        NOT_BUILT_VALUE;
    }

    Ref<BaseTerra> MapGenerator::CreateMap(int mapWidth, int mapHeight, int league, ELocation location, bool tunnels,
                                           bool obryvs, const std::string& start)
    {
        NOT_BUILT_VALUE;
    }

    void MapGenerator::TryLayOut()
    {
        NOT_BUILT;
    }

    void MapGenerator::FillAround()
    {
        NOT_BUILT;
    }

    void MapGenerator::Fill(int x, int y)
    {
        NOT_BUILT;
    }

    // The return type comes before the class scope is entered, so it needs the MapGenerator::
    // prefix; the parameter lists below can name Surroundings without it.
    MapGenerator::Surroundings MapGenerator::LookAround(int x, int y) const
    {
        NOT_BUILT_VALUE;
    }

    bool MapGenerator::IsSilverAllowed(int x, int y, const Surroundings& around)
    {
        NOT_BUILT_VALUE;
    }

    MapGenerator::Piece MapGenerator::Choose(int x, int y)
    {
        NOT_BUILT_VALUE;
    }

    MapGenerator::Piece MapGenerator::ChooseFiller(const Surroundings& around)
    {
        NOT_BUILT_VALUE;
    }

    void MapGenerator::AddPit()
    {
        NOT_BUILT;
    }

    bool MapGenerator::TryAddPit(int x, int y)
    {
        NOT_BUILT_VALUE;
    }

    void MapGenerator::PlaceBosses()
    {
        NOT_BUILT;
    }

    Ref<BaseTerra> ChapterMaps::Chapter1()
    {
        NOT_BUILT_VALUE;
    }
}
