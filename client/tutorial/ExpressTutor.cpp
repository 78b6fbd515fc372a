#include "client/tutorial/ExpressTutor.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ExpressTutor)

    void ExpressTutor::Init()
    {
        NOT_BUILT;
    }
}
