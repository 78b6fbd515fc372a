#include "client/base/landing/LandingSystem.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LandingSystem)

    auto LandingSystem::DoLand(EBuilding) -> void { NOT_BUILT; }

    auto LandingSystem::DoLand(Vector3) -> void { NOT_BUILT; }

    auto LandingSystem::UnLand() -> void { NOT_BUILT; }

    auto LandingSystem::ShowLandingAnimation() -> Routine { NOT_BUILT; co_return; }

    auto LandingSystem::OnWake() -> void { I = this; }
}
