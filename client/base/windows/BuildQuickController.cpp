#include "client/base/windows/BuildQuickController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BuildQuickButtonController, BuildQuickLineController, BuildQuickController)

    auto BuildQuickButtonController::Show(EBuilding, int, int, bool) -> void { NOT_BUILT; }

    auto BuildQuickButtonController::Show(const Ref<Common::Building>&) -> void { NOT_BUILT; }

    auto BuildQuickButtonController::Build(const Ref<Common::Building>&) -> void { NOT_BUILT; }

    auto BuildQuickLineController::Show(const Ref<Common::ResearchLine>&) -> void { NOT_BUILT; }

    auto BuildQuickController::Show() -> void { NOT_BUILT; }

    auto BuildQuickController::OnEnable() -> void {  }
}
