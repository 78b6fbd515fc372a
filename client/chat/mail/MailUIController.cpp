#include "client/chat/mail/MailUIController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(MailUIController)

    void MailUIController::OnEnable()
    {
        for (const auto& button : CategoryButtons)
            button->Init();
        SelectCategory(ShowCategoryAtStart);
    }

    void MailUIController::SelectCategory(EMailCategory cat)
    {
        CurrentCategory = cat;
        for (const auto& button : CategoryButtons)
            if (button->Category != cat)
                button->Deselect();
    }
}
