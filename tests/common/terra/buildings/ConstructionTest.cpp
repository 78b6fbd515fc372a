/*
 * Checks when a turret may rise to its next form: with research at each of the three locations
 * tried, without it only at T0Start. One owner goes through the locations twice, and the research
 * is granted between the two rounds.
 */
#include "common/terra/buildings/Construction.h"

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/terra/ELocation.h"
#include "common/terra/TestMap.h"

namespace Trelvane::Common
{
    TEST(ConstructionTest, OnlyTheFirstLessonRaisesAFormWithoutResearch)
    {
        const auto turret = MakeBuilding(EBuilding::DTurret);
        const auto map = MakeMap({"A"});
        PlayerParams owner(MakeRef<Player>(), map->GetPlayer(Ann), map);
        for (const bool isResearched : {false, true})
        {
            for (const auto location : {ELocation::T0Start, ELocation::T3Defence, ELocation::L5Kovcheg1})
            {
                map->Location = location;
                // The check returns something only when there is an obstacle, so an empty answer
                // means that the form may rise.
                const bool mayRise = !Construction::CheckNextForm(owner, *turret);
                EXPECT_EQ(mayRise, isResearched || location == ELocation::T0Start) << NameOf(location);
            }
            // The form is opened both for the player and for his side on this map. This comes
            // after the inner loop, so the first round still runs without it.
            owner.Player->Unlock.Builds.Add(EBuilding::DTurret).Form = 1;
            owner.TerraPlayer->Researches.SetForms(EBuilding::DTurret, 1);
        }
    }
}
