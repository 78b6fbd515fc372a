#include "client/battle/hero/FloatProgressController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(FloatProgressController)

auto FloatProgressController::Show(Transform& /*over*/, float /*time*/) -> void { NOT_BUILT; }

auto FloatProgressController::OnFrame() -> void { NOT_BUILT; }
}
