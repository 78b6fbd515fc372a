/*
 * Builds the pictures of vials and handles their dragging: on release the picture goes back to its
 * place, and the board decides whether the count drops.
 */
#include "client/craft/weapons/FialsShadow.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/craft/weapons/CraftWeaponController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/Player.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    RECORDS(FialsShadow)

    FialsShadow& FialsShadow::Create(Object& parent, EBonus vial, bool isOnBoard)
    {
        auto& shadow = *Clone(Templates::Find<FialsShadow>("UI/Craft/Weapon/FialShadowPref"), {.Parent = &parent});
        shadow.GetObject().Name = (isOnBoard ? "Placed" : "Stock") + NameOf(vial);
        shadow.fialId = vial;
        shadow.IsOnBoard = isOnBoard;
        shadow.Im->Sprite = ImageExt::GetSpriteFialFront(vial);
        shadow.countElements = PlayerModel::I->Player->Bonuses.Count(vial);
        // A placed vial skips this, since ShowCount would switch its parent by the count, and that
        // parent is the module's cell.
        if (!isOnBoard)
            shadow.ShowCount();
        return shadow;
    }

    void FialsShadow::ShowCount()
    {
        Quantity->Content = std::to_string(countElements);
        // Hides the place along with the vial, so that no empty one stays in the row.
        GetObject().Parent()->SetActive(countElements > 0);
    }

    void FialsShadow::OnDrag(const PointerEvent& event)
    {
        GetTransform().SetPosition({event.Position.X, event.Position.Y, 0});
    }

    void FialsShadow::OnDragEnd(const PointerEvent& event)
    {
        GetComponent<Rectangle>()->SetPosition({});
        // The bool counts as 1 or 0: a stock of 3 becomes 2 when the vial was placed and stays 3
        // otherwise.
        countElements -= CraftWeaponController::I->AddFialToGrid(event.Position, fialId);
        ShowCount();
    }
}
