#include "client/craft/quests/figures/Snake.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(Snake, EqulibriumSnake)

    void Snake::StartShake(Object&, Object&)
    {
        NOT_BUILT;
    }

    void Snake::ShowBubbles(Action)
    {
        NOT_BUILT;
    }

    void EqulibriumSnake::StartShake(Object&, Object&, std::vector<Link<ElementCover>>, Action, bool, int)
    {
        NOT_BUILT;
    }
}
