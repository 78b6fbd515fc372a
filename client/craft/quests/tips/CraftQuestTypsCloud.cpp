#include "client/craft/quests/tips/CraftQuestTypsCloud.h"

#include "base/Records.h"
#include "client/craft/quests/tips/CraftQuestTyps.h"
#include "client/ui/ScreenParts.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestTypsCloud, CraftQuestTypsCloudDoubleSide, CraftQuestTypsCloudFirstWelcome,
            CraftQuestTypsCloudTextOnly)

    void CraftQuestTypsCloud::ToRightPanel()
    {
        Show(im1, false);
        Show(im2, false);
    }

    void CraftQuestTypsCloud::ToCenterPanel()
    {
        Show(im1, true);
        Show(im2, true);
    }

    void CraftQuestTypsCloudDoubleSide::DestroyCloud()
    {
        if (FieldPointer)
            FieldPointer->Destroy();
    }

    void CraftQuestTypsCloudDoubleSide::ToRightPanel()
    {
        CraftQuestTypsCloud::ToRightPanel();
        PartRight->SetActive(false);
    }

    void CraftQuestTypsCloudDoubleSide::ToCenterPanel()
    {
        CraftQuestTypsCloud::ToCenterPanel();
        PartRight->SetActive(true);
    }
}
