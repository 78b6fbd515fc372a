/*
 * Names AnimatedButtonControler in RECORDS and defines its two operations, neither of which takes
 * an argument.
 */
#include "client/heroes/AnimatedButtonControler.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(AnimatedButtonControler)

    void AnimatedButtonControler::ResetState()
    {
        NOT_BUILT;
    }

    void AnimatedButtonControler::Show()
    {
        NOT_BUILT;
    }
}
