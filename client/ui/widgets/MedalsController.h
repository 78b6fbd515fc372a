/*
 * Declares a component that gives a list of medals one view each, cloned from MedalPrefab under
 * MedalRoot and held in a pool for the next call.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/player/progress/TotalResults.h"

namespace Trelvane::Client
{
    // A row of medals with their counts.
    struct MedalsController : Component
    {
        Required<Object> MedalRoot;
        Required<InfoImageController> MedalPrefab;

        FIELDS_AFTER(Component, MedalRoot, MedalPrefab)

        PoolInstancer<Medal, InfoImageController> Medals;

        void Show(const std::vector<Medal>& medals);
    };
}
