#include "client/battle/hits/ClickPoint.h"

#include "base/Records.h"

namespace Trelvane::Client
{
RECORDS(ClickPoint)

auto ClickPoint::Play() -> void { NOT_BUILT; }

auto ClickPoint::Spread() -> Routine { NOT_BUILT; co_return; }
}
