#include "client/craft/quests/tips/CraftQuestTyps.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestTyps)

    void CraftQuestTyps::Init(bool)
    {
        NOT_BUILT;
    }

    void CraftQuestTyps::OpenQuest(bool)
    {
        NOT_BUILT;
    }

    void CraftQuestTyps::StartAnimnation()
    {
        NOT_BUILT;
    }

    void CraftQuestTyps::PlayAnimation()
    {
        NOT_BUILT;
    }

    void CraftQuestTyps::RestartAnimation()
    {
        NOT_BUILT;
    }

    void CraftQuestTyps::FinishQuest()
    {
        NOT_BUILT;
    }

    void CraftQuestTyps::FinishQuestByTrigger()
    {
        NOT_BUILT;
    }

    void CraftQuestTyps::DestroyTyp(float)
    {
        NOT_BUILT;
    }

    void CraftQuestTyps::Check()
    {
        NOT_BUILT;
    }

    void CraftQuestTyps::HideUnHide(bool)
    {
        NOT_BUILT;
    }

    void CraftQuestTyps::OnPointerClick(const PointerEvent&)
    {
        NOT_BUILT;
    }
}
