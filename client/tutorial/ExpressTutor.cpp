#include "client/tutorial/ExpressTutor.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    ExpressTutor& ExpressTutor::I()
    {
        static ExpressTutor instance;
        return instance;
    }

    void ExpressTutor::Init()
    {
        NOT_BUILT;
    }
}
