/*
 * Gives access to the one shared PersonList and defines its two methods.
 */
#include "client/battle/PersonList.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    PersonList& PersonList::I()
    {
        // Built at the first call. Callers should bind the result to a reference, because a copy
        // would have lists of its own.
        static PersonList instance;
        return instance;
    }

    void PersonList::Clear()
    {
        NOT_BUILT;
    }

    void PersonList::MobsGoHomeShield()
    {
        NOT_BUILT;
    }
}
