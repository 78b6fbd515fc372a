#pragma once

#include <deque>
#include <string>

#include "common/terra/EMob.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class ETutorialExpress : int;
}

namespace Trelvane::Client
{
    struct HelperController;
    struct SimpleAnimator;

    // A line of the express tutorial.
    struct Notif
    {
        EMob From = EMob::No;
        ETutorialExpress Replica{};
        std::string Text;
        bool InUI = false; // also over windows
        int Index = 0;     // within its step
    };

    // What the persons of the express tutorial say, one line after the other.
    struct NotificationPersonController : Component
    {
        static constexpr float MaxReplikaTime = 25;

        Required<Text> MessageText, NextText;
        Required<Image> SpikerImage;
        Required<Button> CloseButton;
        Required<SimpleAnimator> FonAnimator;

        FIELDS_AFTER(Component, MessageText, NextText, SpikerImage, CloseButton, FonAnimator)

        EMob Spiker = EMob::No;
        std::deque<Notif> NotifQueue;

        void ShowNotification(ETutorialExpress s, bool inUi, EMob from);
        void Show(const Notif& n);
        void HideStart(float wait);
        void Close();
        void MakeRoom(); // for what has opened; he says it again afterwards
        void PutOff();
        void Drop(ETutorialExpress step); // what he would say to it has been done
        void TakePlace();                 // anew when something opens beside him
        bool IsHeard() const;             // he has more to say on this page

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;

    private:
        static bool HasRoom(const Notif& line);
        bool ShowNext(); // true once nobody waits
        Routine Hide(float wait);

        Notif current_;
        Link<HelperController> desk_; // at which he speaks in the hero's menu
    };
}
