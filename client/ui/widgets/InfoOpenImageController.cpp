/*
 * Hides the image on waking and flips it with each click; IsShow starts as false to agree with
 * that hidden state.
 */
#include "client/ui/widgets/InfoOpenImageController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(InfoOpenImageController)

    void InfoOpenImageController::OnWake()
    {
        OpenButton->OnClick.Add(this, &InfoOpenImageController::ShowLenta);
        LentaImage->SetActive(false);
    }

    void InfoOpenImageController::ShowLenta()
    {
        IsShow = !IsShow;
        LentaImage->SetActive(IsShow);
    }
}
