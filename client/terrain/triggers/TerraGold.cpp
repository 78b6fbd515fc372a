/*
 * Tilts a nugget at random when it wakes, and on taking it reports the take, shows an effect,
 * frees the grid point and removes the object.
 */
#include "client/terrain/triggers/TerraGold.h"

#include "base/Records.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/TerraTrigger.h"

namespace Trelvane::Client
{
    RECORDS(TerraGold)

    void TerraGold::OnWake()
    {
        constexpr float lean = 10;

        auto& chance = Chance::Source();
        // Up to 10 degrees of lean either way, with any heading.
        GetTransform().SetAngles({chance.Between(-lean, lean), chance.Between(0, 360), chance.Between(-lean, lean)});
    }

    void TerraGold::TakeCollection(const Transform&)
    {
        constexpr float glitterSeconds = 5, untilGone = 0.2F;

        ReportTaken();
        Remove();
        PrefabExt::ShowEffect(EVisualEffect::TakeTerraGold, Position, glitterSeconds);
        RemoveTakenButton();
        Trigger->SetTimeTakedNow();
        GlobalGridController::SetShowGridPoint(Position); // one can build here again
        // Comes last and with a delay of 0.2 seconds, so the object outlasts the calls above.
        GetObject().Destroy(untilGone);
    }
}
