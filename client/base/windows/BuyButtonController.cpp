/*
 * Puts up a question with a price and runs the caller's action when the player agrees. Show fills
 * the texts, wires the button and makes the window visible; a press on Fon or a change of screen
 * hides it without running the action.
 */
#include "client/base/windows/BuyButtonController.h"

#include "base/Records.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"

namespace Trelvane::Client
{
    RECORDS(BuyButtonController)

    void BuyButtonController::OnWake()
    {
        GameEvents::OnScreenChange.Add(this, [this](ESubScreen, EScreen) { SetActive(false); });
        SceneComponentsExt::SetOnClick(*Fon, [this] { SetActive(false); });
    }

    void BuyButtonController::Show(const std::string& title, const std::string& text, int cost,
                                   std::function<void()> onConfirm)
    {
        Title->Content = title;
        Text->Content = text;
        Cost->Content = std::to_string(cost);
        SceneComponentsExt::SetOnClick(*Button,
                                       [this, onConfirm = std::move(onConfirm)]
                                       {
                                           // Hidden first, so that a new question asked by
                                           // onConfirm through Show stays up.
                                           SetActive(false);
                                           onConfirm();
                                       });
        SetActive(true);
    }
}
