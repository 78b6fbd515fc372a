/*
 * Fills one row of the mail and folds it out on a click. The row shares its letter with LetterBox,
 * so it changes the flags directly and then saves the whole box.
 */
#include "client/chat/mail/MailDetailedController.h"

#include <utility>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/Times.h"
#include "platform/interface/Theme.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(MailDetailedController)

    void MailDetailedController::Show(const Ref<Letter>& letter, std::function<void()> onRead)
    {
        onRead_ = std::move(onRead);
        // The exchange puts the new letter in place first. As the row is open, the click can only
        // close it, so the new letter is not marked as read. The same letter shown again stays
        // open.
        if (letter != std::exchange(letter_, letter) && IsOpened)
            OnOpenCloseClick(); // the row has had another letter
        const auto day = Times::GlobalSecondToDateTime(letter->Time).ToLocal().Split();
        FromText->Content = letter->Name;
        Count->Content = fmt::format("{:02}.{:02} {:02}:{:02}", day.Day, day.Month, day.Hour, day.Minute);
        Body->Content = letter->Text;
        ShowState();
    }

    void MailDetailedController::ShowState()
    {
        FromText->IsBold = !letter_->IsRead;
        Star->Color = Theme::Current().ColorOf(letter_->IsMarked ? "Main" : "Line");
    }

    void MailDetailedController::OnOpenCloseClick()
    {
        IsOpened = !IsOpened;
        Tweens::RotateLocal(ArrowTransform->GetTransform(), IsOpened ? Vector3{0, 180, 180} : Vector3{}, 0.25F);
        MessageBody->SetActive(IsOpened);
        // Closing leaves at the first test, before the exchange can touch the flag. A letter read
        // before leaves at the second, so only the first opening saves and reports.
        if (!IsOpened || std::exchange(letter_->IsRead, true))
            return;
        LetterBox::Save();
        ShowState();
        onRead_();
    }

    void MailDetailedController::Mark()
    {
        letter_->IsMarked = !letter_->IsMarked;
        LetterBox::Save();
        ShowState();
    }
}
