#pragma once

#include <span>

#include "common/player/rewards/ELootbox.h"
#include "common/quests/dayliks/DaylikType.h"

namespace Trelvane::Common
{
    // One kind of daily quest: its rules, their numbers, and the levels, size and coins of its reward box.
    struct DaylikTypeRow
    {
        ETask Id;
        Ref<DaylikType> (*Make)();
        EDaylikType Type;
        int NeedTrust;
        int Poleznostj;
        int MaxTaskCount;
        EDuration Duration;
        int DopPolzunki;
        bool NoDifficulter;
        EMob Fraction;
        EMainTargetGroup MainTask;
        EGerb Gerb;
        int ShowPriority;
        int Luck, Mastery, Multykill;
        int LootSize, GoldCoins, BlackCoins;
    };

    std::span<const DaylikTypeRow> DaylikTypeTable();
}
