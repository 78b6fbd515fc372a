/*
 * Checks the fixed table of paths between crossings and the lookup of biomes by their value. The
 * paths must form one connected drawing, so points that bear the same crossing number have to lie
 * at the same spot.
 */
#include "common/social/map/BiomInfo.h"

#include <map>

namespace Trelvane::Common
{
    TEST(BiomInfoTest, PathsMeetAtTheirCrossings)
    {
        std::map<int, std::array<float, 3>> crossings;
        size_t points = 0;
        for (const auto& path : BiomInfo::Paths())
        {
            points += path.Points.size();
            EXPECT_GT(path.Points.front().numberCross, 0) << path.Name;
            for (size_t i = 0; i < path.Points.size(); ++i)
            {
                const auto& point = path.Points[i];
                // emplace stores a coordinate only for a number it has not met; otherwise it
                // returns the stored one. So the first path to name a crossing sets its place, and
                // later ones are compared with it.
                if (point.numberCross > 0)
                    EXPECT_EQ(crossings.emplace(point.numberCross, point.GetCoordinate()).first->second,
                              point.GetCoordinate())
                        << path.Name << " " << i;
                if (i == 0)
                    continue;
                const auto& before = path.Points[i - 1];
                const auto step = std::hypot(point.x - before.x, point.y - before.y, point.z - before.z);
                // A gap outside these bounds points to a doubled or a missing point.
                EXPECT_TRUE(step > 10 && step < 100) << path.Name << " " << i << ": " << step;
            }
        }
        EXPECT_EQ(BiomInfo::Paths().size(), 53u);
        EXPECT_EQ(points, 941u);
        EXPECT_EQ(crossings.size(), 70u);
    }

    TEST(BiomInfoTest, BiomsAreKnownByName)
    {
        EXPECT_NE(BiomInfo::Type(EBiom::Nineteen)->Name, "");
        // Names are not unique, so a name cannot serve as a key to a biome.
        EXPECT_EQ(BiomInfo::Name(EBiom::Seven), BiomInfo::Name(EBiom::Nine));
        // A value without a biome gives null here and an empty name below, not a failure.
        EXPECT_EQ(BiomInfo::Type(static_cast<EBiom>(20)), nullptr);
        EXPECT_EQ(BiomInfo::Name(static_cast<EBiom>(20)), "");
    }
}
