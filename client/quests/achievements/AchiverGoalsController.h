/*
 * Declares the rank panel and the row it repeats for each goal. The panel makes its rows from
 * GoalsPrefab under GoalsRoot, and each row draws itself from the goal it is given.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/quests/goals/PlayerGoals.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct AchiverProgressController;

    // One goal.
    struct AchiverGoalController : Component
    {
        // Seen only while the goal is completed; at other times WhatText is shown instead.
        Required<Button> TakeButton;
        // Box and Gerb exclude each other: the Gerb appears once the reward has been taken.
        Required<Image> Box, Fon, Flag, Gerb;
        Required<Text> TitleText;
        Required<Image> Progress;
        Required<Text> ProgressText;
        Required<Text> WhatText; // what is to be done

        FIELDS_AFTER(Component, TakeButton, Box, Fon, Flag, Gerb, TitleText, Progress, ProgressText, WhatText)

        void Show(const Goal& goal);
    };

    // The player's rank, what the next ones take, and the goals that lead there.
    struct AchiverGoalsController : Component
    {
        Required<Image> Race, ShieldCurrent, ShieldNextFlags, ShieldNextGoals;
        Required<Text> ZvanieCurrent, ZvanieNextFlags, ZvanieNextGoals;
        Required<AchiverProgressController> ProgressGoals, ProgressFlags;
        Required<Object> GoalsRoot;
        Required<AchiverGoalController> GoalsPrefab;
        // Filled by Show while the game runs, so it is not among the fields listed below.
        PoolInstancer<Ref<Goal>, AchiverGoalController> Goals;

        FIELDS_AFTER(Component, Race, ShieldCurrent, ShieldNextFlags, ShieldNextGoals, ZvanieCurrent, ZvanieNextFlags,
                     ZvanieNextGoals, ProgressGoals, ProgressFlags, GoalsRoot, GoalsPrefab)

        void Show();

        void OnEnable() override;
    };
}
