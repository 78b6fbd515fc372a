#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What an element brings into an item that is forged or enchanted with it.
    ENUM(ETrigger, int, None, Adamantium, Affect, Alembic, Apathy, Bait, Blocker, Consolation, Covenant, Cover,
         Cristrage, Crystal, Duality, Exile, Focus, Foresight, Frenzy, Funnel, Halflife, Heart, Imbalance, Keeper, Lash,
         Nanits, Nanofuel, PhilosopherStone, Purity, Reainforcment, Reanimator, Reflector, Sacrifice, Sand, Scale,
         Sprint, Teleport, Tide, Wrath, SpecialCubeGold, End)
}
