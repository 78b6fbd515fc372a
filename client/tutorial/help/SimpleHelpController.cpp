/*
 * Fills in the text before the window becomes active; either of its two buttons hides it again,
 * and the next Show brings it back with another text.
 */
#include "client/tutorial/help/SimpleHelpController.h"

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"

namespace Trelvane::Client
{
    RECORDS(SimpleHelpController)

    void SimpleHelpController::OnStart()
    {
        for (const auto& button : {CloseButton, FonButton})
            SceneComponentsExt::SetOnClick(*button, [this] { SetActive(false); });
    }

    void SimpleHelpController::Show(const std::string& text)
    {
        Text->Content = text;
        SetActive(true);
    }
}
