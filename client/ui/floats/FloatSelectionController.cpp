#include "client/ui/floats/FloatSelectionController.h"

#include "base/Records.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/floats/FloatPlace.h"
#include "client/ui/floats/UIImages.h"

namespace Trelvane::Client
{
    RECORDS(FloatSelectionController)

    void FloatSelectionController::Show(const Transform& target, const std::string& text, const Ref<Sprite>& sprite,
                                        Answer first, Answer second)
    {
        Target = &target.GetTransform();
        Text->Content = text;
        Image->Sprite = sprite;
        Offer(*Button1, std::move(first));
        Offer(*Button2, std::move(second));
        FloatOver(*this, Target, UIImages::ButtonsOver3d, Lift);
    }

    void FloatSelectionController::Offer(TextButtonController& button, Answer answer)
    {
        button.SetActive(!answer.Text.empty());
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
            DestroyObject();
    }
}
