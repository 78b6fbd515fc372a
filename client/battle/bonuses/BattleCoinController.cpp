#include "client/battle/bonuses/BattleCoinController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BattleCoinController)

    void BattleCoinController::Init(EBattleSkill)
    {
        NOT_BUILT;
    }

    void BattleCoinController::OnStart()
    {
        NOT_BUILT;
    }

    void BattleCoinController::OnDestroy()
    {
        NOT_BUILT;
    }

    void BattleCoinController::OnTriggerEnter(Collider&)
    {
        NOT_BUILT;
    }
}
