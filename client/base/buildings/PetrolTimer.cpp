#include "client/base/buildings/PetrolTimer.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    auto PetrolTimer::Time(float) -> void { NOT_BUILT; }

    auto PetrolTimer::TryPay() -> void { NOT_BUILT; }

    PetrolBuildTimer::PetrolBuildTimer(EBuilding target, ECollection need) : PetrolTimer(need), Target(target) {}

    auto PetrolBuildTimer::Pay() -> void { NOT_BUILT; }

    auto PetrolBuildTimer::NoPetrol() -> void { NOT_BUILT; }

    auto PetrolBuildTimer::GetSpeed() -> float { NOT_BUILT_VALUE; }

    auto PetrolBuildTimer::DoBad(float) -> void { NOT_BUILT; }

    auto PetrolBuildTimer::GetSprite() const -> Ref<Sprite> { NOT_BUILT_VALUE; }

    auto PetrolBuildTimer::BadCount() const -> int { NOT_BUILT_VALUE; }

    auto PetrolBuildTimer::ToString() const -> std::string { NOT_BUILT_VALUE; }

    auto PetrolSimulAttackTimer::Pay() -> void { NOT_BUILT; }

    auto PetrolSimulAttackTimer::NoPetrol() -> void { NOT_BUILT; }

    auto PetrolSimulAttackTimer::GetSpeed() -> float { NOT_BUILT_VALUE; }

    auto PetrolSimulAttackTimer::DoBad(float) -> void { NOT_BUILT; }

    auto PetrolSimulAttackTimer::GetSprite() const -> Ref<Sprite> { NOT_BUILT_VALUE; }

    auto PetrolSimulAttackTimer::BadCount() const -> int { NOT_BUILT_VALUE; }

    auto PetrolSimulAttackTimer::ToString() const -> std::string { NOT_BUILT_VALUE; }
}
