/*
 * Changes a live element in two steps: an event tells its listeners, and CraftCommon writes the
 * value into the element. State, power and stats raise the event first, so a listener can compare
 * old and new; colour is written first.
 */
#include "common/craft/ElementController.h"

#include <algorithm>

#include "common/craft/ActionsController.h"
#include "common/craft/CraftCommon.h"

namespace Trelvane::Common
{
    // Static events need one definition in the program; decltype takes the type from the class, so
    // it is written once.
    decltype(ActionsController::OnCraftAction) ActionsController::OnCraftAction;
    decltype(ActionsController::OnThreeLine) ActionsController::OnThreeLine;
    decltype(ActionsController::OnCreateElement) ActionsController::OnCreateElement;
    decltype(ActionsController::OnMoveElement) ActionsController::OnMoveElement;

    bool GridController::HasStatus(GridStatusTypes status) const
    {
        return std::ranges::find(Grid.Status, status) != Grid.Status.end();
    }

    void ElementController::ChangeState(EElementState state)
    {
        ChangeStateDel(state);
        CraftCommon::ChangeElementState(*this, state);
    }

    void ElementController::ChangeColor(EElementColor col)
    {
        CraftCommon::ChangeElementColor(*this, col);
        ChangecolorDel(col);
    }

    void ElementController::ChangePower(uint8_t pow)
    {
        ChangePowerDel(pow);
        CraftCommon::ChangeElementPower(*this, pow);
    }

    void ElementController::ChangeStats(EStat stat, int amout)
    {
        ChangeStatsDel(stat, amout);
        CraftCommon::ChangeElementStats(*this, stat, amout);
    }
}
