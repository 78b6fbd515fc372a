#include "client/craft/quests/figures/CraftQuestEvilCharacterController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestEvilCharacterController)

    void CraftQuestEvilCharacterController::PlayAnimation(AnimState, Action, Action)
    {
        NOT_BUILT;
    }

    void CraftQuestEvilCharacterController::OnWake()
    {
        I = this;
    }

    void CraftQuestEvilCharacterController::OnStart() {}
}
