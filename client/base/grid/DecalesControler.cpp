#include "client/base/grid/DecalesControler.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(DecalesControler)

    auto DecalesControler::ShowDecal(const Building&) -> void { NOT_BUILT; }

    auto DecalesControler::OnBuildingTemplate(const BuildingTemplate&) -> void { NOT_BUILT; }

    auto DecalesControler::OnWake() -> void { I = this; }

    auto DecalesControler::OnEnable() -> void {  }
}
