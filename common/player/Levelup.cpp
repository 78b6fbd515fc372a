/*
 * Holds the Levelup members that read, add, take and randomize the gains of a level for a
 * Character. Get and IsCanTakeLevel are const and use NOT_BUILT_VALUE; the others use NOT_BUILT.
 */
#include "common/player/Levelup.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    Levelup::Levelup()
    {
        NOT_BUILT;
    }

    int Levelup::Get(EParamType p) const
    {
        NOT_BUILT_VALUE;
    }

    void Levelup::AddLevel(Character& character)
    {
        NOT_BUILT;
    }

    bool Levelup::IsCanTakeLevel(const LevelupTake& take) const
    {
        NOT_BUILT_VALUE;
    }

    void Levelup::TakeLevel(Character& character, const LevelupTake& take)
    {
        NOT_BUILT;
    }

    void Levelup::RandomizeLevel(const Character& character)
    {
        NOT_BUILT;
    }
}
