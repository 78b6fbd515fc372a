#include "client/craft/quests/panel/CraftQuestTimerController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestTimerController)

    void CraftQuestTimerController::Init()
    {
        NOT_BUILT;
    }

    void CraftQuestTimerController::BeginHistory()
    {
        NOT_BUILT;
    }

    void CraftQuestTimerController::StepOn()
    {
        NOT_BUILT;
    }

    void CraftQuestTimerController::SaveToHistory()
    {
        NOT_BUILT;
    }

    bool CraftQuestTimerController::IsMoveMade() const
    {
        NOT_BUILT_VALUE;
    }

    void CraftQuestTimerController::OpenTimerDialog()
    {
        NOT_BUILT;
    }

    void CraftQuestTimerController::MoveTimerSlider()
    {
        NOT_BUILT;
    }

    void CraftQuestTimerController::ShowTurnSteps(int)
    {
        NOT_BUILT;
    }

    void CraftQuestTimerController::Clear()
    {
        NOT_BUILT;
    }

    void CraftQuestTimerController::LestTurnBackTime()
    {
        NOT_BUILT;
    }

    void CraftQuestTimerController::TurnBackTime(int)
    {
        NOT_BUILT;
    }

    void CraftQuestTimerController::ReversTime(int)
    {
        NOT_BUILT;
    }

    void CraftQuestTimerController::SuccusesTimer()
    {
        NOT_BUILT;
    }

    void CraftQuestTimerController::DenideTimer()
    {
        NOT_BUILT;
    }

    void CraftQuestTimerController::OnWake()
    {
        I = this;
    }
}
