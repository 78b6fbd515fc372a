#include "client/base/doors/DoorUnit.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(DoorUnit)

    auto DoorUnit::Animation(bool) -> void { NOT_BUILT; }

    auto DoorUnit::OnEndMove() const -> void { NOT_BUILT; }
}
