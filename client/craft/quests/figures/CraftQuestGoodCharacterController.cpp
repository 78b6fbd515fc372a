#include "client/craft/quests/figures/CraftQuestGoodCharacterController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestGoodCharacterController)

    void CraftQuestGoodCharacterController::PlayAnimation(AnimState, Action, Action, std::function<void(int)>)
    {
        NOT_BUILT;
    }

    void CraftQuestGoodCharacterController::DoMagic(Action)
    {
        NOT_BUILT;
    }

    void CraftQuestGoodCharacterController::OnWake()
    {
        I = this;
    }

    void CraftQuestGoodCharacterController::OnFrame() {}
}
