#include "client/base/info/OrdersSelection.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    auto OrdersSelection::TryShow() -> void { NOT_BUILT; }

    auto OrdersSelection::IsDelyverySlot() -> bool { NOT_BUILT_VALUE; }

    auto OrdersSelection::GetDronsMax(ECurrency) -> int { NOT_BUILT_VALUE; }

    auto OrdersSelection::GetAlliesMax(EMob) -> int { NOT_BUILT_VALUE; }

    auto OrdersSelection::OrderDrons() -> bool { NOT_BUILT_VALUE; }

    auto OrdersSelection::OrderAllies() -> bool { NOT_BUILT_VALUE; }

    auto OrdersSelection::ShowDeliveryDron() -> void { NOT_BUILT; }

    auto OrdersSelection::ShowTitan() -> void { NOT_BUILT; }

    auto OrdersSelection::ShowStartBattle(Transform&) -> void { NOT_BUILT; }
}
