/*
 * Declares a window with a confirming step: ShowAccept and CancelClick switch between its two
 * looks, and AcceptClick sends the request.
 */
#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The money box: it gathers a tenth of the player's gold, and is broken once.
    struct KristallBoxController : Component
    {
        Required<Text> SumTxt;
        // The type is qualified because the member named Button hides it inside this class.
        Required<Platform::Button> Button, AcceptBtn;
        Required<Object> AcceptPanel;

        FIELDS_AFTER(Component, SumTxt, Button, AcceptBtn, AcceptPanel)
        OPERATIONS(&KristallBoxController::ShowAccept, &KristallBoxController::AcceptClick,
                   &KristallBoxController::CancelClick)

        void ShowAccept() { Ask(true); }
        void CancelClick() { Ask(false); }
        void AcceptClick();
        void OnUpdateCurrencyNds();

        void OnEnable() override;

    private:
        // Of Button and AcceptPanel it shows one and hides the other.
        void Ask(bool isAsking);
    };
}
