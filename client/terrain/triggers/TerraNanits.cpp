/*
 * Lets nanites take hold of a building: while the trigger is dangerous the building is
 * crystallised, halved in strength, switched off and stripped of its running components.
 * DangerUpdate starts this and keeps the strength halved, and OnDestroy undoes it through
 * Crystallise(false). isCrystal_, buildingHP_ and stopped_ hold what is needed to go back.
 */
#include "client/terrain/triggers/TerraNanits.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/EBuildingAction.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "common/texts/InfoTexts.h"
#include "platform/navigation/NavObstacle.h"
#include "platform/physics/Collider.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    RECORDS(TerraNanits)

    namespace
    {
        // What it does, as opposed to where it stands and how it looks.
        bool IsBehaviour(const Component& part)
        {
            // Parts that stay on keep the building standing, solid and visible while it is
            // stopped.
            return !dynamic_cast<const Transform*>(&part) && !dynamic_cast<const Collider*>(&part) &&
                   !dynamic_cast<const NavObstacle*>(&part) && !dynamic_cast<const Renderer*>(&part);
        }
    }

    void TerraNanits::OnStart()
    {
        TerraTriggerController::OnStart();
        building_ = GetComponent<BuildingFrontController>();
        // The full strength to return to, as a whole number; Weaken renews it before each halving.
        buildingHP_ = ToIntTruncated(building_->GetTotalDurability().V);
        effect_ = Trigger->Stage == ETriggerStage::Danger
                      ? nullptr
                      : PrefabExt::Instantiate(EVisualEffect::LootEssenceYellow, &GetObject(), 0);
        swarm_ = &Object::Create("Swarm", &GetObject()); // the building has a sound of its own
        AudioCollection::PlayOuterSoundBindTargetLoop(*swarm_, AudioCollection::TriggerCrystall,
                                                      AudioCollection::TerraNanitsDistance(), 1);
    }

    void TerraNanits::OnDestroy()
    {
        TerraTriggerController::OnDestroy();
        // If the whole object goes, there is nothing to restore. The rest is for a building that
        // outlives its nanites.
        if (GetObject().IsDestroyed())
            return;
        for (const auto& part : {effect_, swarm_})
            if (part)
                part->Destroy();
        if (isExplained_ && UIImages::I)
            UIImages::I->RemoveReplika(GetTransform());
        if (isCrystal_)
            Crystallise(false);
    }

    void TerraNanits::DangerUpdate()
    {
        constexpr float near = 10, seconds = 20;

        // The first call only crystallises; the explanation waits for a later one.
        if (!isCrystal_)
            return Crystallise(true);
        // Repeated on each call, because a recalculated strength would otherwise stay whole. It
        // does nothing while the strength is still halved.
        if (building_ && building_->Person)
            Weaken(true);
        if (isExplained_ || !building_ || !UIImages::I || !PlayerLinks::IsNear(Position, near))
            return;
        // Shown once per component; OnDestroy uses the flag to take the text away.
        isExplained_ = true;
        UIImages::I->ShowReplika(GetTransform(),
                                 LocalText::Get("LandNanites", TextLocalExt::Name(building_->Building->Id)),
                                 Color::Yellow, seconds);
    }

    // Its strength may have been calculated anew since, as after an upgrade.
    void TerraNanits::Weaken(bool start)
    {
        auto& body = building_->Person->CombatProfile->Common;
        auto& strength = body.TotalDurability.V;
        // The exact comparison works because the halved value was set from this same expression.
        // Full strength 1001 becomes 500; if an upgrade then makes it 1200, that isn't 500, so
        // 1200 is stored and 600 set.
        const bool isWeak = strength == static_cast<float>(buildingHP_ / 2);
        // When ending, a strength that is no longer the halved one was calculated anew and is left
        // as it is.
        if (start == isWeak)
            return;
        if (start)
            buildingHP_ = ToIntTruncated(strength);
        strength = static_cast<float>(start ? buildingHP_ / 2 : buildingHP_);
        body.Chest.V = strength; // else a damaged building would count as whole, and as repaired
    }

    void TerraNanits::Crystallise(bool start)
    {
        // Set even without a building, so that DangerUpdate doesn't try again each time.
        isCrystal_ = start;
        if (!building_)
            return;
        if (const auto person = building_->Person)
        {
            start ? person->SetMaterial(Materials::I->TerraEbonit) : person->ResetMaterial();
            Weaken(start);
            person->OnOffEffectsEnable(!start);
        }
        building_->Building->State = start ? EBuildingState::Off : EBuildingState::Normal;
        if (effect_)
            effect_->Destroy();

        // What was stopped earlier is woken first, in both directions, so the list never mixes two
        // rounds. Parts destroyed meanwhile are skipped.
        for (const auto& part : std::exchange(stopped_, {}))
            if (part)
                part->SetEnabled(true);
        // Only running parts are stopped and noted, so one that was off before stays off
        // afterwards. This component spares itself, as it has to end the state later.
        if (start)
            for (const auto parts = GetObject().Components(); const auto& part : parts)
                if (part.get() != this && part->IsEnabled() && IsBehaviour(*part))
                    stopped_.emplace_back(part.get())->SetEnabled(false);
        SceneComponentsExt::ShowParticleSystemsInChilds(&GetObject(), !start);
        // Told last, when the state and the parts are already changed.
        BuildingList::I().OnChanges(building_->Building, EBuildingAction::Update);
    }
}
