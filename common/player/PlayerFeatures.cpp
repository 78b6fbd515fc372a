/*
 * Method definitions for PlayerFeature, a single record, and PlayerFeatures, the set that is asked
 * by EShopItem. The bodies are the NOT_BUILT markers; the two methods that return a PlayerFeature
 * by reference add a static one.
 */
#include "common/player/PlayerFeatures.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int PlayerFeature::SetNextTimeAfter(int seconds)
    {
        NOT_BUILT_VALUE;
    }

    void PlayerFeature::SetSegodnya()
    {
        NOT_BUILT;
    }

    void PlayerFeature::SetZavtra()
    {
        NOT_BUILT;
    }

    std::string PlayerFeature::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    PlayerFeature* PlayerFeatures::GetFeature(EShopItem type)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerFeatures::GetFeatureValue(EShopItem type) const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerFeatures::AddFeature(EShopItem type, int add)
    {
        NOT_BUILT;
    }

    PlayerFeature& PlayerFeatures::GetAddFeature(EShopItem type)
    {
        NOT_BUILT;
        // Shared by all calls and all players, whatever the type asked for, and not stored in the
        // set: a value written through the reference is not found again by GetFeature.
        static PlayerFeature none{};
        return none;
    }

    bool PlayerFeatures::IsFeatureTimeoutFinishedTime(EShopItem type) const
    {
        NOT_BUILT_VALUE;
    }

    PlayerFeature& PlayerFeatures::SetFeatureTimeoutTime(EShopItem type, int seconds)
    {
        NOT_BUILT;
        // Not the object that GetAddFeature returns, since each function has its own static. It
        // takes nothing from type or seconds.
        static PlayerFeature none{};
        return none;
    }

    void PlayerFeatures::SetTimeInNextMonth(EShopItem feature, int minTime)
    {
        NOT_BUILT;
    }

    CurrencyAmmout PlayerFeatures::GetFeatureCost(EShopItem type) const
    {
        NOT_BUILT_VALUE;
    }
}
