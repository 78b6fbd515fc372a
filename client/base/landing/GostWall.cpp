#include "client/base/landing/GostWall.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(GostWall)

    auto GostWall::OnNewGostWall(bool, bool) -> void { NOT_BUILT; }

    auto GostWall::OnClickPreBuild() -> void { NOT_BUILT; }

    auto GostWall::SetSelected(bool) -> void { NOT_BUILT; }

    auto GostWall::OnWake() -> void {  }

    auto GostWall::OnDestroy() -> void {  }
}
