#pragma once

#include "client/craft/rules/BoardShow.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A fight as it is seen: an arrow from each fighter, crossed swords, and the losers' arrows break.
    struct s_FightAbility : Component
    {
        FIELDS_AFTER(Component)

        static void Show(const Fight& fight, std::function<void()> then);

    private:
        Routine Play(Fight fight, std::function<void()> then);
        Link<Component> ShowArrows(const Fight& fight, bool isDecided); // answers one of them
    };
}
