#include "client/base/windows/CapsulesItemContoller.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CapsulesItemContoller)

    auto CapsulesItemContoller::Init(const Common::BuildingType&, const Ref<Sprite>&) -> void { NOT_BUILT; }

    auto CapsulesItemContoller::OnBuyClick() -> void { NOT_BUILT; }

    auto CapsulesItemContoller::OnInfoClick() -> void { NOT_BUILT; }

    auto CapsulesItemContoller::OnInfoImageClick() -> void { NOT_BUILT; }
}
