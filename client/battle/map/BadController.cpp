/*
 * Holds six timers and moves them on together, in steps of Interval and while there is a player.
 * OnStart builds the list and the step counter that OnFrame relies on.
 */
#include "client/battle/map/BadController.h"

#include "base/Records.h"
#include "client/base/buildings/PetrolTimer.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/player/goods/ECollection.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/EBuilding.h"

namespace Trelvane::Client
{
    RECORDS(BadController)

    void BadController::OnStart()
    {
        constexpr int roundSeconds = 600; // over which their first needs are spread

        I = this;
        step_ = FrameSkiper(Interval);
        Bads = {
            MakeRef<PetrolSimulAttackTimer>(EMob::FractionRefugee, ECollection::T2Spice),
            MakeRef<PetrolBuildTimer>(EBuilding::DTurret, ECollection::T2Altheorum),
            MakeRef<PetrolSimulAttackTimer>(EMob::FractionContrabandist, ECollection::T2Goods),
            MakeRef<PetrolBuildTimer>(EBuilding::DTurretB, ECollection::T2ArmoGel),
            MakeRef<PetrolSimulAttackTimer>(EMob::FractionLegat, ECollection::T2CloneBlend),
            MakeRef<PetrolBuildTimer>(EBuilding::EcoAmplifier, ECollection::T2Satellite),
        };
        // Multiplying before dividing keeps the spacing even in whole seconds: six timers start at
        // 0, 100, 200 and so on up to 500.
        for (size_t i = 0; i < Bads.size(); ++i)
            Bads[i]->TimeToNext = static_cast<float>(i * roundSeconds / Bads.size());
    }

    void BadController::OnFrame()
    {
        // The timers are told Interval and not the frame's own time, so it must stay the value
        // that step_ was built with.
        if (step_.Frame() && PlayerLinks::IsPlayer)
            for (const auto& timer : Bads)
                timer->Time(Interval);
    }
}
