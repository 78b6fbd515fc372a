#pragma once

namespace Trelvane::Client
{
    // Messages to the device while the game is closed.
    struct PushMessagingSystem
    {
        static PushMessagingSystem& I();

        void Init();
        void GameDisable();
    };
}
