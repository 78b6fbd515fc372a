#pragma once

namespace Trelvane::Client
{
    // The sign-in with the account of the platform.
    struct AuthSystem
    {
        static void Init();
    };
}
