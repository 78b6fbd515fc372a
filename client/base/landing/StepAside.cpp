/*
 * Moves the hero out of the ground a building takes when it lands on him. Sixteen points on a
 * circle around the building are tried: each is brought to the navigation mesh, and a path is
 * sought to it from where he stands. He is put at the end of the shortest complete path, and he
 * stays where he is if there is none.
 */
#include "client/base/landing/StepAside.h"

#include <cmath>
#include <limits>
#include <numbers>
#include <optional>

#include "client/base/grid/GlobalGridController.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIController.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/buildings/Building.h"
#include "platform/navigation/Navigation.h"

namespace Trelvane::Client
{
    void StepAside(const Building& landed)
    {
        constexpr int sides = 16;
        constexpr float body = 1; // metres that he needs
        constexpr float toMesh = 1;

        const auto& hero = PlayerLinks::PlayerOriginal;
        const auto middle = ServerComponentsExt::GetPosition(landed), here = PlayerLinks::PlayerPosition;
        // Half the building's side and his own metre: a grid step of 2 and a size of 3 give 3 + 1
        // = 4. He is in the way only when both axes are within it.
        const float half = static_cast<float>(GlobalGridController::GridStep * landed.GetSize()) / 2 + body;
        if (!hero || std::abs(here.X - middle.X) > half || std::abs(here.Z - middle.Z) > half)
            return;

        // The way is searched before the walls are in it.
        const float around = half * std::numbers::sqrt2_v<float> + toMesh;
        // The corners lie half * sqrt 2 from the middle. The circle is wider than that by toMesh,
        // so a point drawn inwards by as much still clears them.
        std::optional<Vector3> best;
        float least = std::numeric_limits<float>::infinity();
        for (int side = 0; side < sides; ++side)
        {
            const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(side) / sides;
            const auto place =
                Navigation::Nearest(middle + Vector3{std::sin(angle) * around, 0, std::cos(angle) * around}, toMesh);
            // Only complete paths are compared, for a partial one may be short just because it
            // ends at an obstacle.
            const auto way = place ? Navigation::FindPath(here, *place) : NavPath();
            if (way.IsComplete && way.Length() < least)
            {
                least = way.Length();
                best = place;
            }
        }
        if (!best)
            return;
        if (UIController::I &&
            UIController::I->PageBelowHints() == ESubScreen::OuterBuild) // he looks for the next place
            CameraSystem::I->BlockTacticalFollowPlayer = true;
        hero->ResetPlayerPosition(*best);
    }
}
