/*
 * Method definitions for PlayerBonuses, built from the NOT_BUILT markers; the two that return a
 * reference to a single record also hold a static object for that reference to name.
 */
#include "common/player/PlayerBonuses.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    PlayerActiveBonus* PlayerBonuses::GetActiveBonus(EBonus bonus)
    {
        NOT_BUILT_VALUE;
    }

    PlayerActiveBonus& PlayerBonuses::Activate(EBonus bonus, const Character* character, int time)
    {
        NOT_BUILT;
        // A returned reference needs an object that outlives the call, hence the static. It is one
        // object for the whole program and is not const: whatever a caller writes into it is there
        // for the next caller, whichever player, bonus or hero that one asks about.
        static PlayerActiveBonus none{};
        return none;
    }

    bool PlayerBonuses::Activate(PlayerBonus& bonus)
    {
        NOT_BUILT_VALUE;
    }

    void PlayerBonuses::RemoveOld()
    {
        NOT_BUILT;
    }

    bool PlayerBonuses::IsActive(EBonus bonus)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBonuses::Change(const PlayerBonus& bonus)
    {
        NOT_BUILT_VALUE;
    }

    void PlayerBonuses::Change(const PlayerActiveBonus& bonus)
    {
        NOT_BUILT;
    }

    PlayerBonusDop& PlayerBonuses::AddCrystallit(EBonus id, int add)
    {
        NOT_BUILT;
        // Separate from the object in Activate and of another type, but shared in the same way: a
        // change made through the returned reference lasts beyond the call and does not belong to
        // any one player.
        static PlayerBonusDop none{};
        return none;
    }

    int PlayerBonuses::DropCristallitsDay()
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBonuses::DropCristallitsNewTerra()
    {
        NOT_BUILT_VALUE;
    }

    std::vector<PlayerBonus> PlayerBonuses::GetAllGroup(EBonusGroup group) const
    {
        NOT_BUILT_VALUE;
    }
}
