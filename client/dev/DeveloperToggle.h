#pragma once

namespace Trelvane::Client
{
    // The switch of the developer mode.
    struct DeveloperToggle
    {
        static inline bool IsDev = false; // debug keys and cheats work

        static void TryInitDev(); // where the server environment allows it
        static void InitDev();
    };
}
