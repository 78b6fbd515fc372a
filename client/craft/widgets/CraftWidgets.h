#pragma once

#include "platform/interface/Image.h"

// Small parts for the templates of the craft's screens.
namespace Trelvane::Client
{
    // The shares of good and evil; nothing while one of them has none.
    struct s_PowerShow : Component
    {
        Required<Image> whiteFilled, blackFilled;
        FIELDS_AFTER(Component, whiteFilled, blackFilled)

        void Show(int good, int bad, bool alsoOneSided = false);
    };

    // Clouds that grow, appear and drift to their places.
    struct s_WinSystem : Component
    {
        struct Cloud
        {
            Link<Image> cloud;
            Link<Rectangle> cloudTarget; // beside it; may be none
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
