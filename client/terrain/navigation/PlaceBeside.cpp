#include "client/terrain/navigation/PlaceBeside.h"

#include <cmath>
#include <limits>
#include <numbers>

#include "client/toolkit/PlayerLinks.h"
#include "platform/navigation/Navigation.h"

namespace Trelvane::Client
{
    Vector3 PlaceBeside(Vector3 thing, float distance)
    {
        constexpr int sides = 8;
        constexpr float onIt = 0.5F;

        if (const auto place = Navigation::Nearest(thing, onIt);
            place && Navigation::FindPath(PlayerLinks::PlayerPosition, *place).IsComplete)
            return *place; // he picks it up there
        Vector3 best = thing;
        float shortest = std::numeric_limits<float>::infinity();
        for (int side = 0; side < sides; ++side)
        {
            const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(side) / sides;
            const auto place = Navigation::Nearest(
                thing + Vector3{std::sin(angle) * distance, 0, std::cos(angle) * distance}, distance / 2);
            if (!place)
                continue;
            const auto way = Navigation::FindPath(PlayerLinks::PlayerPosition, *place);
            if (way.IsComplete && way.Length() < shortest)
            {
                shortest = way.Length();
                best = *place;
            }
        }
        return best;
    }
}
