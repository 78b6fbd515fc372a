/*
 * Shows one mail category as a button with its counts. The mail window resets it with Init, then
 * drives it through SetCount and Select.
 */
#include "client/chat/mail/MailButtonController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/chat/mail/MailUIController.h"
#include "client/ui/UIObjects.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(MailButtonController)

    namespace
    {
        constexpr float TintTime = 0.5F;
    }

    void MailButtonController::Init(int totalCount, int newCount)
    {
        Back->Color = Color::White;
        SetCount(totalCount, newCount);
    }

    void MailButtonController::SetCount(int totalCount, int newCount)
    {
        TotalCount = totalCount;
        TotalNew = newCount;
        Count->SetActive(totalCount > 0);
        // With 12 letters, 3 of them new, it reads "12 · 3", the 3 in green.
        Count->Content = std::to_string(totalCount);
        if (newCount >= 1)
            Count->Content += fmt::format(" · <color=#00FF00>{0}</color>", newCount);
    }

    void MailButtonController::OnClick()
    {
        // The button does not tint itself: the window calls Select on each of its buttons, so the
        // former choice turns white again.
        if (auto* mail = GetComponentAbove<MailUIController>())
            mail->SelectCategory(Category);
    }

    void MailButtonController::Select(bool isSelected)
    {
        Tweens::Tint(*Back, isSelected ? Color::Yellow : Color::White, TintTime);
    }
}
