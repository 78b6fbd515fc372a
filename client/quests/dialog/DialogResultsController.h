#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct TaskBrick;

    // The latest results of dialogs. They stay for the next one.
    struct DialogResultsController : Component
    {
        Required<Text> EventText;
        Required<Object> ResultsRoot;
        Required<TaskBrick> ResultPrefab;
        int Max = 7;

        PoolInstancer<DialogEffect, TaskBrick> ResultsPool;
        std::vector<DialogEffect> Effects; // oldest first

        FIELDS_AFTER(Component, EventText, ResultsRoot, ResultPrefab, Max)

        void Show();
        void Show(const DialogEffect& effect);
    };
}
