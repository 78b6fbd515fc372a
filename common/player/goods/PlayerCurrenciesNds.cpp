/*
 * Sets aside shares of each income for drones and allies, and counts spending towards the daily
 * steps that release bonuses. OnGoldChanged is the way in: a gain is split by the two percentages,
 * a loss goes through AddDayGold and moves DayGold along DayGoldSteps. A change of step makes
 * AddNextBonus hand over the bonuses drawn earlier and draw those for the step after. OnNewTerra
 * therefore has to fill the waiting list first, or the first step would have nothing to release.
 */
#include "common/player/goods/PlayerCurrenciesNds.h"

#include <cmath>

#include "base/Records.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/goods/Amount.h"
#include "common/quests/goals/GoalType.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(PlayerCurrenciesNds)

    namespace
    {
        constexpr int DaySeconds = 86'400;

        // The product is widened to 64 bits, since 30,000,000 * 80 no longer fits an int.
        // Fractions are dropped: 15 percent of 99 is 14.
        int Share(int amount, int percent)
        {
            return static_cast<int>(int64_t{amount} * percent / 100);
        }
    }

    const GoalType& PlayerCurrenciesNds::DayGoldSteps()
    {
        static const GoalType steps{ETask::ResourceCurrency, {5000, 10'000, 20'000, 50'000, 150'000}};
        return steps;
    }

    void PlayerCurrenciesNds::OnGoldChanged(Player& player, int add)
    {
        // Only the shares are booked here, the income itself must reach Gold elsewhere. With 10
        // and 5 percent, an income of 1000 takes 150 out of Gold.
        if (add > 0)
        {
            const int drons = Share(add, DronProcent);
            const int allies = Share(add, AllyProcent);
            DronGold += drons;
            AllyGold += allies;
            player.Currencies.Gold = AddAmount(player.Currencies.Gold, -(drons + allies));
            return;
        }
        // The step must be read before the spending is added, as the comparison below needs both.
        // A sum that crosses several steps at once still releases the waiting bonuses only once.
        const int step = GetDayGoldStep();
        AddDayGold(-add);
        if (GetDayGoldStep() != step)
            AddNextBonus(GetDayGoldStep());
    }

    void PlayerCurrenciesNds::AddDayGold(int add)
    {
        DayGold += add;
        AllGold += add;
        SpentGold += add;
    }

    void PlayerCurrenciesNds::AddNextBonus(int lvl)
    {
        DayBonuses.insert(DayBonuses.end(), DayBonusesNext.begin(), DayBonusesNext.end());
        DayBonusesNext.clear();
        const int next = lvl + 1;
        if (next >= static_cast<int>(DayGoldSteps().Levels.size()))
            return;
        const auto kinds = BonusList::DayBonuses();
        // Step 1 draws 2 bonuses, step 4 draws 4. Past the last step nothing is drawn and the
        // waiting list stays empty.
        for (int i = 0; i < 2 + next / 2; ++i)
            DayBonusesNext.push_back(MathExtensions::RandomS(kinds, next * 5));
    }

    void PlayerCurrenciesNds::TryEndGoldDay()
    {
        if (Times::Now < NextDay)
            return;
        // The new day runs from now, not from the old end, so days of absence are not made up one
        // by one.
        NextDay = Times::After(DaySeconds);
        DayGold = 0;
        DayBox = 0;
    }

    void PlayerCurrenciesNds::OnNewTerra()
    {
        DayBonuses.clear();
        DayBonusesNext.clear();
        AddNextBonus(0);
    }

    int PlayerCurrenciesNds::GetDayGoldStep() const
    {
        return DayGoldSteps().GetLevel(DayGold);
    }

    float PlayerCurrenciesNds::GetDayGoldProgress() const
    {
        return DayGoldSteps().GetProgress(DayGold);
    }

    int PlayerCurrenciesNds::GetNextDayGoldCount() const
    {
        return DayGoldSteps().GetNextCount(DayGold);
    }

    float PlayerCurrenciesNds::DayProgress() const
    {
        // 43,200 seconds left give 0.5. Until TryEndGoldDay has run after the end, the result is
        // negative.
        return static_cast<float>(NextDay - Times::Now) / DaySeconds;
    }

    int PlayerCurrenciesNds::DayBoxOpenChance() const
    {
        // The first box opens at 100 percent, the second at 75, the third at 56, as 56.25 is cut.
        return ToIntTruncated(std::pow(0.75, DayBox) * 100);
    }

    int PlayerCurrenciesNds::GetCrystalGold() const
    {
        return MathExtensions::Round(static_cast<float>(AllGold) * MainConstants::CrystalGoldCoef);
    }

    std::string PlayerCurrenciesNds::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
