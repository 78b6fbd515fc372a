/*
 * Defines two overload-like tutorial queries, one by button and one by building, each with
 * NOT_BUILT_VALUE as its body.
 */
#include "common/player/TutorialOptoinsExt.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    bool TutorialOptoinsExt::IsShowInnerButton(ETutorialStep s, EInnerButton button)
    {
        NOT_BUILT_VALUE;
    }

    bool TutorialOptoinsExt::IsShow(ETutorialStep s, EBuilding type)
    {
        NOT_BUILT_VALUE;
    }
}
