#include "client/base/grid/GridPossibilityLanding.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(GridPossibilityLanding)

    auto GridPossibilityLanding::CheckPossibilityLanding(bool, int) const -> bool { NOT_BUILT_VALUE; }

    auto GridPossibilityLanding::MoveGrid(Vector3, int, float) -> bool { NOT_BUILT_VALUE; }

    auto GridPossibilityLanding::RoundToFraction(float, float) -> float { NOT_BUILT_VALUE; }

    auto GridPossibilityLanding::RoundToFraction(Vector3, float, float) -> Vector3 { NOT_BUILT_VALUE; }

    auto GridPossibilityLanding::OnWake() -> void { I = this; }
}
