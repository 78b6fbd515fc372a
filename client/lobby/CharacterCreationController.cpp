#include "client/lobby/CharacterCreationController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CharacterCreationController)

    void CharacterCreationController::Show()
    {
        NOT_BUILT;
    }

    void CharacterCreationController::Show2()
    {
        NOT_BUILT;
    }

    void CharacterCreationController::Hide()
    {
        NOT_BUILT;
    }

    void CharacterCreationController::SwitchView(ViewE view)
    {
        NOT_BUILT;
    }

    void CharacterCreationController::SwitchCenterView(CenterViewE view)
    {
        NOT_BUILT;
    }

    void CharacterCreationController::PreCreateHero()
    {
        NOT_BUILT;
    }

    bool CharacterCreationController::HasName() const
    {
        NOT_BUILT_VALUE;
    }

    bool CharacterCreationController::IsNewNameOk() const
    {
        NOT_BUILT_VALUE;
    }
}
