#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"

namespace Trelvane::Common
{
    struct Lootbox;
}

namespace Trelvane::Client
{
    // The prizes of a battle, until the player can choose among them: enemies do not wait while he does, and nothing
    // else is to lie over them. They stay open on the server meanwhile, and are among his stored boxes if he leaves the
    // land.
    class WaitingPrizes
    {
    public:
        static bool CanBeShown();
        static void Keep(const Ref<Lootbox>& prizes);            // and shows them as soon as they can be
        static void Drop();                                      // others are shown now
        static void Drop(const std::vector<std::string>& boxes); // these are gone

        static bool AreNext(); // they come as soon as nobody fights

        static inline Ref<Lootbox> OfVictory; // the last that have come for a won battle, however long they wait
    };
}
