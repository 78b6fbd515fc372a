#pragma once

namespace Trelvane::Client
{
    // Everybody but the hero and the pyramid dies, without a killer: either all who are no buildings, or all buildings
    // but the landing capsules. For developers, and for a chapter that starts anew.
    void KillAll(bool buildings);
}
