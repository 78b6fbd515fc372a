#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class ETutorialCommand : int;
}

namespace Trelvane::Client
{
    // The bar of allies or drones: those held, those ordered, and a button for more.
    struct MultyProgressInformerController : Component
    {
        Required<Image> ProgressCount, ProgressOrder, ProgressOver, AddProgress;
        Required<Button> AddButton;
        Required<Text> Count;
        int ReloadInterval = 10;

        FIELDS_AFTER(Component, ProgressCount, ProgressOrder, ProgressOver, AddProgress, AddButton, Count,
                     ReloadInterval)

        bool IsReloaded = false;
        int Cost = 0; // gold

        // Shows a button while there is room; for who has nothing at all it pulses.
        static void ActivateAddButton(Button& button, int count, int limit);

        void Show(int limit, int count, int order);

        // On the tutorial's first map the button sells one for gold, and then takes its time.
        void ShowCount(int count, ETutorialCommand add);
        void Reload(); // once a second

    private:
        float reload_ = 0;
    };
}
