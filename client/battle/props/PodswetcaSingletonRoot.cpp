/*
 * Empties the shared list of rings with its root, since the list outlives this object.
 */
#include "client/battle/props/PodswetcaSingletonRoot.h"

#include "base/Records.h"
#include "client/battle/hero/CircleAroundPerson.h"

namespace Trelvane::Client
{
    RECORDS(PodswetcaSingletonRoot)

    void PodswetcaSingletonRoot::OnDestroy()
    {
        CircleAroundPersonExt::Podsvetkas.clear();
    }
}
