/*
 * Makes a player's offer of the day. TryGenerateItems decides whether a new one is due;
 * GenerateItems then derives the price from the archetype, turns it into a budget, and fills the
 * offer with bonuses drawn from PremiumShopData.
 */
#include "common/player/shop/PremiumShop.h"

#include <algorithm>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/player/Times.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/heroes/PlayerArchetype.h"
#include "common/player/shop/PremiumShopData.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(PremiumShop)

    namespace
    {
        constexpr int DaySeconds = 86'400;
        constexpr int DefaultCost = 50;
        constexpr float WorthOfCost = 3.5f; // what each of the two items is worth for every unit of the price

        // As many as the budget allows, and one of those that are dearer.
        AnyItem MakeItem(EBonus bonus, int budget)
        {
            const int price = BonusData::Type(bonus).Summ;
            // A budget of 210 buys 5 at a price of 40, and still 1 at a price of 300. A price
            // below 1 gives one piece and avoids dividing by zero.
            return {bonus, price < 1 ? 1 : std::max(1, budget / price)};
        }

        std::vector<AnyItem> MakeItems(std::vector<EBonus> candidates, int budget)
        {
            // A sole candidate gets the budget of both items. The list must not be empty, which
            // GetPremiumShopData ensures.
            if (candidates.size() == 1)
                return {MakeItem(candidates.front(), 2 * budget)};
            const auto first = MathExtensions::PeekRandom(candidates);
            return {MakeItem(first, budget), MakeItem(MathExtensions::PeekRandom(candidates), budget)};
        }
    }

    void PremiumShop::TryGenerateItems(const Player& player, const PlayerArchetype* archetype)
    {
        // At the very second of Next the offer still stands; ShopDeal compares in the same way.
        if (Items.empty() || Next < Times::Now)
            GenerateItems(player, archetype);
    }

    void PremiumShop::GenerateItems(const Player& player, const PlayerArchetype* archetype)
    {
        // Whole division makes the price a multiple of 5: Monetary 100 gives 200 / 16 * 5 = 60,
        // and so a budget of 210.
        Cost = archetype ? (archetype->Monetary + 100) / 16 * 5 : DefaultCost;
        const int budget = ToIntTruncated(static_cast<float>(Cost) * WorthOfCost);
        if (archetype)
            Items = MakeItems(PremiumShopData::I().GetPremiumShopData(player, *archetype), budget);
        else
        {
            CLog::Error("GenerateItems: archetype=, error=there is none");
            Items = {BonusList::GetBonusItem(100, 0, budget, budget), BonusList::GetBonusItem(0, 60, budget, budget)};
        }
        Next = GetNextTimeArchiPack();
    }

    int PremiumShop::GetNextTimeArchiPack()
    {
        // Goes a day ahead and drops the time of day: 15:00 today leads to 00:00 tomorrow.
        return Times::ToGlobalSecond(Times::GlobalSecondToDateTime(Times::After(DaySeconds)).Date());
    }
}
