#include "client/base/chests/BoxController.h"

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"

namespace Trelvane::Client
{
    RECORDS(BoxController)

    auto BoxController::ShowBoxesNearPlayer() -> void { NOT_BUILT; }

    auto BoxController::OnClick() -> void { NOT_BUILT; }

    auto BoxController::TryOpen(Vector3) -> void { NOT_BUILT; }

    auto BoxController::Open() -> void { NOT_BUILT; }

    auto BoxController::OpenWithoutEffect() -> void { NOT_BUILT; }

    auto BoxController::ShowCurrencyEffect(const DialogEffect&) -> void { NOT_BUILT; }

    auto BoxController::OnDialogEffect(const DialogEffect&) -> void { NOT_BUILT; }

    auto BoxController::ToStringSaveName() const -> std::string { return SceneComponentsExt::ToStringSaveName(GetTransform().Position()); }

    auto BoxController::OnStart() -> void {  }

    auto BoxController::OnEnable() -> void {  }

    auto BoxController::OnDestroy() -> void {  }
}
