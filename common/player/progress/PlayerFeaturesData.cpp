/*
 * Holds the catalogue of features as constant rows and serves it as a map by kind. The map is
 * built on the first call to DefaultFeatures and shared from then on; both lookups read it.
 * GetFeatureParametrs logs the whole catalogue each time, while GetFeatureDefaultValue stays
 * quiet.
 */
#include "common/player/progress/PlayerFeaturesData.h"

#include <fmt/format.h>

#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        using I = EShopItem;

        // Kind, the most that can be bought, by one purchase, what everybody has, price in crystals.
        // clang-format off
        constexpr PlayerFeatureCost Rows[] = {
            {I::None,              0, 0, 0,    0},
            {I::LandingLanding,    1, 1, 0,    0},
            {I::LandingStronghold, 1, 1, 0, 3000},
            {I::LandingDroidFarm,  1, 1, 0, 3000},
            {I::LandingAegis,      1, 1, 0, 3000},
            {I::StarterPack,       1, 1, 0,    0},
            {I::HeroSlots,         6, 1, 2,  100},
        };
        // clang-format on

        [[maybe_unused]] std::string ToText(const OrderedMap<EShopItem, PlayerFeatureCost>& rows)
        {
            // One line a row, with a line break before each but the first; HeroSlots reads 2 +1 /
            // 6, 100 after its name.
            std::string text;
            for (const auto& [id, row] : rows)
                text += fmt::format("{0}{1}: {2} +{3} / {4}, {5}", text.empty() ? "" : "\n", NameOf(id),
                                    row.DefaultValue, row.AddValue, row.MaxValue, row.Cost);
            return text;
        }
    }

    const OrderedMap<EShopItem, PlayerFeatureCost>& PlayerFeaturesData::DefaultFeatures()
    {
        // A static local is initialised once, even when several threads arrive together, so the
        // returned reference and pointers to its rows stay usable.
        static const auto features = []
        {
            OrderedMap<EShopItem, PlayerFeatureCost> map;
            for (const auto& row : Rows)
                map[row.Type] = row;
            // The text is made from the local map; calling DefaultFeatures here would re-enter its
            // own initialisation.
            CLOG(Info, fmt::format("MainConstants  DefaultFeatures  {0} \n{1}", map.size(), ToText(map)));
            return map;
        }();
        return features;
    }

    const PlayerFeatureCost* PlayerFeaturesData::GetFeatureParametrs(EShopItem type)
    {
        CLOG(Info, fmt::format("MainConstants  GetFeatureParametrs  type = {0} Count =  {1} \n{2}", NameOf(type),
                               DefaultFeatures().size(), ToText(DefaultFeatures())));
        return CollectionsExtensions::TryGetLog(DefaultFeatures(), type);
    }

    int PlayerFeaturesData::GetFeatureDefaultValue(EShopItem type)
    {
        // Plain TryGet, because a kind without a row is an ordinary case here and simply has 0.
        const auto* row = DefaultFeatures().TryGet(type);
        return row ? row->DefaultValue : 0;
    }
}
