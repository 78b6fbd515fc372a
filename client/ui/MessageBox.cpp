/*
 * Shows one shared box, either as a question with buttons or as a message that goes by itself.
 * Both kinds of Show pass through ShowPermanent, which gives each showing a new number;
 * WaitAndHide fades the box out, switches it off and then calls OnClose. The number tells a
 * closing or an OK action whether another message has come meanwhile, and isAnswered_ lets a
 * single answer through.
 */
#include "client/ui/MessageBox.h"

#include "base/Records.h"
#include "client/core/server/ServerController.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "common/protocol/ESubScreen.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(MessageBox)

    namespace
    {
        constexpr float FadeSeconds = 0.1f;
    }

    MessageBox& MessageBox::I()
    {
        if (!m_)
            m_ = UIObjects::GetCommonWindow<MessageBox>("MessageBox");
        return *m_;
    }

    void MessageBox::OnWake()
    {
        // The alpha set in the template is the full darkness of Back: if that is 0.6, Fade(1)
        // takes it to 0.6 and not to 1.
        backEndAlpha_ = Back->Alpha();
        Back->SetAlpha(0);
        Window->SetAlpha(0);
    }

    MessageBox& MessageBox::Show(const std::string& message, std::function<void()> onOk, const std::string& okText,
                                 bool needPassword)
    {
        OnOk = std::move(onOk);
        // Cleared with each Show, so whoever wants OnClose sets it afterwards on the box that is
        // returned.
        OnClose = nullptr;
        OkText->Content = okText;
        ShowButtons(true);
        ShowPermanent(message);
        // A timer left from an earlier message would otherwise close this question.
        StopRoutines();
        Client::Show(Password, needPassword);
        return *this;
    }

    MessageBox& MessageBox::Show(const std::string& message, float showTime)
    {
        OnOk = nullptr;
        OnClose = nullptr;
        ShowButtons(false);
        ShowPermanent(message);
        Client::Show(Password, false);
        // The fade in is added to the time: a showTime of 2 hides the box after 2.1 seconds.
        Run(WaitAndHide(FadeSeconds + showTime));
        return *this;
    }

    void MessageBox::ShowPermanent(const std::string& message)
    {
        ++showing_;
        isAnswered_ = false;
        isOpen_ = true;
        SetActive(true);
        Caption->Content = message;
        Fade(1);
        if (Anim)
            Anim->Play();
        if (UIController::I)
            UIController::I->LieOver(*this, ESubScreen::MessageBox);
    }

    void MessageBox::Fade(float alpha)
    {
        for (Graphic* part :
             {static_cast<Graphic*>(Back), static_cast<Graphic*>(Window), static_cast<Graphic*>(Caption)})
        {
            // Ends a fade that is still running, so that two do not pull at the same alpha.
            Tweens::Kill(*part);
            Tweens::Fade(*part, part == Back ? alpha * backEndAlpha_ : alpha, FadeSeconds);
        }
    }

    void MessageBox::ShowButtons(bool show)
    {
        Client::Show(Answers, show);
        Client::Show(Hint, !show);
    }

    void MessageBox::Hide()
    {
        StopRoutines();
        Run(WaitAndHide(0));
    }

    Routine MessageBox::WaitAndHide(float time)
    {
        if (time > 0)
            co_await RealSeconds{time};
        if (!isOpen_) // by an earlier message that went by itself
            co_return;
        isOpen_ = false;
        isAnswered_ = true;
        Fade(0);
        if (UIController::I)
            UIController::I->Leave(*this);
        // A message that comes during the fade raises showing_; this closing must then neither
        // switch off the box nor call the new OnClose.
        const int closing = showing_;
        co_await RealSeconds{FadeSeconds};
        if (closing != showing_)
            co_return;
        // Copied first, as a callback that shows the next message replaces the member while it
        // runs.
        const auto onClose = OnClose;
        SetActive(false);
        if (onClose)
            onClose();
    }

    bool MessageBox::IsPasswordRight()
    {
        if (!Password || !Password->IsActive())
            return true;
        // An empty stored password matches nothing, not even an empty field.
        if (const auto right = ServerController::GetPassword(); !right.empty() && Password->Content() == right)
            return true;
        auto& field = Password->GetTransform();
        // While the field still swells, its scale is already enlarged; starting again from there
        // would leave it bigger after each wrong try.
        if (!Tweens::IsMoving(field))
            Tweens::Scale(field, field.Scale() * 1.1f, 0.2f).SetLoops(2, ELoop::BackAndForth);
        return false;
    }

    void MessageBox::OnOkClick()
    {
        if (isAnswered_ || !IsPasswordRight())
            return;
        // Set before the action runs, so that further taps do nothing; ShowPermanent clears it for
        // the next message.
        isAnswered_ = true;
        if (Password)
            Password->SetContent("");
        const int answered = showing_;
        if (const auto action = OnOk)
            action();
        if (answered == showing_) // the action may have shown the next message
            Hide();
    }

    void MessageBox::OnCancelClick()
    {
        if (!std::exchange(isAnswered_, true))
            Hide();
    }

    void MessageBox::OnClick()
    {
        // While there is an OnOk, a touch on the box itself does nothing, and the buttons must be
        // used.
        if (!OnOk)
            OnCancelClick();
    }
}
