#include "client/craft/quests/tips/CraftQuestTypsCloudController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestTypsCloudController)

    void CraftQuestTypsCloudController::CreateCloud(const CraftQuestTypsCloud&)
    {
        NOT_BUILT;
    }

    void CraftQuestTypsCloudController::ToCenter()
    {
        NOT_BUILT;
    }

    void CraftQuestTypsCloudController::ToRightPanel()
    {
        NOT_BUILT;
    }

    void CraftQuestTypsCloudController::OnClick()
    {
        NOT_BUILT;
    }

    void CraftQuestTypsCloudController::DestroyCloud()
    {
        NOT_BUILT;
    }

    void CraftQuestTypsCloudController::DropCloud()
    {
        NOT_BUILT;
    }

    Object* CraftQuestTypsCloudController::CreatePointer(TypsPointerType, Position, Object&)
    {
        NOT_BUILT_VALUE;
    }

    void CraftQuestTypsCloudController::OnWake()
    {
        I = this;
    }
}
