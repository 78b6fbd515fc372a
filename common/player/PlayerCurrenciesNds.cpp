/*
 * Day gold, crystal gold and new-terra methods of PlayerCurrenciesNds; their bodies are the
 * NOT_BUILT markers alone and set no step, chance or progress rule.
 */
#include "common/player/PlayerCurrenciesNds.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    void PlayerCurrenciesNds::OnGoldChanged(Player& player, int add)
    {
        NOT_BUILT;
    }

    void PlayerCurrenciesNds::AddDayGold(int add)
    {
        NOT_BUILT;
    }

    void PlayerCurrenciesNds::AddNextBonus(int lvl)
    {
        NOT_BUILT;
    }

    void PlayerCurrenciesNds::TryEndGoldDay()
    {
        NOT_BUILT;
    }

    void PlayerCurrenciesNds::OnNewTerra()
    {
        NOT_BUILT;
    }

    int PlayerCurrenciesNds::GetDayGoldStep() const
    {
        NOT_BUILT_VALUE;
    }

    float PlayerCurrenciesNds::GetDayGoldProgress() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCurrenciesNds::GetNextDayGoldCount() const
    {
        NOT_BUILT_VALUE;
    }

    float PlayerCurrenciesNds::DayProgress() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCurrenciesNds::DayBoxOpenChance() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCurrenciesNds::GetCrystalGold() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerCurrenciesNds::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
