#include "client/battle/units/EnemyHealthController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(EnemyHealthController)

auto EnemyHealthController::Init(Client::Person& /*person*/) -> void { NOT_BUILT; }

auto EnemyHealthController::TestInit(Client::Person& /*person*/) -> void { NOT_BUILT; }

auto EnemyHealthController::SetSize(Client::Person& /*person*/) -> void { NOT_BUILT; }

auto EnemyHealthController::OnChangeHealth(float /*hp*/) -> void { NOT_BUILT; }

auto EnemyHealthController::ShowLevel(int /*level*/) -> void { NOT_BUILT; }

auto EnemyHealthController::OnLateFrame() -> void { NOT_BUILT; }

auto EnemyHealthController::ShowHardness() -> void { NOT_BUILT; }
}
