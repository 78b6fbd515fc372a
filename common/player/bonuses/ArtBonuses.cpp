/*
 * Keeps the artefacts in one vector split at StorageStart: entries before it are at work, the rest
 * are in storage and can expire. Methods that add, remove or combine entries or raise the limit
 * end in Order, because IsCanCombine finds equal artefacts only as neighbours. Entries move when
 * that happens, so an index taken earlier may then mean another artefact. Expiry is checked
 * against Times::Now.
 */
#include "common/player/bonuses/ArtBonuses.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/equipment/ERarety.h"
#include "common/player/Times.h"

namespace Trelvane::Common
{
    RECORDS(ArtBonus, ArtBonuses)

    int ArtBonus::GetEffectMultipliler() const
    {
        // Doubles with each rarity number: 0 gives 1, 1 gives 2, 2 gives 4. A number above
        // Legend's gives 1.
        return Rarety <= ERarety::Legend ? 1 << ToNumber(Rarety) : 1;
    }

    std::string ArtBonus::ToString() const
    {
        return fmt::format("{0} {1} {2}", NameOf(Id), NameOf(Rarety), Times::GlobalSecondsFromNow(Time));
    }

    // Time takes no part, so artefacts that differ only in expiry compare equal, and the stable
    // sort in Order keeps their sequence.
    int ArtBonusComparer::Compare(const ArtBonus& x, const ArtBonus& y)
    {
        if (x.Rarety != y.Rarety)
            return x.Rarety < y.Rarety ? 1 : -1;
        if (x.Id != y.Id)
            return x.Id < y.Id ? 1 : -1;
        return 0;
    }

    std::optional<ArtBonus> ArtBonuses::Add(EBonus bonus, ERarety rarety)
    {
        if (Bonuses.size() >= Max)
            return std::nullopt;
        // Kept as a copy to return, since Order may move the new entry away from the end.
        const ArtBonus added{bonus, rarety, Times::After(Times::ArtBonusTimer)};
        Bonuses.push_back(added);
        Order();
        return added;
    }

    int ArtBonuses::StorageStart() const
    {
        // With Limit 6, four entries give 4 and an empty storage; nine give 6, so entries 6 to 8
        // are stored.
        return std::clamp(Limit, 0, static_cast<int>(Bonuses.size()));
    }

    void ArtBonuses::Order()
    {
        // Each part is sorted by itself, so a better artefact in storage does not push out one at
        // work.
        const auto storage = Bonuses.begin() + StorageStart();
        std::stable_sort(Bonuses.begin(), storage, ArtBonusComparer());
        std::stable_sort(storage, Bonuses.end(), ArtBonusComparer());
    }

    int ArtBonuses::RemoveOld()
    {
        // An entry whose Time equals Now still stays.
        const auto old = std::remove_if(Bonuses.begin() + StorageStart(), Bonuses.end(),
                                        [](const ArtBonus& bonus) { return bonus.Time < Times::Now; });
        // Must be counted before erase, which invalidates these iterators.
        const auto removed = Bonuses.end() - old;
        Bonuses.erase(old, Bonuses.end());
        Order();
        return static_cast<int>(removed);
    }

    bool ArtBonuses::Remove(int index)
    {
        if (index < 0 || index >= static_cast<int>(Bonuses.size()))
            return false;
        Bonuses.erase(Bonuses.begin() + index);
        // Removing an entry at work lets the first stored one slide up. It then no longer expires,
        // and the Order inside RemoveOld sorts it in.
        RemoveOld();
        return true;
    }

    int ArtBonuses::IsCanCombine(int index) const
    {
        const int size = static_cast<int>(Bonuses.size());
        if (index < 0 || index >= size)
            return -1;
        const auto& bonus = Bonuses[static_cast<size_t>(index)];
        if (bonus.Rarety >= ERarety::Legend)
            return -1;

        const bool isActive = index < StorageStart();
        // The search stays within one part: with Limit 6, equal entries at 4, 5 and 6 are not a
        // match, because 6 is in storage.
        const int begin = isActive ? 0 : StorageStart();
        const int end = isActive ? StorageStart() : size;
        const auto isEqual = [&](int i) { return Bonuses[static_cast<size_t>(i)].IsEqual(bonus); };
        int first = index, last = index;
        while (first > begin && isEqual(first - 1))
            --first;
        while (last + 1 < end && isEqual(last + 1))
            ++last;
        return last - first >= 2 ? first : -1;
    }

    bool ArtBonuses::TryCombine(int ind)
    {
        const int start = IsCanCombine(ind);
        if (start < 0)
            return false;
        const auto kept = Bonuses.begin() + start;
        kept->Rarety = static_cast<ERarety>(ToNumber(kept->Rarety) + 1);
        // The raised artefact keeps its own Time. Of four equal ones the first three are used and
        // one is left.
        Bonuses.erase(kept + 1, kept + 3);
        Order();
        return true;
    }

    bool ArtBonuses::TryBuy()
    {
        if (Limit >= Max)
            return false;
        // The first stored artefact, the best there, now falls into the part at work.
        ++Limit;
        Order();
        return true;
    }

    int ArtBonuses::GetBuyCost() const
    {
        // Limit 6 costs 10, 7 costs 20, 8 costs 30 and 9 costs 40: for 8, 2.56 + 0.5 is cut to 3.
        // Ask before TryBuy, which raises Limit.
        return ToIntTruncated(std::pow(1.6, Limit - Start) + 0.5) * 10;
    }
}
