/*
 * Builds the box for a finished battle. Make copies the points, bounds the coin counters and turns
 * the skill counters into grades; Fill then draws prizes according to those grades, and Offer
 * drops the ones that are too dear. Each prize is measured against the whole of the award points,
 * not against what earlier prizes left, so the box is a choice and its contents together may cost
 * more than the points.
 */
#include "common/player/rewards/BattleBox.h"

#include "base/Rounding.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/player/rewards/BattleResult.h"
#include "common/player/rewards/Lootbox.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int CoinsForRare = 2, CoinsForEpic = 5, CoinsForLegend = 10;
        constexpr float ShareOfPoints = 0.4f; // that a heap of something costs
        constexpr int PoorestQuality = 80, BestQuality = 100;

        ERarety GradeOf(int coins)
        {
            // Tested from the highest limit down, so the first match wins: 4 coins give Rare, 5
            // give Epic, and 0 or a negative count gives Regular.
            return coins >= CoinsForLegend ? ERarety::Legend
                   : coins >= CoinsForEpic ? ERarety::Epic
                   : coins >= CoinsForRare ? ERarety::Rare
                                           : ERarety::Regular;
        }

        // Nothing is put in that the points could not buy.
        void Offer(Lootbox& box, VictoryPrize prize, EVictoryBonus reason)
        {
            const float price = prize.GetCost(box.GetBlackCoinsDiscount());
            if (price > static_cast<float>(box.GetAwardPoints()))
                return;
            // Only prizes without an Item are multiplied, and the check for a positive price
            // prevents a division by zero. With 1000 points and a price of 20 the count is 1000 *
            // 0.4 / 20 = 20; at a price of 500 the result 0.8 is cut to 0 and raised to 1.
            if (!prize.Item && price > 0)
                prize.Count =
                    std::max(ToIntTruncated(static_cast<float>(box.GetAwardPoints()) * ShareOfPoints / price), 1);
            prize.Bonus = reason;
            box.Items.push_back(std::move(prize));
        }
    }

    Ref<Lootbox> BattleBox::Make(const BattleResult& result, int points, int heroLevel)
    {
        const auto box = MakeRef<Lootbox>();
        box->FarmedCP = points;
        box->GoldCoins = std::clamp(result.GoldCoins, 0, MostGoldCoins);
        box->BlackCoins = std::clamp(result.BlackCoins, 0, MostCoins);
        box->Luck = GradeOf(result.Luck);
        box->Mastery = GradeOf(result.Mastery);
        box->Multykill = GradeOf(result.Multykill);
        // Has to come last, since Fill reads the grades and prices prizes by the box's points and
        // discount.
        Fill(*box, heroLevel);
        return box;
    }

    void BattleBox::Fill(Lootbox& box, int heroLevel)
    {
        const int quality = Util::Rnd.Next(PoorestQuality, BestQuality + 1);
        Offer(box, {BaseWeaponType::GenerateWeapon(box.Luck, box.Mastery, quality), 1}, EVictoryBonus::No);
        Offer(box, {PlayerCollectionTypes::GetRandom(1).Id, 1}, EVictoryBonus::No);
        Offer(box, {BaseElementTypes::GetRandomElementType(heroLevel).Trigger, 1}, EVictoryBonus::No);
        Offer(box, {BonusList::GetBonus(80, 15), 1}, EVictoryBonus::No);
        // The three prizes from here on depend on a grade above Regular, and each carries the
        // reason it was given for.
        if (box.Mastery != ERarety::Regular)
            Offer(box, {BaseModuleType::GenerateModule(box.Mastery, box.Mastery, box.Luck), 1}, EVictoryBonus::Mastery);
        if (box.Luck != ERarety::Regular)
            Offer(box, {ECurrency::Crystal, 1}, EVictoryBonus::Luck);
        if (box.Multykill != ERarety::Regular)
            Offer(box, {EBonus::HealBox, 1}, EVictoryBonus::Aid);
    }
}
