#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/OrderedMap.h"
#include "common/social/map/LinkBiom.h"
#include "common/social/map/SocialMapBiom.h"

namespace Trelvane::Common
{
    // The fixed layout of every social map: biomes, links, landing places and the paths of the monsters.
    class BiomInfo
    {
    public:
        // A point of a path in the scene of the social map. Points with the same crossing number, on one path or
        // on several, are one place where a monster may turn; 0 is an ordinary point.
        struct Point
        {
            float x = 0;
            float y = 0;
            float z = 0;
            int numberCross = 0;

            FIELDS(x, y, z, numberCross)

            Point() = default;
            Point(float X, float Y, float Z, int number) : x(X), y(Y), z(Z), numberCross(number) {}

            std::array<float, 3> GetCoordinate() const { return {x, y, z}; }
        };

        struct Path
        {
            std::string_view Name;
            std::optional<EBiom> Start; // whose building stands at either end
            std::optional<EBiom> End;
            std::vector<Point> Points;
        };

        // Place number to difficulty, in ascending order of the places.
        using LandingPlaces = OrderedMap<int, EDifficultyLandingSite>;

        static const OrderedMap<EBiom, Ref<SocialMapBiom>>& SocialMapBioms();
        static const std::vector<LandingPlaces>& DifficultyPlace(); // by number of the landing site, 0 to 3
        static const std::vector<LinkBiom>& linkBioms();

        // A path's index is the number of the way that follows it. A spaceport stands in the middle of the ring around
        // it, any other building where its path ends.
        static const std::vector<Path>& Paths();

        static std::string Name(EBiom e);         // in the present language; empty for an unknown biome
        static Ref<SocialMapBiom> Type(EBiom id); // none, and a line in the log, for an unknown biome
    };
}
