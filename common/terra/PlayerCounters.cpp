/*
 * Defines the members of PlayerCounters through the macros of base/NotBuilt.h, NOT_BUILT for void
 * methods and NOT_BUILT_VALUE for results by value. GetLeague returns a reference and adds a
 * static League, which is why LeagueData.h is included.
 */
#include "common/terra/PlayerCounters.h"

#include "base/NotBuilt.h"
#include "common/player/LeagueData.h"

namespace Trelvane::Common
{
    void PlayerCounters::SetNewTerra()
    {
        NOT_BUILT;
    }

    bool PlayerCounters::AddTerraCount(int addedTerras)
    {
        NOT_BUILT_VALUE;
    }

    void PlayerCounters::AddTerraForce()
    {
        NOT_BUILT;
    }

    int PlayerCounters::GetCombatPotential() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCounters::GetAllyCost()
    {
        NOT_BUILT_VALUE;
    }

    float PlayerCounters::GetReverseAttakCP() const
    {
        NOT_BUILT_VALUE;
    }

    const Common::League& PlayerCounters::GetLeague() const
    {
        NOT_BUILT;
        // The static gives the returned reference an object that lives until the program ends. It
        // is one object for all PlayerCounters, seen by callers as const.
        static Common::League none{};
        return none;
    }

    float PlayerCounters::CitizensProgress() const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerCounters::AddCitizen()
    {
        NOT_BUILT_VALUE;
    }

    void PlayerCounters::AddCitizens(int add)
    {
        NOT_BUILT;
    }

    // The overloads differ in their result too: with one argument the call returns an int, with
    // the extra bool it returns nothing. Adding the flag to an existing call therefore breaks code
    // that uses the number.
    int PlayerCounters::AddLoyalCitizens(int add)
    {
        NOT_BUILT_VALUE;
    }

    void PlayerCounters::AddLoyalCitizens(int add, bool addCitizen)
    {
        NOT_BUILT;
    }

    std::string PlayerCounters::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
