#pragma once

#include "platform/interface/Image.h"

// Small parts for the templates of the craft's screens.
namespace Trelvane::Client
{
    // Two pages, of which one is shown.
    struct s_NavigationMenu : Component
    {
        Required<Object> Hero, Craft;
        FIELDS_AFTER(Component, Hero, Craft)
        OPERATIONS(&s_NavigationMenu::OpenCraft, &s_NavigationMenu::OpenHero)

        void OpenCraft() { Open(true); }
        void OpenHero() { Open(false); }

    private:
        void Open(bool isCraft);
    };

    // A list with one panel of details, which opens below the row that was pressed.
    struct s_SliderMenu : Component
    {
        Required<Object> InfoPanel;
        FIELDS_AFTER(Component, InfoPanel)
        OPERATIONS(&s_SliderMenu::OpenInfo)

        void OpenInfo(Link<Object> button); // again on the same row: it closes
    };

    // The shares of good and evil; nothing while one of them has none.
    struct s_PowerShow : Component
    {
        Required<Image> whiteFilled, blackFilled;
        int good = 0, bad = 0;
        FIELDS_AFTER(Component, whiteFilled, blackFilled, good, bad)

        void OnFrame() override;
    };

    // Clouds that grow, appear and drift to their places.
    struct s_WinSystem : Component
    {
        struct Cloud
        {
            Link<Image> cloud;
            Link<Transform> cloudTarget; // may be none
            bool isFade = false;
            FIELDS(cloud, cloudTarget, isFade)
        };

        std::vector<Cloud> cloudsList;
        float size = 0, fade = 0; // at the start
        FIELDS_AFTER(Component, cloudsList, size, fade)
        OPERATIONS(&s_WinSystem::startAnim)

        void startAnim();
    };
}
