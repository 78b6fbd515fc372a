#pragma once

#include <functional>
#include <string>

#include "platform/interface/Button.h"
#include "platform/interface/FramePlayer.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/interface/TextInput.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The one question or message over everything else. One showing has one answer, however often it is tapped.
    struct MessageBox : Component
    {
        Link<Text> Caption;
        Link<Image> Back; // darkens what lies below
        Link<Image> Window;
        Link<FramePlayer> Anim;
        Link<Text> OkText;
        Link<TextInput> Password;
        Link<Button> ButtonOk, ButtonCancel;
        Link<Object> Answers, Hint; // what holds the two; what stands there without them
        std::function<void()> OnOk;
        std::function<void()> OnClose;

        FIELDS_AFTER(Component, Caption, Back, Window, Anim, OkText, Password, ButtonOk, ButtonCancel, Answers, Hint)
        OPERATIONS(&MessageBox::OnOkClick, &MessageBox::OnCancelClick, &MessageBox::OnClick)

        static MessageBox& I(); // made when it is first asked for
        static bool IsShown() { return m_ && m_->IsActive(); }

        // A question; the player may have to write his password first.
        MessageBox& Show(const std::string& message, std::function<void()> onOk, const std::string& okText,
                         bool needPassword = false);
        MessageBox& Show(const std::string& message, float showTime); // goes by itself, after seconds of real time
        void ShowPermanent(const std::string& message);
        void ShowButtons(bool show);
        void Hide();

        void OnOkClick();
        void OnCancelClick();
        void OnClick(); // anywhere on the box

        void OnWake() override;

    private:
        bool IsPasswordRight();
        Routine WaitAndHide(float time);
        void Fade(float alpha);

        static inline Link<MessageBox> m_;
        float backEndAlpha_ = 1;
        int showing_ = 0;        // its number
        bool isAnswered_ = true; // it closes
        bool isOpen_ = false;
    };
}
