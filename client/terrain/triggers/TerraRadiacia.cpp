/*
 * Dresses a block as a pool, with particles, a material and a looping sound, and changes the
 * vitality of whoever comes near while the stage is Danger.
 */
#include "client/terrain/triggers/TerraRadiacia.h"

#include "base/Records.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/terrain/triggers/MaterialMigatel.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Materials.h"
#include "common/terra/TerraTrigger.h"

namespace Trelvane::Client
{
    RECORDS(TerraRadiacia)

    void TerraRadiacia::OnStart()
    {
        // Comes first, since the base class sets up the state that the rest builds on.
        TerraTriggerController::OnStart();
        effect_ = AddSurfaceParticles(EffectsDb::I->Radiacia, GetObject());
        GetMigatel().SetMaterial(Materials::I->TerraEther);
        AudioCollection::PlayOuterSoundBindTargetLoop(GetObject(), AudioCollection::TriggerRadiacia,
                                                      AudioCollection::TerraRadiaciaDistance(), 1);
    }

    void TerraRadiacia::OnDestroy()
    {
        TerraTriggerController::OnDestroy();
        // Takes the dressing off again when the block outlives this component; if the block itself
        // is going, LeaveBlock does nothing.
        LeaveBlock({effect_});
    }

    void TerraRadiacia::OnPersonNear(Person& person)
    {
        if (Trigger->Stage == ETriggerStage::Danger)
            person.DamageVitality(AddVitality);
    }
}
