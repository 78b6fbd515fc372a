#include "common/player/PlayerOptions.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    PlayerOptions& PlayerOptions::I()
    {
        NOT_BUILT;
        static PlayerOptions none{};
        return none;
    }

    PlayerOptions PlayerOptions::Load()
    {
        NOT_BUILT_VALUE;
    }

    PlayerOptions PlayerOptions::Default()
    {
        NOT_BUILT_VALUE;
    }

    void PlayerOptions::Save() const
    {
        NOT_BUILT;
    }

    void PlayerOptions::DefaultOptions()
    {
        NOT_BUILT;
    }

    void PlayerOptions::DefaultGraphic()
    {
        NOT_BUILT;
    }

    void PlayerOptions::SetGraphic()
    {
        NOT_BUILT;
    }

    void PlayerOptions::SetDefault()
    {
        NOT_BUILT;
    }

    std::string PlayerOptions::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
