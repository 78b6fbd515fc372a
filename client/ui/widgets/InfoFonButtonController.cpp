/*
 * Ties a button to a pop-up help text: Init sets up the click, and each click clones a fresh
 * window beside the button, which its own CloseButton destroys.
 */
#include "client/ui/widgets/InfoFonButtonController.h"

#include "base/Records.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    RECORDS(InfoFonButtonController)

    void InfoFonButtonController::Init(Button& openButton, const std::string& info, const std::string& id)
    {
        openButton.SetActive(!info.empty());
        // The text and the id are captured by value, as the click comes after Init has returned;
        // the button is captured by reference and must outlive its handler.
        SceneComponentsExt::SetOnClick(
            openButton,
            [&openButton, info, id]
            {
                Clone(&Templates::Get<InfoFonButtonController>("UI/Floats/Help"), // in the lobby, too
                      {.Parent = openButton.GetObject().Parent()})
                    ->Show(info);
                GameEvents::OnShowInfo(id);
            });
    }

    void InfoFonButtonController::OnWake()
    {
        CloseButton->OnClick.Add(this, &InfoFonButtonController::DestroyObject);
    }

    void InfoFonButtonController::Show(const std::string& info)
    {
        SetActive(true);
        Text->Content = info;
    }
}
