/*
 * Defines the members of MapTerraInfoForGeneration and TerraInfoList, each with a body made from
 * the macros of base/NotBuilt.h. The constructor and the void method use NOT_BUILT, and the
 * methods that return by value use NOT_BUILT_VALUE. Terras returns a reference, so it follows
 * NOT_BUILT with a static map for that reference to bind to.
 */
#include "common/terra/MapTerraInfoForGeneration.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    MapTerraInfoForGeneration::MapTerraInfoForGeneration(const std::string& id, ETerraConnectorRotate rotation)
    {
        NOT_BUILT;
    }

    TerrainDataConnector MapTerraInfoForGeneration::GetConnector(std::string_view id)
    {
        NOT_BUILT_VALUE;
    }

    // Both arrays belong to the caller and come in by non-const reference with exactly four
    // entries each. The method itself is const, so it can be called on a shared description.
    void MapTerraInfoForGeneration::GetSides(ETerraConnectorRotate rotation, std::array<int, 4>& sides,
                                             std::array<std::string, 4>& subConnectors) const
    {
        NOT_BUILT;
    }

    std::string MapTerraInfoForGeneration::GetDirection(int direction) const
    {
        NOT_BUILT_VALUE;
    }

    // The two GetCopy overloads are told apart by their arguments alone: a pair of integers picks
    // this one, a rotation the next. Both are const and return a separate object by value.
    MapTerraInfoForGeneration MapTerraInfoForGeneration::GetCopy(int x, int y) const
    {
        NOT_BUILT_VALUE;
    }

    MapTerraInfoForGeneration MapTerraInfoForGeneration::GetCopy(ETerraConnectorRotate rotation) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<TerrainDataDescription> MapTerraInfoForGeneration::CreateTerra() const
    {
        NOT_BUILT_VALUE;
    }

    std::string MapTerraInfoForGeneration::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    std::string MapTerraInfoForGeneration::GetAddString() const
    {
        NOT_BUILT_VALUE;
    }

    const OrderedMap<std::string, TerraInfoList::Template>& TerraInfoList::Terras()
    {
        NOT_BUILT;
        // A local static outlives the call, so the returned reference stays valid, which an
        // ordinary local could not give. All callers share this one empty map and see it as const.
        static OrderedMap<std::string, TerraInfoList::Template> none{};
        return none;
    }

    TerraInfoList::Template TerraInfoList::Get(const std::string& id)
    {
        NOT_BUILT_VALUE;
    }

    TerraInfoList::Template TerraInfoList::Find(std::string_view id)
    {
        NOT_BUILT_VALUE;
    }
}
