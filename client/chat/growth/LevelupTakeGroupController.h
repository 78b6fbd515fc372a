/*
 * Holds a pool of entries, one for each offered characteristic, and the one that is selected; the
 * owner sets OnSelected and reads Selected when it is called.
 */
#pragma once

#include <vector>

#include "client/chat/growth/ParamSelectController.h"
#include "client/ui/PoolInstancer.h"

namespace Trelvane::Client
{
    // Characteristics of which one may be chosen.
    struct LevelupTakeGroupController : Component
    {
        Required<Object> ParamsRoot;
        Required<ParamSelectController> ParamPrefab;

        FIELDS_AFTER(Component, ParamsRoot, ParamPrefab)

        PoolInstancer<EParamType, ParamSelectController> Params;
        // Empty after each Show until the first pick.
        Link<ParamSelectController> Selected;
        // Called on every pick, a repeated one too, after Selected is set.
        std::function<void()> OnSelected;

        void Show(const std::vector<EParamType>& offered);
        void ShowSending(); // until the window goes

    private:
        void Choose(ParamSelectController& param);
    };
}
