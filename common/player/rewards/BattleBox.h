#pragma once

#include "base/Ref.h"

namespace Trelvane::Common
{
    struct BattleResult;
    struct Lootbox;
}

namespace Trelvane::Common
{
    // The box that a battle brings: its award points, its grades, and a few prizes that those points can buy.
    struct BattleBox
    {
        // Of one kind in one battle, which may go on from land to land. Black ones make prizes cheaper, gold ones only
        // bring money.
        static constexpr int MostCoins = 20, MostGoldCoins = 60;

        // The counters are the client's and are brought into their bounds.
        static Ref<Lootbox> Make(const BattleResult& result, int points, int heroLevel);

        static void Fill(Lootbox& box, int heroLevel); // with prizes for its points and grades
    };
}
