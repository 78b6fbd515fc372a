/*
 * Grows a plant by replacing its object and lets the ripe one bite at night. RareUpdate drives the
 * growth: GrowInto destroys the present object and clones the next prefab, while the shared
 * Trigger record carries stage and time over to the new one. Once the stage is Danger, RareUpdate
 * turns to the reward and its button, and OnPersonNear to whoever comes close.
 */
#include "client/terrain/triggers/TerraPlant.h"

#include "base/Records.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/hero/LastHarm.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/view/DayControl.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/TerraTrigger.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/EPersonGoup.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(TerraPlant)

    namespace
    {
        bool IsNight()
        {
            // Without a DayControl it isn't night, so nothing is bitten.
            return DayControl::I && DayControl::I->DayPart == EDay::Night;
        }
    }

    void TerraPlant::IstantiatePlant(const Ref<TerraTrigger>& trigger)
    {
        // Stage Init gets the low plant and any other stage the big one. Starting at MaxScale, it
        // has no growing tween.
        IstantiatePlant(trigger,
                        trigger->Stage == ETriggerStage::Init ? EEnviroment::PredatoryPlantLow
                                                              : EEnviroment::PredatoryPlantBig,
                        MaxScale);
    }

    void TerraPlant::IstantiatePlant(const Ref<TerraTrigger>& trigger, EEnviroment env, float scale)
    {
        constexpr float growingSeconds = 5;

        auto& plant = *Clone(PrefabExt::GetPrefab(env),
                             {.Parent = TriggerRoot(), .Position = ClientPositionExt::ToVector3(trigger->P)});
        // Has to be set before OnStart runs, which switches the component off when there is no
        // record.
        plant.GetOrAddComponent<TerraPlant>().Trigger = trigger;
        if (auto* cell = GlobalGridController::GetCell(trigger->P))
            cell->IsNoNavigation = true;
        plant.GetTransform().SetScale(scale);
        // A plant that comes in at 0.3 swells to 0.7 within five seconds.
        if (scale < MaxScale)
            Tweens::Scale(plant.GetTransform(), MaxScale, growingSeconds);
    }

    void TerraPlant::OnStart()
    {
        TerraTriggerController::OnStart();
        GetObject().Tag = Tags::Destroy;
        // The base class has added the button for stage Init; this does it for Grow. Trigger can
        // still be null here, as the base returns early then.
        if (Trigger && Trigger->Stage == ETriggerStage::Grow) // it can be pulled out until its seconds are over
            AddGoldButton();
    }

    void TerraPlant::GrowInto(EEnviroment env, float scale)
    {
        SetEnabled(false);
        DestroyObject();
        IstantiatePlant(Trigger, env, scale);
    }

    void TerraPlant::RareUpdate()
    {
        constexpr float stirChance = 0.1F, stirForce = 10, bigScale = 0.5F, middleScale = 0.3F;

        if (DestroySystem::I && DestroySystem::I->Destroieds.contains(&GetObject()))
            return; // as another object it would outlive the drone's work
        // After a harvest the plant rests through the day. IsTaked is worked out anew at night, so
        // that is when the reward can show again.
        if (IsTaked && !IsNight())
            return;
        // One call takes at most one step. GrowTest sets the stage to Danger itself when it
        // returns true, so its branch has just the prefab to swap; the Init branch sets its own
        // stage.
        if (Trigger->Stage == ETriggerStage::Danger)
        {
            if (Chance::Source().NextDouble() < stirChance)
                Shake(stirForce);
            IsTaked = !Trigger->IsGoldReady();
            ShowButton();
        }
        else if (Trigger->Stage == ETriggerStage::Grow && GrowTest())
            GrowInto(EEnviroment::PredatoryPlantBig, bigScale);
        else if (Trigger->Stage == ETriggerStage::Init &&
                 2 * Trigger->SecondsToGrow() <= Times::TerraTriggerInitSeconds)
        {
            // Reached when at most half of the initial time is left: of 100 seconds, with 50 to
            // go. The stage is written before the swap because the new plant's OnStart reads it to
            // decide on the button.
            Trigger->Stage = ETriggerStage::Grow;
            GrowInto(EEnviroment::PredatoryPlantMiddle, middleScale);
        }
    }

    void TerraPlant::Shake(float force)
    {
        constexpr float teethSeconds = 5;

        Tweens::ShakeRotation(GetTransform(), 1, Vector3::One * force);
        AudioCollection::PlayOuterSoundBindTarget(GetObject(), AudioCollection::TriggerPlant,
                                                  AudioCollection::PlantDistance());
        PrefabExt::ShowEffect(EVisualEffect::PlantTeeth, Position, teethSeconds);
    }

    void TerraPlant::OnPersonNear(Person& person)
    {
        constexpr float biteForce = 50;

        if (!IsNight() || person.IsDead() || Trigger->Stage != ETriggerStage::Danger ||
            person.GetDistance(Position) > ActivationRadius)
            return;
        Shake(biteForce);
        auto parts = person.CombatProfile->Common.ArmorParts();
        auto* part = Chance::Source().Pick(parts);
        // Noted before the blow, so that the plant is already on record if the bite kills.
        LastHarm::By(person, TextLocalExt::Name(Trigger->Type));
        // The damage is a share of what the chosen part has left. With 40 points left, an ordinary
        // person loses between 20 and 80, a Boss 8 and a CastleBoss 4.
        CombatLogic2::DirectDamage(person, &person, GetDamage(EnumsExtensions::GetGroup(person.Id)) * part->Hp(), part,
                                   HitIconInfoE::No);
        AudioCollection::PlayOuterSoundBindTarget(GetObject(), "Battle/Mobs/DemonPolzunAttack");
    }

    float TerraPlant::GetDamage(EPersonGoup group)
    {
        switch (group)
        {
        case EPersonGoup::Boss: return 0.2F;
        case EPersonGoup::CastleBoss: return 0.1F;
        case EPersonGoup::Quest: return 0.3F;
        default: return Chance::Source().Between(0.5F, 2);
        }
    }
}
