/*
 * Lists the bosses who threaten the player, and refreshes the list once a second while the panel
 * is enabled.
 */
#include "client/ui/hud/InfoAttackingBossesController.h"

#include "base/Records.h"
#include "client/quests/PodkupButtonController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/Times.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/PlayerCounters.h"

namespace Trelvane::Client
{
    RECORDS(InfoBossImageController, InfoAttackingBossesController)

    void InfoBossImageController::Show(const Ref<TerraBoss>& boss)
    {
        PodkupButton->Show(boss);
        Text->Content = Times::ToTimeStringHS(boss->GetTimeToNextEvent());
        Image->Sprite = ImageExt::GetSprite(boss->Id);
    }

    void InfoAttackingBossesController::OnEnable()
    {
        Repeat(0, 1, [this] { Show(); });
    }

    void InfoAttackingBossesController::Show()
    {
        if (!HasMap())
            return;
        // A copy, so that the filter below takes bosses out of the display and not out of the
        // terra's own list.
        auto bosses = PlayerModel::I->Terra->Bosses;
        const int force = PlayerModel::I->Counters().TerraForce;
        // Kept are bosses strictly stronger than the player whose time to podkup is below
        // TimeToAction: against a force of 50, one of 50 is dropped and one of 51 can stay.
        std::erase_if(bosses, [force](const auto& boss)
                      { return boss->Force <= force || boss->GetTimeToPodkup() >= boss->TimeToAction; });
        Pool.ShowAll(bosses, *Prefab, *Root, [](const auto& boss, auto& view) { view.Show(boss); });
    }
}
