/*
 * Covers a lootbox from its creation to the payout. ServerInit gives it an id, an owner and a
 * date, from which the opening time is reckoned. On opening, GetSpentAP validates the chosen
 * prizes and returns their discounted cost, and GetPrizeMoney turns the points left over into
 * money. Black coins lower prices and gold coins raise that money, so the two bonuses never act on
 * the same points. The remaining methods describe the box as text or build a fixed one.
 */
#include "common/player/rewards/Lootbox.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/quests/tasks/ETask.h"
#include "common/texts/FixedTexts.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(Lootbox)

    namespace
    {
        constexpr int ClosedBoxDelay = 180;     // seconds
        constexpr float LowestDiscount = 0.01f; // prizes are never free

        std::string BonusText(int percent)
        {
            // Negative numbers bring their own sign: 15 becomes "+15%", 0 becomes "0%" and -5
            // stays "-5%".
            return fmt::format("{0}{1}%", percent > 0 ? "+" : "", percent);
        }
    }

    void Lootbox::ServerInit(const Player& player)
    {
        NewId();
        OwnerId = player._id;
        // Every box not yet opened pushes the date back by 180 seconds, so three of them set it
        // 540 seconds from now.
        Date = (player.Lootboxes - player.LootboxesOpen) * ClosedBoxDelay + Times::Now;
    }

    void Lootbox::SetAPToItemsCost()
    {
        // Overwrites the earlier points; items added afterwards are not counted until this is
        // called again.
        FarmedCP = 0;
        for (const auto& item : Items)
            FarmedCP += item.GetCost();
    }

    bool Lootbox::IsGlavdaylikOrQuest() const
    {
        return Type == ELootboxType::Glavdaylik || Type == ELootboxType::Quest || Type == ELootboxType::Mission ||
               Type == ELootboxType::Operation;
    }

    float Lootbox::GetApBonuses(Player& player) const
    {
        // Only whole reward levels count, at one percent each: a level of 4.7 gives a factor of
        // 1.04.
        float factor = 1 + static_cast<float>(ToIntTruncated(player.Results.GetGoldProcentRewards(0))) / 100;
        if (const auto hero = player.GetCurrentCharacter())
            factor += hero->Rating.GetAPBonus();
        const auto* progress = player.Bonuses.GetActiveBonus(EBonus::ProgressAP);
        // Comes after the additions, so it scales them too: 1.04 becomes 1.56.
        if (progress && !progress->IsOver())
            factor *= 1.5f;
        // Returns only the extra points, not the total: a factor of 1.56 on 1000 points gives
        // about 560.
        return (factor - 1) * static_cast<float>(GetAwardPoints());
    }

    // In force: always 50.
    int Lootbox::GetAwardPointsForBuy() const
    {
        // The division by 100 comes first and drops the remainder: 1250 gives 12 * 10 = 120, and
        // anything below 600 ends at 50.
        return std::max(FarmedCP / 100 * 10, 50);
    }

    int Lootbox::GetOpenTimeAll() const
    {
        return Times::GetBoxOpenRateTime(Luck) + Times::GetBoxOpenRateTime(Mastery) +
               Times::GetBoxOpenRateTime(Multykill);
    }

    int Lootbox::GetOpenTime() const
    {
        // Zero stands for a box without a timer.
        return IsHasTimer() ? Date + GetOpenTimeAll() : 0;
    }

    std::optional<int> Lootbox::GetSpentAP(std::span<const int> prizeIds) const
    {
        int spent = 0;
        int singles = 0;
        for (size_t i = 0; i < prizeIds.size(); ++i)
        {
            const auto prize = std::ranges::find(Items, prizeIds[i], &VictoryPrize::PrizeId);
            const auto earlier = prizeIds.first(i);
            // One unknown, blocked or repeated id voids the whole choice. Looking only at the ids
            // before this one finds a repeat at its second occurrence.
            if (prize == Items.end() || prize->Selected == EPrizeSelection::Blocked ||
                std::ranges::find(earlier, prizeIds[i]) != earlier.end())
                return std::nullopt;
            singles += prize->IsOne();
            // Each price is cut to a whole number before adding, so two prizes at 10.9 cost 20,
            // not 21.
            spent += ToIntTruncated(prize->GetCost(GetBlackCoinsDiscount()));
        }
        // At most one prize for which IsOne holds may be taken, and the total may equal the award
        // points but not exceed them. An empty choice spends 0.
        return singles > 1 || spent > GetAwardPoints() ? std::nullopt : std::optional(spent);
    }

    int Lootbox::GetPrizeMoney(int spentAP) const
    {
        const float factor = 1 + static_cast<float>(GoldCoinsBonus()) / 100;
        const int left = GetAwardPoints() - spentAP;
        // Bought points are paid back without the gold bonus, and spending uses up the others
        // first. The inner max keeps the upper bound from falling below 0, which std::clamp does
        // not allow.
        const int plain = std::clamp(left, 0, std::max(BoughtPoints, 0));
        // With 300 points left, 100 of them bought, and a bonus of 20 percent, this gives 200 *
        // 1.2 + 100 = 340.
        return MathExtensions::Round(factor * static_cast<float>(left - plain)) + plain;
    }

    int Lootbox::GetGoldWithoutLoot() const
    {
        const int ratings = ToNumber(Mastery) + ToNumber(Luck) + ToNumber(Multykill) + BlackCoins;
        return ratings * 10 + FarmedCP + FarmedCP * GoldCoinsBonus() / 100;
    }

    float Lootbox::GetBlackCoinsDiscount() const
    {
        // A factor for prices, not a percentage taken off: a bonus of 30 gives 0.7. The lower
        // limit also keeps the division in GetPrizeItemMoneyWithDiscount away from zero.
        return std::max(1 - static_cast<float>(BlackCoinsBonus()) / 100, LowestDiscount);
    }

    int Lootbox::GetPrizeItemMoneyWithDiscount() const
    {
        // The sum of full prices that the points can cover: 700 points at a factor of 0.7 reach
        // 1000.
        return MathExtensions::Round(static_cast<float>(GetAwardPoints()) / GetBlackCoinsDiscount());
    }

    std::string Lootbox::GetGoldCoinsBonusText() const
    {
        return BonusText(GoldCoinsBonus());
    }

    std::string Lootbox::GetBlackCoinsBonusText() const
    {
        return BonusText(BlackCoinsBonus());
    }

    std::vector<std::string> Lootbox::GetLootInfo() const
    {
        std::vector<std::string> info;
        for (const auto& item : Items)
            info.push_back(TextLocalExt::Name(item));
        // Three or more items are listed by name alone; a shorter list is followed by general
        // kinds of loot.
        if (info.size() > 2)
            return info;
        if (Type == ELootboxType::Glavdaylik || Type == ELootboxType::Quest || Type == ELootboxType::Mission)
            info.push_back(InLanguage("Усилитель"));
        else
            info.insert(info.end(), {InLanguage("Броня"), InLanguage("Оружие"), InLanguage("Модуль")});
        return info;
    }

    std::string Lootbox::GetInfo() const
    {
        return fmt::format("Mastery={0}\nLuck={1}\nMultykill={2}\nAP={3}\nGoldCoins={4}\nBlackCoins={5}",
                           NameOf(Mastery), NameOf(Luck), NameOf(Multykill), FarmedCP, GoldCoins, BlackCoins);
    }

    std::string Lootbox::GetLootGroup() const
    {
        return NameOf(Giver) + NameOf(Type) + NameOf(Luck) + NameOf(Mastery) + NameOf(Multykill);
    }

    std::string Lootbox::ToString() const
    {
        return fmt::format("{0}-{1} from {2} AP={3} Time={4}", NameOf(Task), NameOf(Type), NameOf(Giver), FarmedCP,
                           Times::GlobalSecondsFromNow(GetOpenTime()));
    }

    Ref<Lootbox> Lootbox::GetOpros()
    {
        // Id, owner and date are not set here; ServerInit does that for a given player.
        auto box = MakeRef<Lootbox>();
        box->FarmedCP = 500;
        box->Type = ELootboxType::Special;
        box->Luck = box->Mastery = box->Multykill = ERarety::Rare;
        box->Task = ETask::Opros;
        box->Giver = EMob::GeneralArgus;
        auto& prize = box->Items.emplace_back(BaseWeaponTypes::Gladiator().ToWeapon(ERarety::Regular, -1), 1);
        prize.Selected = EPrizeSelection::Selected;
        return box;
    }
}
