#include "client/base/landing/FloatButtonController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(FloatButtonController)

    auto FloatButtonController::Show(Transform&, const Ref<Sprite>&, const std::string&, std::function<void()>) -> void { NOT_BUILT; }

    auto FloatButtonController::Show(const Ref<Building>&, Transform&, bool, TerraBuildingInstancer*) -> void { NOT_BUILT; }

    auto FloatButtonController::Show(Transform&) -> void { NOT_BUILT; }

    auto FloatButtonController::OnLateFrame() -> void {  }
}
