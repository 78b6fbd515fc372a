#include "client/tutorial/TutorialHelper.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void TutorialHelper::TryShowHelp()
    {
        NOT_BUILT;
    }

    void TutorialHelper::Clear()
    {
        NOT_BUILT;
    }
}
