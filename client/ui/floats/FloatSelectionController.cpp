/*
 * Asks a question over a thing of the world and runs the answer that is tapped. Show fills in the
 * texts, hooks up both buttons, places the widget and calls OnFrame at once, so that it starts
 * with the right visibility. After that OnFrame decides in each frame whether the question may be
 * seen, and ends it when its target is gone.
 */
#include "client/ui/floats/FloatSelectionController.h"

#include "base/Records.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/Attention.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/floats/ClearOfPanels.h"
#include "client/ui/floats/FloatPlace.h"
#include "client/ui/floats/UIImages.h"
#include "platform/device/Screen.h"

namespace Trelvane::Client
{
    RECORDS(FloatSelectionController)

    void FloatSelectionController::Show(const Transform& target, const std::string& text, const Ref<Sprite>& sprite,
                                        Answer first, Answer second)
    {
        Target = &target.GetTransform();
        GetObject().SetParent(&OuterCanvases::I->BuildButtonsCanvas->GetObject()); // above the other floats

        Text->Content = text;
        Image->Sprite = sprite;
        Offer(*Button1, std::move(first));
        Offer(*Button2, std::move(second));
        // The room above the hero belongs to the bars. Upright there is none below him, and on his left is the stick.
        const bool isUpright = Screen::Orientation() == EOrientation::Portrait;
        if (isUpright)
            GetComponent<Rectangle>()->SetSize({470, 290});
        FloatOver(*this, Target, UIImages::ButtonsOver3d);
        ClearOfPanels::Keep(*this, isUpright ? Vector2{296, -60} : Vector2{0, -280});
        // The component is used without a check, so this relies on Keep having run just before.
        GetComponent<ClearOfPanels>()->IsWords = true;
        OnFrame();
    }

    void FloatSelectionController::Offer(TextButtonController& button, Answer answer)
    {
        button.SetActive(!answer.Text.empty());
        // The text also serves as a mark: OnFrame reads it to know whether this button is offered,
        // and without it would hide the button again. It is copied before the answer moves into
        // the handler below.
        button.Text->Content = answer.Text;
        SceneComponentsExt::SetOnClick(*button.Button,
                                       [this, answer = std::move(answer)]
                                       {
                                           DestroyObject();
                                           if (answer.OnClick)
                                               answer.OnClick();
                                           if (!answer.Replica.empty())
                                               PlayerLinks::ShowReplica(answer.Replica);
                                       });
    }

    void FloatSelectionController::OnFrame()
    {
        if (!Target)
            return DestroyObject();
        // Once true it stays true, so a later flight of the camera does not hide the question
        // again.
        hasBegun_ = hasBegun_ || !CameraSystem::I || CameraSystem::I->HasArrived(); // he may just be landing
        const bool isShown = hasBegun_ && Attention::MayCome(EGuest::Question);
        // True only in the frame that turns hidden into shown, since exchange returns the old
        // value while storing the new one: isShown of false, true, true gives isNew of false,
        // true, false. A question that was hidden for a while counts as new again.
        const bool isNew = !std::exchange(wasShown_, isShown) && isShown;
        Fon->SetEnabled(isShown);
        Image->SetActive(isShown);
        Text->SetActive(isShown);
        for (auto* button : {Button1.Get(), Button2.Get()})
        {
            button->SetActive(isShown && !button->Text->Content.empty());
            if (isNew) // it comes where he taps the ground
                button->Button->RestFor(Attention::Surprise);
        }
    }
}
