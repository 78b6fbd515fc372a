/*
 * Works out where buildings, signs and players stand on the map. FindBuildings reads the buildings
 * off the ends and rings of the monsters' paths, and FindPlaces then looks for free spots around a
 * site's building that keep clear of the others. Both results are worked out at the first call and
 * kept, so the paths have to be ready by then, and later changes to them have no effect.
 */
#include "client/socialmap/map/SocialMapLayout.h"

#include <array>
#include <cmath>
#include <numbers>
#include <vector>

#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBiomData.h"

namespace Trelvane::Client::SocialMapLayout
{
    namespace
    {
        constexpr float Plane = 739;
        constexpr float SignsAbove = 115, SignsBehind = 7.5F;
        constexpr float CoveredBehind = 140; // what the eye doesn't see for the sign lies so far behind a building
        // Bioms sizes the table that is indexed by the number of an EBiom, so it has to be above
        // the highest number that a path names.
        constexpr int Bioms = 20, Sites = 4;

        Vector3 At(const BiomInfo::Point& point)
        {
            return {point.x, point.y, point.z};
        }

        // The middle of a ring, without its last point, which is the first one.
        Vector3 MiddleOf(const std::vector<BiomInfo::Point>& ring)
        {
            Vector3 sum;
            // Leaves out the first point instead of the last; the two are the same, so the sum is
            // too. A ring needs at least two points, or the division below is by zero.
            for (size_t i = 1; i < ring.size(); ++i)
                sum += At(ring[i]);
            return sum / static_cast<float>(ring.size() - 1);
        }

        // Where several paths name one biome, the last of them decides. A biome that no path names
        // keeps the zero vector.
        std::array<Vector3, Bioms> FindBuildings()
        {
            std::array<Vector3, Bioms> places{};
            for (const auto& path : BiomInfo::Paths())
            {
                // The first test is needed because two empty ends are equal as well, and such a
                // path is no ring.
                const bool isRing = path.Start && path.Start == path.End;
                if (path.End)
                    places[static_cast<size_t>(ToNumber(*path.End))] =
                        isRing ? MiddleOf(path.Points) : At(path.Points.back());
                if (path.Start && !isRing)
                    places[static_cast<size_t>(ToNumber(*path.Start))] = At(path.Points.front());
            }
            // A spaceport stands in its ring, also where other ways end at it.
            for (const auto& path : BiomInfo::Paths())
                if (path.Start && path.Start == path.End)
                    places[static_cast<size_t>(ToNumber(*path.Start))] = MiddleOf(path.Points);
            return places;
        }

        const std::array<Vector3, Bioms>& Buildings()
        {
            static const auto places = FindBuildings();
            return places;
        }

        // As far apart as two signs need: they are wider than high.
        bool IsFree(Vector3 place, const std::vector<Vector3>& taken, float width, float height)
        {
            // Both distances must be too small for a clash: with 92 by 78, a sign 10 to the side
            // but 80 above is free.
            for (const auto& other : taken)
                if (std::abs(place.X - other.X) < width && std::abs(place.Y - other.Y) < height)
                    return false;
            return true;
        }

        // Around the ring of the spaceport, where no building of another biome stands.
        std::vector<Vector3> FindPlaces(Vector3 port)
        {
            constexpr float rings[]{185, 265, 345, 430}, flatness = 0.8F, width = 92, height = 78;
            constexpr int directions = 20;
            std::vector<Vector3> others, places;
            for (const auto& building : Buildings())
            {
                // Leaves out the port itself, which is known by its position. The spot behind a
                // building is barred for the port too, as its sign hides it just the same.
                if ((building - port).Length() > 1)
                    others.push_back(building);
                others.push_back(building + Vector3{0, CoveredBehind, 0});
            }
            // Goes from the inner ring outwards, so near places are taken first. Adding the ring's
            // number to the angle, as radians, turns each ring against the others, so that their
            // places don't line up.
            for (const float ring : rings)
                for (int i = 0; i < directions && places.size() < PlacesInSite; ++i)
                {
                    const float angle = static_cast<float>(i) / directions * 2 * std::numbers::pi_v<float> + ring;
                    const auto place =
                        OnPlane(port.X + ring * std::cos(angle), port.Y + ring * flatness * std::sin(angle));
                    if (place.Y > -930 && place.Y < 60 && IsFree(place, places, width, height) &&
                        IsFree(place, others, width + 40, height))
                        places.push_back(place);
                }
            // Fills up with the port itself if too few spots are free, because Player counts on
            // PlacesInSite entries for each site.
            while (places.size() < PlacesInSite)
                places.push_back(port);
            return places;
        }
    }

    Vector3 OnPlane(float x, float y)
    {
        return {x, y, PlaneDepth(y)};
    }

    // Rises by 1 for each 1 of y, so the plane leans by 45 degrees; Up in SocialMapLand.cpp is its
    // normal.
    float PlaneDepth(float y)
    {
        return y + Plane;
    }

    // A number outside the table gives the zero vector instead of reading past the end.
    Vector3 Building(EBiom biom)
    {
        const auto index = static_cast<size_t>(ToNumber(biom));
        return index < Bioms ? Buildings()[index] : Vector3::Zero;
    }

    Vector3 Biom(EBiom biom)
    {
        // Up by 115 but back by only 7.5, where the plane itself would go back by 115: the signs
        // stand up in front of it.
        return Building(biom) + Vector3{0, SignsAbove, SignsBehind};
    }

    Vector3 Player(int site, int place)
    {
        static const auto places = []
        {
            std::array<std::vector<Vector3>, Sites> all;
            for (int i = 0; i < Sites; ++i)
                all[static_cast<size_t>(i)] = FindPlaces(Building(SocialMapBiomData::GetPlace(i)));
            return all;
        }();
        // Throws for a site or place out of range; a negative one turns into a huge number and
        // throws as well.
        return places.at(static_cast<size_t>(site)).at(static_cast<size_t>(place));
    }
}
