#include "client/base/info/InfoImagesControllerUniversal.h"

#include "base/Records.h"
#include "client/socialmap/ImageInformerController.h"

namespace Trelvane::Client
{
    RECORDS(InfoImagesControllerUniversal)

    auto InfoImagesControllerUniversal::Init(BuildingFrontController&, bool) -> void { NOT_BUILT; }

    auto InfoImagesControllerUniversal::Show() -> void { NOT_BUILT; }

    auto InfoImagesControllerUniversal::Move() -> void { NOT_BUILT; }

    auto InfoImagesControllerUniversal::Close() -> void { NOT_BUILT; }

    auto InfoImagesControllerUniversal::TakeLoot(const Ref<Common::Building>&, EBuildingComand) -> void { NOT_BUILT; }

    auto InfoImagesControllerUniversal::GetCountInDay(float) -> int { NOT_BUILT_VALUE; }

    auto InfoImagesControllerUniversal::OnWake() -> void {  }
}
