#include "client/ui/floats/FloatImageController.h"

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/floats/FloatPlace.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"

namespace Trelvane::Client
{
    RECORDS(FloatImageController, StaticFloatImageController, UI_pickPosition)

    void FloatImageController::Show(const Transform& target, const Ref<Sprite>& sprite)
    {
        Target = &target.GetTransform();
        Image->Sprite = sprite;
        Image->Color = Colors::PetrolRed;
        SceneComponentsExt::SetOnClick(*Button, [] { UIPlayController::I->ShowShopCollections(1); });
        FloatOver(*this, Target, UIImages::OverHead, 15);
    }

    void StaticFloatImageController::Show(Vector3 pos, const Ref<Sprite>& sprite)
    {
        Pos = pos;
        Image->Sprite = sprite;
        FloatAt(*this, pos);
    }

    void UI_pickPosition::OnStart()
    {
        if (!OuterCanvases::I)
            return;
        const auto point = GetTransform().Position();
        GetObject().SetParent(&OuterCanvases::I->ButtonsCanvas->GetObject(), EPose::KeepLocal);
        FloatAt(*this, point, DeltaY);
    }
}
