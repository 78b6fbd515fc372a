#pragma once

namespace Trelvane::Client
{
    // The newcomer makes his first sword: into the craft, through its first quest, and back with the prize.
    struct StartCraftSword
    {
        static void Begin();
    };
}
