#include "client/ui/widgets/InfoFonButtonController.h"

#include "base/Records.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/floats/UIImages.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(InfoFonButtonController)

    void InfoFonButtonController::Init(Button& openButton, const std::string& info, const std::string& id)
    {
        openButton.SetActive(!info.empty());
        SceneComponentsExt::SetOnClick(
            openButton,
            [&openButton, info, id]
            {
                Clone(UIImages::I->InfoFonButton, {.Parent = openButton.GetObject().Parent()})->Show(info);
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
