#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Shows that the game waits for its server: between the splash and the first screen, while nothing is
    // heard of it, and after a lost connection.
    struct ConnectionNotice : Component
    {
        Link<Object> Backdrop, Motto; // until the first screen is there
        Link<Object> Notice;
        Link<Object> Blocker; // takes all touches, as long as nothing that is asked for would reach the server
        Link<Transform> Ring; // turns

        FIELDS_AFTER(Component, Backdrop, Motto, Notice, Blocker, Ring)

        void OnStart() override;
        void OnFrame() override;

    private:
        void OnScreenCame();
        void HideBackdrop();

        bool hasScreen_ = false;
    };
}
