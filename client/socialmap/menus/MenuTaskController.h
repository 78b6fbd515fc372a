/*
 * Declares a panel that keeps pooled rows under one root and refills them from a biome's task list
 * when shown.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/social/map/ESocMapBuilding.h"

namespace Trelvane::Common
{
    struct SocialMapBuildingBiom;
    struct SocialMapTask;
}

namespace Trelvane::Client
{
    struct TaskItemController;

    // The tasks of a tower.
    struct MenuTaskController : Component
    {
        Required<Object> ButtonsRoot;
        Required<TaskItemController> ButtonsPrefab;

        FIELDS_AFTER(Component, ButtonsRoot, ButtonsPrefab)

        PoolInstancer<Ref<SocialMapTask>, TaskItemController> Buttons;

        void Show(const SocialMapBuildingBiom& biom, int head);
        // Does nothing, so a call with a kind of building leaves the rows as they were.
        void Show(ESocMapBuilding, int) {}
    };
}
