#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/shop/EShopItem.h"

namespace Trelvane::Common
{
    // Something that the player has bought or been given for good.
    struct PlayerFeature
    {
        EShopItem Type = EShopItem::None;
        int Value = 0; // a count, or a global second, as the feature is used
        int Time = 0;  // another global second

        FIELDS(Type, Value, Time)

        int GetNextTime() const { return Time; }
        int SetNextTimeAfter(int seconds);
        void SetSegodnya(); // the start of this day (UTC)
        void SetZavtra();   // and of the next one

        std::string ToString() const;
    };

    // What the player has bought, one entry a kind. Pointers and references hold until something is added.
    struct PlayerFeatures
    {
        std::vector<PlayerFeature> Features;

        FIELDS(Features)

        PlayerFeature* GetFeature(EShopItem type);
        const PlayerFeature* GetFeature(EShopItem type) const
        {
            return const_cast<PlayerFeatures*>(this)->GetFeature(type);
        }
        bool HasFeature(EShopItem type) const { return GetFeature(type); }
        int GetFeatureValue(EShopItem type) const; // the default one when the player has none
        void AddFeature(EShopItem type, int add);
        PlayerFeature& GetAddFeature(EShopItem type);

        // Features whose value is the moment until which something stays closed.
        bool IsFeatureTimeoutFinishedTime(EShopItem type) const;
        PlayerFeature& SetFeatureTimeoutTime(EShopItem type, int seconds);
        void SetTimeInNextMonth(EShopItem feature, int minTime);

        CurrencyAmmout GetFeatureCost(EShopItem type) const; // of one more
    };
}
