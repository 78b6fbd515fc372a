/*
 * Looks up and changes what a player owns, one entry per kind, and prices the next purchase.
 * Reading does not create entries: a missing one falls back on the catalogue's default. Writers
 * create the entry first, either with that default or, for timeouts, with a moment on the global
 * clock. Value and Time are separate, and the day methods touch only Time.
 */
#include "common/player/progress/PlayerFeatures.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/player/Times.h"
#include "common/player/progress/PlayerFeaturesData.h"

namespace Trelvane::Common
{
    RECORDS(PlayerFeature, PlayerFeatures)

    namespace
    {
        DateTime Today()
        {
            return Times::GlobalSecondToDateTime().Date();
        }
    }

    int PlayerFeature::SetNextTimeAfter(int seconds)
    {
        return Time = Times::After(seconds);
    }

    // In force: a pack's next portion comes a day after the last.
    void PlayerFeature::SetSegodnya()
    {
        Time = Times::ToGlobalSecond(Today());
    }

    void PlayerFeature::SetZavtra()
    {
        // Works on ticks, so the step into a new month or year needs no special case.
        Time = Times::ToGlobalSecond({Today().Ticks + DateTime::TicksInDay});
    }

    std::string PlayerFeature::ToString() const
    {
        return fmt::format("{0}: {1} t{2}", NameOf(Type), Value, Time);
    }

    PlayerFeature* PlayerFeatures::GetFeature(EShopItem type)
    {
        const auto found = std::ranges::find(Features, type, &PlayerFeature::Type);
        return found == Features.end() ? nullptr : &*found;
    }

    int PlayerFeatures::GetFeatureValue(EShopItem type) const
    {
        const auto* feature = GetFeature(type);
        return feature ? feature->Value : PlayerFeaturesData::GetFeatureDefaultValue(type);
    }

    void PlayerFeatures::AddFeature(EShopItem type, int add)
    {
        // A new entry starts from the default, not from zero: adding 1 to HeroSlots for a player
        // without an entry gives 3, as everybody has 2.
        GetAddFeature(type).Value += add;
    }

    PlayerFeature& PlayerFeatures::GetAddFeature(EShopItem type)
    {
        if (auto* feature = GetFeature(type))
            return *feature;
        return Features.emplace_back(type, PlayerFeaturesData::GetFeatureDefaultValue(type));
    }

    bool PlayerFeatures::IsFeatureTimeoutFinishedTime(EShopItem type) const
    {
        const auto* feature = GetFeature(type);
        // A player without the entry counts as having a timeout at second 0, long past. The
        // comparison is strict, so at the very second stored in Value the timeout still runs.
        return (feature ? feature->Value : 0) < Times::Now;
    }

    PlayerFeature& PlayerFeatures::SetFeatureTimeoutTime(EShopItem type, int seconds)
    {
        auto* feature = GetFeature(type);
        if (!feature)
            feature = &Features.emplace_back(type);
        // Counts from now and overwrites what was left of an earlier timeout instead of extending
        // it.
        feature->Value = Times::After(seconds);
        return *feature;
    }

    void PlayerFeatures::SetTimeInNextMonth(EShopItem feature, int minTime)
    {
        const auto today = Today().Split();
        // December carries into the next year: 12 / 12 adds one year and 12 % 12 + 1 gives
        // January. November adds none and gives 12.
        const auto nextMonth = DateTime::Of(today.Year + today.Month / 12, today.Month % 12 + 1, 1);
        // The later moment wins, so near the end of a month the wait is still at least minTime
        // seconds.
        GetAddFeature(feature).Value = std::max(Times::After(minTime), Times::ToGlobalSecond(nextMonth));
    }

    CurrencyAmmout PlayerFeatures::GetFeatureCost(EShopItem type) const
    {
        // The price doubles with each slot held: the default 2 slots give 4 * 25 = 100 crystals, 3
        // give 200 and 5 give 800. The table's Cost for HeroSlots is not read here.
        if (type == EShopItem::HeroSlots)
            return {ECurrency::Crystal, ToIntTruncated(std::pow(2.0, GetFeatureValue(type)) * 25)};
        const auto* row = PlayerFeaturesData::GetFeatureParametrs(type);
        // A kind without a row comes out at 0 crystals, the same as a row whose Cost is 0.
        return {ECurrency::Crystal, row ? row->Cost : 0};
    }
}
