/*
 * Keeps a player's stock of materials as a flat list searched by id, under a limit that all kinds
 * of a level share. AddCollection puts material in and trims what overflows, while
 * TryMeltCollection only takes parts out. The room comes from the saved Bonus, so UpdateLimit has
 * to run after the storage buildings change.
 */
#include "common/player/goods/PlayerCollections.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/MainConstants.h"
#include "common/player/goods/PlayerCollectionType.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/util/CLog.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(PlayerCollections)

    int PlayerCollections::GetLevelLimit(int lvl) const
    {
        // Storage buildings widen level 1 only; from level 2 up the plain limit holds.
        return MainConstants::CollectionLimit + (lvl > 1 ? 0 : Bonus);
    }

    void PlayerCollections::UpdateLimit(const PlayerBuildings& buildings)
    {
        // Sets the bonus afresh instead of adding to it, so repeated calls do not pile up. Stock
        // already above a lowered limit stays.
        Bonus = buildings.GetAllBuildingsOfTypeCount(EBuilding::ZBox) * MainConstants::CollectionBoxBonus;
    }

    std::vector<PlayerCollection> PlayerCollections::GetCollectionsByLevel(int level) const
    {
        std::vector<PlayerCollection> found;
        std::ranges::copy_if(Collections, std::back_inserter(found),
                             [level](const PlayerCollection& c) { return c.Type().Level == level; });
        return found;
    }

    int PlayerCollections::GetCollectionsByLevelCount(int lvl) const
    {
        // Sums over kinds, because the limit applies to the level as a whole and not to a single
        // kind.
        int count = 0;
        for (const auto& c : Collections)
            if (c.Type().Level == lvl)
                count += c.Count;
        return count;
    }

    PlayerCollection* PlayerCollections::GetCollection(ECollection id)
    {
        const auto found = std::ranges::find(Collections, id, &PlayerCollection::Id);
        return found == Collections.end() ? nullptr : &*found;
    }

    int PlayerCollections::GetCollectionCount(ECollection id) const
    {
        const auto* held = GetCollection(id);
        return held ? held->Count : 0;
    }

    int PlayerCollections::CountAll() const
    {
        int count = 0;
        for (const auto& c : Collections)
            count += c.Count;
        return count;
    }

    int PlayerCollections::CountAllCost() const
    {
        int cost = 0;
        for (const auto& c : Collections)
            cost += c.GetCost();
        return cost;
    }

    PlayerCollection& PlayerCollections::AddCollection(ECollection id, int quantity, bool overLimit)
    {
        auto* held = GetCollection(id);
        if (!held)
            held = &Collections.emplace_back(id);
        // Added in full first, so that the level count below already includes it. With a limit of
        // 100, 95 held and 10 added, 5 are cut again; with 110 held, all 10 are cut.
        held->Count += quantity;
        if (overLimit)
            return *held;

        // Only what was just added can be lost, also where the level was overfull before.
        const int level = held->Type().Level;
        const int limit = GetLevelLimit(level);
        const int over = std::min(GetCollectionsByLevelCount(level) - limit, quantity);
        if (over > 0)
        {
            // Logged before the cut, so the count shown is the one that went over.
            CLOG(Info, fmt::format("Try AddCollection Over Limit: {0} +{1} ({2}/{3})", NameOf(id), quantity,
                                   held->Count, limit));
            held->Count -= over;
        }
        return *held;
    }

    bool PlayerCollections::IsOverLimit(ECollection collection, int add) const
    {
        // The temporary is there to reach the catalogue entry, which outlives it.
        const int level = PlayerCollection{collection}.Type().Level;
        return GetLevelLimit(level) < add + GetCollectionsByLevelCount(level);
    }

    int PlayerCollections::GetMeltCollectionLimit(ECollection id) const
    {
        return GetAddingCollectionCount(PlayerCollection{id}.Type());
    }

    int PlayerCollections::GetAddingCollectionCount(const PlayerCollectionType& colType) const
    {
        std::optional<int> most;
        for (const auto kind : colType.Neded)
        {
            const int count = GetCollectionCount(kind) / colType.GetNeededCount(kind);
            // The scarcest part decides. For T3Graviorum, 60 T1Poison allow 60 / 25 = 2 and 20
            // T2Altheorum allow 20 / 5 = 4, so 2 can be made.
            most = std::min(most.value_or(count), count);
        }
        // A kind without parts, such as one of level 1, cannot be melted at all.
        return most.value_or(0);
    }

    bool PlayerCollections::TryMeltCollection(const PlayerCollection& data)
    {
        return TryMeltCollection(data.Type().Needs(), data.Count);
    }

    bool PlayerCollections::TryMeltCollection(std::span<const PlayerCollection> needs, int count)
    {
        // Nothing is made from nothing, and a negative count would give material.
        if (needs.empty() || count < 1)
            return false;
        // All needs are checked before any is taken, so a refusal leaves the stock whole. The
        // product is formed in 64 bits because a large count could overflow int; once it has
        // passed, it fits. Each need is compared with the full stock on its own, so a kind should
        // appear just once.
        for (const auto& need : needs)
            if (GetCollectionCount(need.Id) < int64_t{count} * need.Count)
                return false;
        for (const auto& need : needs)
            GetCollection(need.Id)->Count -= count * need.Count;
        return true;
    }

    int PlayerCollections::Change(const PlayerCollection& c)
    {
        auto* held = GetCollection(c.Id);
        // For a kind not yet listed, the whole count is the change. Otherwise the count is
        // replaced, not added: 10 held and a record of 7 answer -3. No level limit is applied
        // here.
        if (!held)
            return Collections.emplace_back(c).Count;
        const int change = c.Count - held->Count;
        held->Count = c.Count;
        return change;
    }

    std::string PlayerCollections::ToString() const
    {
        std::string text;
        for (const auto& c : Collections)
            text += (text.empty() ? "" : ", ") + c.ToString();
        return text;
    }
}
