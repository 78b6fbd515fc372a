#pragma once

namespace Trelvane::Common
{
    enum class ECurrency : int;
    enum class ETutorialStep : int;
    struct TerraPlayer;

    // By the story, while a boulder lies on the player's way. What he spends of them comes back, and none is his to
    // sell.
    struct LentDrons
    {
        static int Count(ECurrency kind, const TerraPlayer& holding, ETutorialStep step);
    };
}
