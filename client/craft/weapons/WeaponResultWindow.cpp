/*
 * Fills the result window with a finished weapon's name, author, picture and experience, then
 * leaves for the outer screens on a click. Init does the filling and shows the window, so it has
 * to run before there is anything to click.
 */
#include "client/craft/weapons/WeaponResultWindow.h"

#include "base/Records.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(WeaponResultWindow)

    void WeaponResultWindow::Init(const BaseWeapon& weapon, const std::string& weapName, int exp)
    {
        FinishPrizeLabel->Content = weapName;
        ArmorNameField->SetContent(weapon.GetAutorName());
        ArmorNameField->SetInteractable(false);
        RecivedXp->Content = LocalText::Get("QuestExitAndGet", exp, TextResource::Опыта);
        Show(ImageExt::GetSprite(weapon));
    }

    void WeaponResultWindow::On_ClickFinish()
    {
        // The exchange sets the flag and reads its old value in one step, so a second click does
        // nothing.
        if (!std::exchange(isLeaving_, true))
            CraftCommon::LeaveTo(EScreen::OuterUI, ESubScreen::None, true);
    }
}
