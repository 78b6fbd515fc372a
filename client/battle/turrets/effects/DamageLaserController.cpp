#include "client/battle/turrets/effects/DamageLaserController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(DamageLaserController)

auto DamageLaserController::OnStart() -> void { NOT_BUILT; }

auto DamageLaserController::OnFrame() -> void { NOT_BUILT; }

auto DamageLaserController::ChooseEnemy() -> void { NOT_BUILT; }
}
