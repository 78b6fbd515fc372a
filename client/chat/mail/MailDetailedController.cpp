#include "client/chat/mail/MailDetailedController.h"

#include "base/Records.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(MailDetailedController)

    void MailDetailedController::OnOpenCloseClick()
    {
        IsOpened = !IsOpened;
        Tweens::RotateLocal(ArrowTransform->GetTransform(), IsOpened ? Vector3{0, 180, 180} : Vector3{}, 0.25F);
        MessageBody->SetActive(IsOpened);
    }
}
