/*
 * Pairs checks, which return a reason for refusal or nothing, with the changes to the player that
 * follow them. The changes do not test their conditions again, so a caller has to run the check
 * first on the same state. The money box links two of the pairs: TakePyramid turns it on with the
 * step Kristall, CheckMoneyBox asks for that status, and BreakMoneyBox turns it off again.
 */
#include "common/player/rewards/Rewards.h"

#include <algorithm>

#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusType.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/rewards/Pyramida.h"
#include "common/social/SocialReward.h"

namespace Trelvane::Common
{
    std::optional<Failure> Rewards::CheckPyramid(const Player& player, EBonus step)
    {
        // StartPiramida is on the ladder at a cost of 0, so the lookup alone would let it through.
        if (step == EBonus::StartPiramida || !PyramidRewardsList::Get(step))
            return Failure{"the pyramid has no such step"};
        if (player.Pyramida->HasReward(step))
            return Failure{"the player has this already"};
        // Adds up the ladder to the step itself: Modules needs 0 + 5 + 10 + 20 = 35 likes. The
        // lookup above guarantees that the loop meets the step.
        int needed = 0;
        for (const auto& [likes, reward] : PyramidRewardsList::Rewards())
        {
            needed += likes;
            if (reward == step)
                break;
        }
        if (player.Currencies.GetMoney(ECurrency::Like) < needed)
            return Failure{"the player has too few likes"};
        return std::nullopt;
    }

    void Rewards::TakePyramid(Player& player, EBonus step)
    {
        player.Pyramida->AddRevard(step);
        // Kristall is kept as a status, not as a counted bonus. A step whose bonus is not in the
        // shop changes nothing here beyond the list of rewards.
        if (step == EBonus::Kristall)
            player.CurrenciesNds.Kristall = EActiveStatus::Active;
        else if (BonusData::Type(step).InShop != EShopShow::No)
            player.Bonuses.Add(step, 1); // the others are goods
    }

    std::optional<Failure> Rewards::CheckMoneyBox(const Player& player)
    {
        if (player.CurrenciesNds.Kristall != EActiveStatus::Active)
            return Failure{"the player has no money box"};
        return std::nullopt;
    }

    void Rewards::BreakMoneyBox(Player& player)
    {
        // With the status gone, the next CheckMoneyBox refuses, so the gold is paid once.
        player.CurrenciesNds.Kristall = EActiveStatus::NotActive;
        player.AddGold(player.CurrenciesNds.GetCrystalGold(), ECurrencySource::Box);
    }

    std::optional<Failure> Rewards::CheckDayBonus(const Player& player, EBonus bonus)
    {
        if (std::ranges::count(player.CurrenciesNds.DayBonuses, bonus) == 0)
            return Failure{"the player has not won this"};
        return std::nullopt;
    }

    void Rewards::TakeDayBonus(Player& player, EBonus bonus)
    {
        auto& won = player.CurrenciesNds.DayBonuses;
        // Removes a single entry, so a bonus that was won twice can be fetched twice. The bonus
        // must be in the list, as erasing the end iterator is undefined; CheckDayBonus makes sure
        // of that.
        won.erase(std::ranges::find(won, bonus));
    }

    std::optional<Failure> Rewards::CheckProgress(Player& player, const AnyItem& prize)
    {
        using enum EVictoryPrizeType;
        const bool hasSteps = prize.Type == Currency || prize.Type == Building || prize.Type == Mob;
        // Other types of prize are not looked up at all. They share one refusal with prizes that
        // have no progress and with those that have reached MaxForm.
        const auto* progress = hasSteps ? player.Unlock.GetProgress(prize) : nullptr;
        if (!progress || progress->Form >= MainConstants::MaxForm)
            return Failure{"this does not grow"};
        if (player.Unlock.Days < 1)
            return Failure{"the player has no days to spend"};
        return std::nullopt;
    }

    std::optional<Failure> Rewards::CheckSkin(const Player& player, EMob hero)
    {
        if (std::ranges::count(player.Unlock.HeroSkins, hero) > 0)
            return Failure{"the player has this already"};
        // Having exactly the cost is enough.
        if (player.Bonuses.Count(EBonus::UniShikatu) < MainConstants::ArmorSkinCost)
            return Failure{"the player has not enough for this"};
        return std::nullopt;
    }

    void Rewards::BuySkin(Player& player, EMob hero)
    {
        // The outcome of the payment is not looked at and the costume is added either way, so
        // CheckSkin must have passed before.
        player.Bonuses.TryBuyByBonus(EBonus::UniShikatu, MainConstants::ArmorSkinCost);
        player.Unlock.HeroSkins.push_back(hero);
    }
}
