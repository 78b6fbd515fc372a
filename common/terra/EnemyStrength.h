#pragma once

#include "base/Ref.h"

namespace Trelvane::Common
{
    struct Character;
    struct CombatProfile;
    struct Location;
    struct MobType;
    struct TerraBoss;

    // How strong the enemies of a land are. The client makes them by it, and the server asks what their deaths can be
    // worth: were the two not the same, honest players would lose a part of their prizes.
    struct EnemyStrength
    {
        const Character& Hero; // whom they meet
        int League = 0;        // of the land
        int TerrasInFight = 0;

        Ref<CombatProfile> Of(const MobType& kind, int force) const;
        Ref<CombatProfile> Of(const MobType& kind,
                              const TerraBoss& boss) const; // who holds the land, or has his men there

        // Of the first in each wave, and of bosses.
        static int GetRaisedForce(const Location& location, int terraForce);
    };
}
