#pragma once

namespace Trelvane::Client
{
    // The cloud services, and the links that open the game.
    struct DeepSystem
    {
        static DeepSystem& I();

        void Init();
        bool CloudIsReady();
    };
}
