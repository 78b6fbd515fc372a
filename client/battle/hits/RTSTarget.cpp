#include "client/battle/hits/RTSTarget.h"

#include "base/Records.h"
#include "client/battle/hits/ClickPoint.h"

namespace Trelvane::Client
{
RECORDS(RTSTarget)

auto RTSTarget::SelectedEnemy() -> Person* { NOT_BUILT_VALUE; }

auto RTSTarget::MoveTarget(Vector2 /*screen*/) -> void { NOT_BUILT; }

auto RTSTarget::ClickRaycast(Vector2 /*screen*/) -> void { NOT_BUILT; }

auto RTSTarget::OnPersonClick(Person& /*target*/) -> void { NOT_BUILT; }

auto RTSTarget::DoubleClick() -> bool { NOT_BUILT_VALUE; }

auto RTSTarget::TryJump(Person& /*player*/, const Hit& /*hit*/) -> bool { NOT_BUILT_VALUE; }

auto RTSTarget::ResetTarget() -> void { NOT_BUILT; }

auto RTSTarget::OnWake() -> void { NOT_BUILT; }

auto RTSTarget::OnEnemyClick(Person& /*target*/) -> void { NOT_BUILT; }

auto RTSTarget::OnGroundClick(const Hit& /*hit*/) -> void { NOT_BUILT; }
}
