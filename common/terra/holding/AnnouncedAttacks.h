#pragma once

namespace Trelvane::Common
{
    // A newcomer is asked before each of his first attacks. They wait for his answer, also while he is away.
    inline constexpr int AnnouncedAttacks = 2;
}
