/*
 * Plays a sample social map for two hundred rounds with fresh monsters arriving, then sends it
 * through BSON and compares the JSON of both maps. The round trip comes after the game, so it
 * carries played state.
 */
#include "common/social/map/SocialMapSample.h"

#include "common/protocol/Serialization.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/terra/ELocation.h"

namespace Trelvane::Common
{
    // The whole map at play: monsters keep coming, and strike what the players have built.
    TEST(SocialMapSampleTest, IsPlayedForTwoHundredRounds)
    {
        const auto map = SocialMapSample::Create(ELocation::L5Kovcheg);
        int strikes = 0;
        for (int round = 0; round < 200; ++round)
        {
            // Twenty monsters arrive, in rounds 0, 10 and so on to 190. The same remainder picks
            // the cell and gives its index, so the two agree.
            if (round % 10 == 0)
            {
                const auto& way = map->WayOfMonsters[static_cast<size_t>(round) % map->WayOfMonsters.size()];
                map->Monsters.push_back(MakeRef<SocialMapBuilding>(EBiom::Four, way,
                                                                   round % static_cast<int>(map->WayOfMonsters.size()),
                                                                   0, ESocialMapWay::Forward, 1));
            }
            const auto strength = [&]
            {
                // A level weighs 1000, so losing one shows as a drop even if 999 of strength comes
                // back in the same round.
                int sum = 0;
                for (const auto& biom : map->BuildingBiomsData)
                    sum += biom->building->CountStrength + 1000 * biom->LevelBuilding;
                return sum;
            };
            const int before = strength();
            map->Raund();
            // The comparison adds 1 or 0, so a round counts once however many buildings lost
            // strength.
            strikes += strength() < before;
        }
        EXPECT_GT(strikes, 0);
        EXPECT_LT(map->Monsters.size(), 26u);
        for (const auto& lair : map->MineOrLair)
            EXPECT_EQ(lair->TimeLife, 0);

        const auto copy = Serialization::FromBsonA<SocialMapInfo>(Serialization::ToBsonA(*map));
        ASSERT_TRUE(copy) << copy.Error();
        EXPECT_EQ(Serialization::ToJsonMin(*copy), Serialization::ToJsonMin(*map));
    }
}
