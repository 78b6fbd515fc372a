/*
 * Puts the portrait and progress of a war's boss on its view and then turns the view on, leaving
 * Info to the caller.
 */
#include "client/socialmap/center/LocationWarBossController.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/operations/LocationWar.h"

namespace Trelvane::Client
{
    RECORDS(LocationWarBossController)

    void LocationWarBossController::Show(const LocationWarBoss& boss)
    {
        Portret->Sprite = ImageExt::GetSprite(boss.Boss);
        // Progress 3 of 12 fills 0.25 of the bar. A Max of zero counts as 1, which avoids dividing
        // by zero.
        Progress->FillAmount = static_cast<float>(boss.Progress) / static_cast<float>(std::max(boss.Max, 1));
        SetActive(true);
    }
}
