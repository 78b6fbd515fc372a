#include "client/ui/abilities/UseAbilityController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(UseAbilityController)

    void UseAbilityController::OnWake()
    {
        NOT_BUILT;
    }

    void UseAbilityController::Show(const UseAbility&, std::function<void()>)
    {
        NOT_BUILT;
    }

    void UseAbilityController::EverySecond()
    {
        NOT_BUILT;
    }

    void UseAbilityController::OnUpdate()
    {
        NOT_BUILT;
    }
}
