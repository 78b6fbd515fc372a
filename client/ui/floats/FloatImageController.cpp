/*
 * Puts three kinds of widget over the world: a warning that follows its target and can be tapped,
 * an icon at a fixed point, and a widget laid out in the scene that moves itself to the buttons'
 * canvas. The first two are placed by a call of Show, while the third starts by itself and waits
 * until the canvases exist.
 */
#include "client/ui/floats/FloatImageController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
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
        SceneComponentsExt::SetOnClick(*Button, [] { UIPlayController::I->ShowShopCollections(2); });
        FloatOver(*this, Target, UIImages::OverHead, 15);
    }

    void StaticFloatImageController::Show(Vector3 pos, const Ref<Sprite>& sprite)
    {
        Pos = pos;
        Image->Sprite = sprite;
        FloatAt(*this, pos);
    }

    // The world is there before its screen is.
    void UI_pickPosition::OnStart()
    {
        Dock::DoWhen(this, [] { return OuterCanvases::I.Get(); }, [this] { MoveToCanvas(); });
    }

    void UI_pickPosition::MoveToCanvas()
    {
        // Read before the parent changes: KeepLocal carries the local numbers over to the canvas,
        // so the place in the world could not be read afterwards.
        const auto point = GetTransform().Position();
        // After the move the parent is the canvas, so the old one is remembered here; its link
        // turning empty is what ends the widget.
        const Link<Object> home = GetObject().Parent();
        GetObject().SetParent(&OuterCanvases::I->ButtonsCanvas->GetObject(), EPose::KeepLocal);
        FloatAt(*this, point, DeltaY);
        Dock::DoWhen(this, [home] { return !home; }, [this] { DestroyObject(); }, Seconds{1});
    }
}
