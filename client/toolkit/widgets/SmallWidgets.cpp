/*
 * Lets five independent components react to their own start, frame or pointer events; they share
 * no state with one another.
 */
#include "client/toolkit/widgets/SmallWidgets.h"

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/widgets/OpOpenTopPanel.h"
#include "platform/interface/LayoutGroup.h"

namespace Trelvane::Client
{

    RECORDS(ButtonOkDestroy, CustomSize, ViewportSize, CanPromotkaController, LobbyModelRotation)
    RECORDS(CraftOperation, OpOpenTopPanel)

    void ButtonOkDestroy::OnPointerDown(const PointerEvent&)
    {
        // A second press starts the wait anew; letting go before timeDelay has passed stops it, so
        // IsHold isn't raised.
        hold_.Stop();
        hold_ = Delay(timeDelay, [] { IsHold(); });
    }

    void ButtonOkDestroy::OnPointerUp(const PointerEvent&)
    {
        hold_.Stop();
    }

    void CustomSize::OnStart()
    {
        I = this;
        Delay(0, [this] { SetSize(); });
    }

    void CustomSize::SetSize()
    {
        const float own = GetObject().GetOrAddComponent<Rectangle>().Width();
        // A width of 800 asks for 600, one of 450 for 450.
        GetObject().GetOrAddComponent<LayoutItem>().PreferredWidth = std::min(own, Most);
    }

    void ViewportSize::OnFrame()
    {
        if (List)
            GetObject().GetOrAddComponent<Rectangle>().SetHeight(std::min(List->Height(), Most));
    }

    void CanPromotkaController::OnStart()
    {
        for (const auto& arrow : {ToLeft, ToRight})
            if (arrow)
                SceneComponentsExt::DoBlinkMin(arrow->GetTransform(), 1, -1);
    }

    void LobbyModelRotation::OnDrag(const PointerEvent& event)
    {
        // A drag of 10 to the right gives -40 about Y, added to the present rotation by ByAmount.
        if (Target)
            Tweens::RotateLocal(*Target, {0, event.Delta.X * -4, 0}, 0.5F, true).ByAmount();
    }
}
