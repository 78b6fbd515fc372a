#include "client/base/grid/GridPossibilityLanding.h"

#include "base/Records.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/terra/TerrainDataDescription.h"

namespace Trelvane::Client
{
    RECORDS(GridPossibilityLanding)

    void GridPossibilityLanding::OnWake()
    {
        I = this;
    }

    // In force: CapsuleManager::FindObstacle, which also sees buildings.
    bool GridPossibilityLanding::CheckPossibilityLanding(bool checkTactical, int radius) const
    {
        const auto isOpen = [&](Vector3 point)
        {
            Vector3 hit;
            if (!GlobalGridController::GetNavMeshHit(point, hit, GlobalGridController::CheckAreaRadius))
                return false;
            // The terra is looked up at the navmesh point that was found, which may lie a little
            // aside from the one asked for.
            const auto* terra = ServerComponentsExt::GetTerra(hit);
            return terra && terra->Data->ITC && terra->Data->IsCanBuild() && !(checkTactical && terra->Data->ITCL());
        };

        // A radius of 2 gives 4 by 4 points, one unit apart. The first closed one ends the search.
        const int side = radius + 2;
        const auto middle = GetTransform().Position();
        for (int i = 0; i < side; ++i)
            for (int j = 0; j < side; ++j)
                if (!isOpen(middle + Vector3{static_cast<float>(i - side / 2), 0, static_cast<float>(j - side / 2)}))
                    return false;
        return true;
    }

    bool GridPossibilityLanding::MoveGrid(Vector3 point, int radius, float addPos)
    {
        constexpr float step = GlobalGridController::GridStep, heroRoom = 2;

        auto target = RoundToFraction(point, step, radius == 2 ? GlobalGridController::GridStepHalf : addPos);
        target.Y = GlobalGridController::GetNavMeshHit(target, step * static_cast<float>(radius)).Y;
        // Once set, the flag stays set through later calls, even if the target no longer changes,
        // until the hero is found too near.
        isMove = isMove || target != GetTransform().Position();

        const auto& hero = PlayerLinks::PlayerTransform;
        // The probe is left where it was and the flag is cleared, so the caller is told that
        // nothing moved.
        if (isMove && hero && Vector3::Distance(hero->Position(), target) < heroRoom)
            return isMove = false;
        GetTransform().SetPosition(target);
        return isMove;
    }

    float GridPossibilityLanding::RoundToFraction(float value, float fraction)
    {
        // Gives the nearest multiple: 5.4 with a fraction of 2 is 2.7 steps, rounded to 3, which
        // makes 6. The fraction must not be zero.
        return static_cast<float>(ToIntHalfEven(value / fraction)) * fraction;
    }

    Vector3 GridPossibilityLanding::RoundToFraction(Vector3 value, float fraction, float add)
    {
        return {RoundToFraction(value.X, fraction) + add, value.Y, RoundToFraction(value.Z, fraction) + add};
    }
}
