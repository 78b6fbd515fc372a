/*
 * Shows the sign-in buttons to admins alone, hands their clicks to AuthSystem, and disables the
 * buttons in Others when the component wakes.
 */
#include "client/services/AuthControler.h"

#include "base/Records.h"
#include "client/dev/DeveloperToggle.h"
#include "client/services/AuthSystem.h"

namespace Trelvane::Client
{
    RECORDS(AuthControler)

    void AuthControler::OnWake()
    {
        SetActive(DeveloperToggle::IsAdmin);
        for (const auto& button : Others)
            button->SetInteractable(false);
        PlatformAccount->OnClick.Add(this, [] { AuthSystem::I().OnPlatformSignIn(); });
        Games->OnClick.Add(this, [] { AuthSystem::I().OnGamesSignIn2(); });
    }
}
