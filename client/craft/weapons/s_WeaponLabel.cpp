/*
 * Shows one weapon as a selectable button and hands that weapon to the craft controller when
 * tapped. Init has to come before a tap, as it stores the weapon.
 */
#include "client/craft/weapons/s_WeaponLabel.h"

#include "base/Records.h"
#include "client/craft/weapons/CraftWeaponController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/weapons/BaseWeapon.h"

namespace Trelvane::Client
{
    RECORDS(s_WeaponLabel)

    void s_WeaponLabel::Init(Ref<BaseWeapon> shown, bool isCurrent)
    {
        weapon = std::move(shown);
        IconImage->Sprite = ImageExt::GetSprite(*weapon);
        GetComponent<Button>()->SetSelected(isCurrent);
    }

    void s_WeaponLabel::SetWeapon()
    {
        CraftWeaponController::I->RestartContinue(weapon);
    }
}
