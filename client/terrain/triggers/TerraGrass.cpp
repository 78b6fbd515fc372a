/*
 * Sets up a grass block with particles, a grass model, a material and a looping sound, and hides
 * whoever comes near while the trigger is at stage Danger. The base class runs first both on start
 * and on destruction.
 */
#include "client/terrain/triggers/TerraGrass.h"

#include "base/Records.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/terrain/terra/GrassData.h"
#include "client/terrain/triggers/MaterialMigatel.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/player/PlayerOptions.h"
#include "common/terra/TerraTrigger.h"

namespace Trelvane::Client
{
    RECORDS(TerraGrass)

    void TerraGrass::OnStart()
    {
        TerraTriggerController::OnStart();
        effect_ = AddSurfaceParticles(EffectsDb::I->Grass, GetObject());
        Grass = PrefabExt::GetPrefab<GrassData>(EEnviroment::Grass)->Create(EGrass::Normal, GetObject(), Position, 0);
        // The model is made even when the option is off, so that the event below can show it later
        // without building it.
        Grass->SetActive(PlayerOptions::I().GrassOnTerraGrass);
        // The handler holds its own link to the grass and doesn't use this component.
        GameEvents::GrassSetActive.Add(Grass, [grass = Grass](bool show) { grass->SetActive(show); });
        // MaterialMigatel saves the block's own materials here, so they can be put back.
        GetMigatel().SetMaterial(Materials::I->TerraEnergon);
        AudioCollection::PlayOuterSoundBindTargetLoop(GetObject(), AudioCollection::TriggerEnergon,
                                                      AudioCollection::TerraGrassDistance(), 1);
    }

    void TerraGrass::OnDestroy()
    {
        TerraTriggerController::OnDestroy();
        LeaveBlock({effect_, Grass});
    }

    void TerraGrass::OnPersonNear(Person& person)
    {
        // At any other stage the grass hides nobody.
        if (Trigger->Stage == ETriggerStage::Danger)
            person.AddBuff(PersonBuff::GrassInvisible(), &person);
    }
}
