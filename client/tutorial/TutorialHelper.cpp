#include "client/tutorial/TutorialHelper.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void TutorialHelper::TryShowHelp()
    {
        NOT_BUILT;
    }

    bool TutorialHelper::InProcess()
    {
        NOT_BUILT_VALUE;
    }

    void TutorialHelper::ShowHelp(Common::EHelp, bool)
    {
        NOT_BUILT;
    }

    void TutorialHelper::Clear()
    {
        NOT_BUILT;
    }
}
