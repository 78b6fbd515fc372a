#include "client/craft/quests/tips/CraftQuestTypsCloud.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/craft/quests/tips/CraftQuestTyps.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestTypsCloud, CraftQuestTypsCloudDoubleSide, CraftQuestTypsCloudFirstWelcome,
            CraftQuestTypsCloudTextOnly)

    void CraftQuestTypsCloud::ToRightPanel()
    {
        NOT_BUILT;
    }

    void CraftQuestTypsCloud::ToCenterPanel()
    {
        NOT_BUILT;
    }

    void CraftQuestTypsCloudDoubleSide::DestroyCloud()
    {
        NOT_BUILT;
    }

    void CraftQuestTypsCloudDoubleSide::ToRightPanel()
    {
        NOT_BUILT;
    }

    void CraftQuestTypsCloudDoubleSide::ToCenterPanel()
    {
        NOT_BUILT;
    }

    void CraftQuestTypsCloudDoubleSide::ToCenterPanelAfterHide()
    {
        NOT_BUILT;
    }
}
