/*
 * Loads a player's map lazily from three rows, joins them into one object, and takes it apart
 * again for writing. Reading goes through Peek, which fills the object once and then returns it
 * until Forget. The Edit methods go through Marked, which marks the rows about to change, and
 * Write later produces the bytes of one row.
 */
#include "server/storage/StoredMap.h"

#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Server
{
    using namespace Common;

    StoredMap::StoredMap(Documents& store, const std::string& player, const std::string& name)
        : Document(store, player, {name, "buildings", "holding"})
    {
    }

    const Ref<BaseTerra>& StoredMap::Peek()
    {
        if (isLoaded_)
            return map_;
        auto map = ReadRow<BaseTerra>(Cells);
        const auto buildings = ReadRow<BaseBuildings>(Buildings);
        const auto holding = ReadRow<TerraPlayer>(Holding);
        // Without a cells row there is no map, and the other two rows are ignored.
        if (map && (!buildings || !holding))
            throw UnreadableDocument("the stored map of " + Owner() + " lacks a part");
        if (map)
        {
            map->Buildings = std::move(*buildings);
            map->Players = {holding};
            holding->Dayliks->LoadFractions();
        }
        map_ = std::move(map);
        // Set for a missing map too, so that its absence is not read from the store again.
        isLoaded_ = true;
        OnLoaded();
        return map_;
    }

    const BaseTerra& StoredMap::Read()
    {
        if (!Peek())
            throw std::logic_error("the player is on no map");
        return *map_;
    }

    const TerraPlayer& StoredMap::ReadHolding()
    {
        return *Read().Players.front();
    }

    // Read comes first: without a map it throws before any row is marked.
    BaseTerra& StoredMap::Marked(ERow row)
    {
        Read();
        Mark(row);
        return *map_;
    }

    BaseTerra& StoredMap::Edit()
    {
        Marked(Buildings);
        Marked(Holding);
        return Marked(Cells);
    }

    BaseTerra& StoredMap::EditCells()
    {
        return Marked(Cells);
    }

    BaseBuildings& StoredMap::EditBuildings()
    {
        return Marked(Buildings).Buildings;
    }

    TerraPlayer& StoredMap::EditHolding()
    {
        return *Marked(Holding).Players.front();
    }

    void StoredMap::Replace(Ref<BaseTerra> map)
    {
        // Sets isLoaded_; otherwise the next Peek would read the stored rows over the new map.
        Peek();
        map_ = std::move(map);
        for (const auto row : {Cells, Buildings, Holding})
            Mark(row);
    }

    Bytes StoredMap::Write(size_t row)
    {
        // Without a map each of the three rows becomes empty.
        if (!map_ || map_->Players.empty())
            return {};
        if (row == Buildings)
            return Serialization::ToBson(map_->Buildings);
        if (row == Holding)
            return Serialization::ToBson(*map_->Players.front());
        // Buildings and players are lifted out while the cells are serialized, so that this row
        // does not repeat the other two, and are then put back.
        auto buildings = std::exchange(map_->Buildings, {});
        auto players = std::exchange(map_->Players, {});
        auto bytes = Serialization::ToBson(*map_);
        map_->Buildings = std::move(buildings);
        map_->Players = std::move(players);
        return bytes;
    }

    void StoredMap::Forget()
    {
        map_ = nullptr;
        isLoaded_ = false;
    }
}
