/*
 * Keeps at most one entry of a group selected and reports each pick to its owner. Show builds the
 * entries and ties their clicks to Choose, and ShowSending locks them until Show is called again.
 */
#include "client/chat/growth/LevelupTakeGroupController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LevelupTakeGroupController)

    void LevelupTakeGroupController::Show(const std::vector<EParamType>& offered)
    {
        // The entries are about to be filled anew, so the old selection must not outlive them.
        Selected = nullptr;
        Params.ShowAll(offered, *ParamPrefab, *ParamsRoot, [this](const EParamType& type, ParamSelectController& param)
                       { param.Show(type, [this, &param] { Choose(param); }); });
    }

    void LevelupTakeGroupController::Choose(ParamSelectController& param)
    {
        // The old entry is cleared first, so that picking the same one twice leaves it selected.
        if (Selected)
            Selected->Select(false);
        Selected = &param;
        param.Select(true);
        if (OnSelected)
            OnSelected();
    }

    void LevelupTakeGroupController::ShowSending()
    {
        Params.ForAllActive(
            [](ParamSelectController& param)
            {
                param.Button->SetInteractable(false);
                Tweens::RotateLocal(param.Image->GetTransform(), {0, 0, 180}, 1, true)
                    .ByAmount()
                    .SetLoops(-1, ELoop::Incremental);
                Tweens::Fade(*param.Image, 0, 4);
            });
    }
}
