#include "client/craft/quests/result/CraftQuestStageResoultWin.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestStageResoultWin)

    void CraftQuestStageResoultWin::Init(int)
    {
        NOT_BUILT;
    }

    void CraftQuestStageResoultWin::InitForPuzzle(int, bool)
    {
        NOT_BUILT;
    }

    void CraftQuestStageResoultWin::ShowResult()
    {
        NOT_BUILT;
    }

    void CraftQuestStageResoultWin::ShowAndChestPrize()
    {
        NOT_BUILT;
    }

    void CraftQuestStageResoultWin::ShowTable()
    {
        NOT_BUILT;
    }

    void CraftQuestStageResoultWin::FillTopList()
    {
        NOT_BUILT;
    }

    void CraftQuestStageResoultWin::OnClickTopOpen()
    {
        NOT_BUILT;
    }

    void CraftQuestStageResoultWin::Click_Again()
    {
        NOT_BUILT;
    }

    void CraftQuestStageResoultWin::Click_NextStage()
    {
        NOT_BUILT;
    }

    void CraftQuestStageResoultWin::Click_NextQuest()
    {
        NOT_BUILT;
    }

    void CraftQuestStageResoultWin::Click_Exit()
    {
        NOT_BUILT;
    }

    void CraftQuestStageResoultWin::OnWake()
    {
        I = this;
    }
}
