#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // One of the two ways, with a question before it is taken.
    struct TutorialSkipGroupController : Component
    {
        Required<Platform::Text> Text, Title;
        Required<Platform::Button> Button;
        Required<Platform::Text> AcceptText, CancelText;
        Required<Platform::Button> AcceptButton, CancelButton;
        Required<Object> AcceptPanel;

        FIELDS_AFTER(Component, Text, Title, Button, AcceptText, CancelText, AcceptButton, CancelButton, AcceptPanel)

        void ShowAccept(bool a); // the question stands in place of the title

        void OnWake() override;
        void OnEnable() override;
    };

    // A newcomer may leave the chapters and go straight to the game.
    struct TutorialSkipController : Component
    {
        Required<TutorialSkipGroupController> Skip, Close;

        FIELDS_AFTER(Component, Skip, Close)

        void SkipClick();
        void CloseClick();

        void OnWake() override;
        void OnEnable() override;
    };
}
