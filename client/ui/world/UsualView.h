#pragma once

namespace Trelvane::Common
{
    enum class ECameraMode : int;
}

namespace Trelvane::Client
{
    // The view of the land that the player has chosen. It comes back after all that needs one of its own: who has built
    // from above would look for his hero.
    Common::ECameraMode UsualView();
}
