/*
 * Declares the mission window, which listens for updates of the targets while it is enabled and
 * redraws itself in Show. The private helpers are parts of Show and get the location and task it
 * has read, so they need not ask the model for them.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Location;
    struct LocationTask;
    struct PlayerTargets;
}

namespace Trelvane::Client
{
    struct ImageInformerController;
    struct LocationInfoController;
    struct LocationTargetController;

    // The window of the current location's mission: his task, the tasks that follow, and the way out when it is done.
    struct MainTargetUIController : Component
    {
        Required<LocationInfoController> LocationInfo;
        Required<Image> Fon;
        Required<Button> FinishButton, InfoButton, RewardsButton;
        Required<Text> FinishButtonText, InfoButtonText, RewardsButtonText;
        Required<LocationTargetController> LocationTarget;
        Required<Text> HelpText;
        Required<Object> TasksRoot; // with the views of the tasks
        // Filled by ShowTasks at run time, and therefore not listed among the fields below.
        PoolInstancer<Ref<const LocationTask>, ImageInformerController> Tasks;

        FIELDS_AFTER(Component, LocationInfo, Fon, FinishButton, InfoButton, RewardsButton, FinishButtonText,
                     InfoButtonText, RewardsButtonText, LocationTarget, HelpText, TasksRoot)

        void Show();

        void OnEnable() override;

    private:
        // Sets the button's visibility, text and handler together, since its meaning changes with
        // the story rules.
        void ShowFinish(const Location& location, bool isCompleted);
        void ShowTexts(const Location& location, const LocationTask& task);
        // The level of current decides which tasks are open.
        void ShowTasks(const Location& location, const LocationTask& current);
    };
}
