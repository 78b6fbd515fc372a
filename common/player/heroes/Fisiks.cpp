/*
 * Raises one field, picked at random through a table of pointers.
 */
#include "common/player/heroes/Fisiks.h"

#include "base/Records.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(Fisiks)

    void Fisiks::AddRandom()
    {
        int* const all[] = {&Vision, &Movement, &Immunity, &Charge, &Initiative, &Stamina};
        ++*all[Util::Rand(6)];
    }
}
