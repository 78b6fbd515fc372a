#include "client/ui/abilities/SpellButtonController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SpellButtonController)

    void SpellButtonController::OnStart()
    {
        NOT_BUILT;
    }

    void SpellButtonController::OnFrame()
    {
        NOT_BUILT;
    }

    void SpellButtonController::Init(Client::Person&, const BaseEquipment*, EHand)
    {
        NOT_BUILT;
    }

    void SpellButtonController::Cast()
    {
        NOT_BUILT;
    }

    void SpellButtonController::Animation(bool)
    {
        NOT_BUILT;
    }

    float SpellButtonController::CountEnergy() const
    {
        NOT_BUILT_VALUE;
    }
}
