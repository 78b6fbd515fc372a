#include "client/battle/map/BattleAttackController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/ui/abilities/SpellButtonController.h"

namespace Trelvane::Client
{
    RECORDS(BattleAttackController)

    void BattleAttackController::Show(bool)
    {
        NOT_BUILT;
    }

    void BattleAttackController::SetPerson(Client::Person&)
    {
        NOT_BUILT;
    }

    void BattleAttackController::SetEquipment(Client::Person&, const CharacterEquipment&)
    {
        NOT_BUILT;
    }

    void BattleAttackController::OnClickAttack()
    {
        NOT_BUILT;
    }

    void BattleAttackController::OnClickReload()
    {
        NOT_BUILT;
    }

    void BattleAttackController::OnClickMob()
    {
        NOT_BUILT;
    }

    void BattleAttackController::OnWake()
    {
        NOT_BUILT;
    }

    void BattleAttackController::OnEnable()
    {
        NOT_BUILT;
    }

    void BattleAttackController::OnDisable()
    {
        NOT_BUILT;
    }

    void BattleAttackController::OnFrame()
    {
        NOT_BUILT;
    }
}
