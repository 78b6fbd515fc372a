/*
 * Looks for the spot at or around a thing that the hero reaches by the shortest walk. Candidates
 * are moved onto the navigation mesh and compared by the length of the whole path to them, not by
 * straight distance. For a building the search starts at a point shifted from its position towards
 * the hero.
 */
#include "client/terrain/navigation/PlaceBeside.h"

#include <cmath>
#include <limits>
#include <numbers>

#include "client/core/server/ServerComponentsExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/terra/buildings/Building.h"
#include "platform/navigation/Navigation.h"

namespace Trelvane::Client
{
    Vector3 PlaceBeside(Vector3 thing, float distance)
    {
        constexpr int sides = 8;
        constexpr float onIt = 0.5F;
        constexpr float detour = 4; // that one more step towards it is worth

        // Returned unchanged if no candidate can be reached.
        Vector3 best = thing;
        float least = std::numeric_limits<float>::infinity();
        const auto consider = [&](Vector3 near, float radius, float extra)
        {
            const auto place = Navigation::Nearest(near, radius);
            if (!place)
                return;
            const auto way = Navigation::FindPath(PlayerLinks::PlayerPosition, *place);
            // The extra length favours the thing itself: 20 straight to it beats 17 + 4 on the
            // first ring, but loses to 15 + 4.
            if (way.IsComplete && way.Length() + extra < least)
            {
                least = way.Length() + extra;
                best = *place;
            }
        };
        consider(thing, onIt, 0);                            // he picks it up there
        for (const float ring : {distance, 1.6F * distance}) // a boulder can be wider than the first one
            for (int side = 0; side < sides; ++side)
            {
                const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(side) / sides;
                consider(thing + Vector3{std::sin(angle) * ring, 0, std::cos(angle) * ring}, distance / 2,
                         ring > distance ? 2 * detour : detour);
            }
        return best;
    }

    Vector3 PlaceBeside(const Building& building)
    {
        const auto place = ServerComponentsExt::GetPosition(building);
        const auto way = PlayerLinks::PlayerPosition - place;
        // A hero right at the building's position gives no direction, so a fixed side is taken.
        const Vector3 side = way.X == 0 && way.Z == 0 ? Vector3::Forward : Vector3{way.X, 0, way.Z}.Unit();
        return PlaceBeside(place + side * static_cast<float>(building.GetSize() + 1), 1);
    }
}
