#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    struct League;

    // The numbers of one player's campaign on a map.
    struct PlayerCounters
    {
        int League = 0;
        int TerraForce = 1;
        int AdditionCapsulesPoints = 0; // one for every rise of the force
        int Begin = 0;                  // global second of the start on this map
        int XpOnMap = 0;
        int TerrasToDestroy = 0; // credit: 1 for a capture, 3 are paid for a destroyed cell
        int Destroy = 0;
        int Flags = 0;
        int TerraCount = 0; // cells held now
        int MaxTerraCount = 0;
        int Officers = 0;
        int Citizens = 0;
        int Loyalists = 0;
        int LoyalistsAll = 0; // ever gained
        int UsedCitizens = 0; // cannot become loyal
        int CitizensOnTerra = 0;
        int CitizensBonusLimit = 0;
        int NextAddCitizen = 0; // global second
        int CitizensAddInterval = 0;
        int Buildings = 0;
        int Enemies = 0;

        FIELDS(League, TerraForce, AdditionCapsulesPoints, Begin, XpOnMap, TerrasToDestroy, Destroy, Flags, TerraCount,
               MaxTerraCount, Officers, Citizens, Loyalists, LoyalistsAll, UsedCitizens, CitizensOnTerra,
               CitizensBonusLimit, NextAddCitizen, CitizensAddInterval, Buildings, Enemies)

        int Sesion = 0; // of this process only

        void SetNewTerra();

        // True when the terra force has risen.
        bool AddTerraCount(int addedTerras);
        void AddTerraForce();

        int GetCombatPotential() const;
        int GetAllyCost();
        float GetReverseAttakCP() const;
        const Common::League& GetLeague() const;
        int GetDayliksLimit() const { return TerraCount * 2 + 4; }

        int GetCitizensMax() const { return CitizensBonusLimit + TerraCount * CitizensOnTerra; }
        float CitizensProgress() const;
        bool AddCitizen(); // when one is due
        void AddCitizens(int add);
        int AddLoyalCitizens(int add); // as many as there are free citizens
        void AddLoyalCitizens(int add, bool addCitizen);

        std::string ToString() const;
    };
}
