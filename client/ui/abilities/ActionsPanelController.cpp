#include "client/ui/abilities/ActionsPanelController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ActionsPanelController)

    void ActionsPanelController::OnWake()
    {
        NOT_BUILT;
    }

    void ActionsPanelController::OnEnable()
    {
        NOT_BUILT;
    }

    bool ActionsPanelController::CastAbility(EUseAbility)
    {
        NOT_BUILT_VALUE;
    }

    void ActionsPanelController::ShowHideAbilities()
    {
        NOT_BUILT;
    }

    void ActionsPanelController::ChangeAbilities()
    {
        NOT_BUILT;
    }

    void ActionsPanelController::EverySecond()
    {
        NOT_BUILT;
    }

    void ActionsPanelController::Save()
    {
        NOT_BUILT;
    }

    void ActionsPanelController::Load()
    {
        NOT_BUILT;
    }

    void ActionsPanelController::ActiveButton(EUseAbility)
    {
        NOT_BUILT;
    }

    UseAbilityController* ActionsPanelController::GetAbilityButton(EUseAbility) const
    {
        NOT_BUILT_VALUE;
    }

    void ActionsPanelController::Show(EUseAbility, bool)
    {
        NOT_BUILT;
    }

    void ActionsPanelController::ShowRadar(TerraDataBehaviour*)
    {
        NOT_BUILT;
    }

    void ActionsPanelController::ShowHarvester(TerraDataBehaviour*)
    {
        NOT_BUILT;
    }

    Ref<Building> ActionsPanelController::GetRadar()
    {
        NOT_BUILT_VALUE;
    }

    Ref<Building> ActionsPanelController::GetHarvester()
    {
        NOT_BUILT_VALUE;
    }

    TerraDataBehaviour* ActionsPanelController::GetTargetTerra()
    {
        NOT_BUILT_VALUE;
    }

    void ActionsPanelController::NoAllies()
    {
        NOT_BUILT;
    }

    void ActionsPanelController::ReverseAttack()
    {
        NOT_BUILT;
    }
}
