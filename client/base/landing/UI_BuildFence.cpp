/*
 * Moves a fence's pop-up onto the canvas of buttons when it starts, and on its destroy button
 * removes both the fence and itself.
 */
#include "client/base/landing/UI_BuildFence.h"

#include "base/Records.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/floats/FloatPlace.h"

namespace Trelvane::Client
{
    RECORDS(UI_BuildFence)

    void UI_BuildFence::OnStart()
    {
        // Taken before SetParent replaces it: the position and Btn_Destroy still need the fence.
        myParent = GetObject().Parent();
        GetObject().SetParent(&OuterCanvases::I->ButtonsCanvas->GetObject(), EPose::Zero);
        FloatAt(*this, myParent->GetTransform().Position(), DeltaY);
    }

    void UI_BuildFence::Btn_Destroy()
    {
        LOG(Warning, "LEMORK:Btn_D");
        if (myParent)
            myParent->Destroy();
        DestroyObject();
    }
}
