/*
 * Keeps the running numbers of a campaign: captured cells raise the terra force, and cells also
 * set how many citizens there may be. Loyalists are drawn from the citizens that are neither loyal
 * nor used. League and TerraForce together feed the combat potential, from which the ally cost and
 * the strength of reverse attacks are derived.
 */
#include "common/terra/holding/PlayerCounters.h"

#include <algorithm>

#include "base/Rounding.h"
#include "common/player/Times.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/Serialization.h"
#include "common/terra/TerraForce.h"

namespace Trelvane::Common
{
    void PlayerCounters::SetNewTerra()
    {
        Flags = 1;
        TerraCount = 0;
        TerraForce = 1;
        AdditionCapsulesPoints = 0;
        CitizensOnTerra = 10;
        Officers = 1;
        Begin = Times::Now;
    }

    bool PlayerCounters::AddTerraCount(int addedTerras)
    {
        TerraCount += addedTerras;
        // Lost cells lower only the present count; the maximum, and the force that rests on it,
        // stay.
        if (addedTerras <= 0)
            return false;
        MaxTerraCount = std::max(MaxTerraCount, TerraCount);
        const int terrasForForce = GetLeague().TerraCountForIncreaseForce;
        const int old = TerraForce;
        // With 5 cells for each force and a maximum of 12, 12 / 5 + 1 gives force 3, unless the
        // cap is lower. Coming from 1, that earns 2 points. The test for 0 prevents a division by
        // zero.
        TerraForce = terrasForForce == 0 ? 1 : std::min(MaxTerraCount / terrasForForce + 1, Common::TerraForce::Max);
        AdditionCapsulesPoints += std::max(TerraForce - old, 0);
        return TerraForce > old;
    }

    void PlayerCounters::AddTerraForce()
    {
        ++TerraForce;
        ++AdditionCapsulesPoints;
    }

    int PlayerCounters::GetCombatPotential() const
    {
        return Common::TerraForce::GetCP(TerraForce, League);
    }

    // In force: TerraPlayer::GetAllyCost, by the kind.
    int PlayerCounters::GetAllyCost()
    {
        // This changes the field itself and has to come first, because GetCombatPotential reads it
        // too.
        TerraForce = std::max(TerraForce, 1);
        const int allies = std::max(Common::TerraForce::Get(TerraForce).AllyInBattle, 1);
        return ToIntTruncated((TerraForce * 0.5 + 0.3) * GetCombatPotential() / ((League * 2 + 1) * allies));
    }

    float PlayerCounters::GetReverseAttakCP() const
    {
        return static_cast<float>(GetCombatPotential()) * 0.35F;
    }

    const League& PlayerCounters::GetLeague() const
    {
        return LeagueData::GetLeague(League);
    }

    float PlayerCounters::CitizensProgress() const
    {
        const int max = GetCitizensMax();
        return max == 0 ? 0 : static_cast<float>(Citizens) / static_cast<float>(max);
    }

    bool PlayerCounters::AddCitizen()
    {
        const int max = GetCitizensMax();
        if (Citizens == max || Times::Now < NextAddCitizen)
            return false;
        // A surplus, as after losing cells, is cut to the maximum at once; the timer is not
        // restarted for it.
        if (Citizens > max)
        {
            Citizens = max;
            return true;
        }
        ++Citizens;
        NextAddCitizen = Times::After(CitizensAddInterval);
        return true;
    }

    void PlayerCounters::AddCitizens(int add)
    {
        Citizens = std::max(std::min(Citizens + add, GetCitizensMax()), 0);
    }

    int PlayerCounters::AddLoyalCitizens(int add)
    {
        // Of 20 citizens with 12 loyal and 5 used, 3 are free, so a request for 5 adds 3.
        const int added = std::min(Citizens - Loyalists - UsedCitizens, add);
        Loyalists += added;
        LoyalistsAll += added;
        return added;
    }

    void PlayerCounters::AddLoyalCitizens(int add, bool addCitizen)
    {
        Loyalists += add;
        LoyalistsAll += add;
        // The citizens must grow before the clamp below, which would otherwise cut the new
        // loyalists to the old number. LoyalistsAll keeps the full amount even when the clamp
        // bites.
        if (addCitizen)
            AddCitizens(add);
        Loyalists = std::max(std::min(Loyalists, Citizens - UsedCitizens), 0);
    }

    std::string PlayerCounters::ToString() const
    {
        return Serialization::ToJsonMin(*this);
    }
}
