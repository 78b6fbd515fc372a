/*
 * Carries an ability's picture along with the pointer. Show puts it where the drag began, OnFrame
 * moves it until the pointer is released, then hides it and passes the ability found below to the
 * panel.
 */
#include "client/heroes/world/AbilityBonusController.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/abilities/ActionsPanelBonusController.h"
#include "client/ui/abilities/UseAbilityController.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"

namespace Trelvane::Client
{
    RECORDS(AbilityBonusController)

    void AbilityBonusController::Show(const UseAbility& abil, const Transform& from,
                                      ActionsPanelBonusController& panelBonus, UseAbilityController& ability)
    {
        PanelBonus = &panelBonus;
        Ability = &ability;
        Ico->Sprite = ImageExt::GetSprite(abil.Type);
        GetTransform().SetPosition(from.Position());
        pointer_ = Input::PointerPosition();
        SetActive(true);
    }

    void AbilityBonusController::OnFrame()
    {
        // Moving by the difference keeps the picture's distance to the finger, instead of making
        // it jump there.
        const auto way = Input::PointerPosition() - std::exchange(pointer_, Input::PointerPosition());
        GetTransform().Move({way.X, way.Y, 0});
        if (Input::IsPointerHeld())
            return;

        // Hidden before the search, so that the picture itself isn't what is found under the
        // pointer.
        UnShow();
        const auto* below = Interface::Current().At(pointer_);
        if (const auto* target = below ? below->GetComponentAbove<UseAbilityController>() : nullptr;
            target && target != Ability && PanelBonus)
            PanelBonus->Move(UseAbility(target->Ability));
    }
}
