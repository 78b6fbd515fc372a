#pragma once

#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // The button of the options that invites a friend or leads to the community.
    struct SocialButtonController : Component
    {
        enum class State
        {
            None,
            Referall,
            Community
        };

        Required<Button> Btn;
        Link<Text> BtnText; // the button's own words when none is given
        Link<Text> Discription;

        FIELDS_AFTER(Component, Btn, BtnText, Discription)

        void SetState(bool set, State state); // nothing unless set
        static void GoToCommunity();

        void OnWake() override { SetState(true, State::Referall); }

    private:
        void Say(const std::string& button, const std::string& description);
    };
}
