#include "client/base/info/InfoTitanImageController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(InfoTitanImageController)

    auto InfoTitanImageController::GetShip() -> Ref<Building> { NOT_BUILT_VALUE; }

    auto InfoTitanImageController::GetDaylikTitan() -> Ref<Daylik> { NOT_BUILT_VALUE; }

    auto InfoTitanImageController::Show() -> void { NOT_BUILT; }

    auto InfoTitanImageController::ToSocialButtonClick() -> void { NOT_BUILT; }

    auto InfoTitanImageController::OnStart() -> void {  }

    auto InfoTitanImageController::OnFrame() -> void {  }
}
