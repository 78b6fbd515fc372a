/*
 * Switches between two states, help shown and help hidden: Show turns CloseButton, which carries
 * the text, on and ForHide off, or the reverse.
 */
#include "client/ui/widgets/InfoController.h"

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/ScreenParts.h"

namespace Trelvane::Client
{
    RECORDS(InfoController)

    void InfoController::OnWake()
    {
        SceneComponentsExt::SetOnClick(*OpenButton, [this] { Show(true); });
        SceneComponentsExt::SetOnClick(*CloseButton, [this] { Show(false); });
    }

    void InfoController::Show(bool help)
    {
        CloseButton->SetActive(help);
        Client::Show(ForHide, !help);
    }
}
