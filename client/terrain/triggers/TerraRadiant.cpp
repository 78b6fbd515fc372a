/*
 * Explodes a rock beside which the player has stayed for ActivationTime. The base class calls
 * DangerUpdate at intervals in stage Danger; it warns the player and asks MaterialMigatel for a
 * countdown that leads to Boom. Boom destroys the block, hurts the persons around it and sets off
 * other rocks in reach a second later. IsBoom ties these paths together, as a rock can be set off
 * by its own countdown or by a neighbour.
 */
#include "client/terrain/triggers/TerraRadiant.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/hero/LastHarm.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/triggers/MaterialMigatel.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/LocalText.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/TerraTrigger.h"
#include "common/texts/TextLocalExt.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(TerraRadiant)

    void TerraRadiant::OnStart()
    {
        constexpr float margin = 0.5F;

        TerraTriggerController::OnStart();
        // No renderer was found, or the base class gave up early. The rock then has no lightning,
        // and ActivationRadius keeps its default.
        if (!renderer_)
            return;
        const auto size = renderer_->Box().Size;
        lightning_ =
            Clone(PrefabExt::GetPrefab(EVisualEffect::ElectroSphere), {.Parent = &GetObject(), .Position = Position});
        // For a box of 2 by 2 by 2 the sphere is scaled to 2 on each axis, and the radius below
        // becomes 1.73 + 0.5 = 2.23.
        lightning_->GetTransform().SetScale(size / 2 + Vector3::One);
        // From its middle to where the hero can stand: he keeps his own width away from the rock.
        ActivationRadius = size.Length() / 2 + margin;
    }

    void TerraRadiant::OnDestroy()
    {
        TerraTriggerController::OnDestroy();
        // The second of delay is as long as the swelling that Boom starts.
        if (lightning_)
            lightning_->Destroy(1);
    }

    bool TerraRadiant::DistanceTest() const
    {
        // While he builds he isn't seen, and could not run.
        return !PlayerLinks::PlayerPerson || !PlayerLinks::PlayerPerson->IsActive() ||
               PlayerLinks::GetDistance(Position) > ActivationRadius;
    }

    void TerraRadiant::DangerUpdate()
    {
        if (DistanceTest())
        {
            // The sound is stopped once, on the update in which the hero turns out to have left.
            if (std::exchange(Activating, false))
                PlayerLinks::StopPlaySound();
            return;
        }
        // Sound and warning come once for each approach; Activating has to fall back to false
        // before they come again.
        if (!std::exchange(Activating, true))
        {
            PlayerLinks::PlayOuterSoundBindTarget(AudioCollection::TerraRadiantBoom);
            PlayerLinks::ShowReplicaAttention(LocalText::Get("LandBursts"));
        }
        // A link and not a bare pointer, since the rock may be gone before the countdown is over.
        const Link<TerraRadiant> self = this;
        // Who harvests it in time is spared.
        GetMigatel().TryStartActivation(
            ActivationTime, [self] { return !self || self->IsBoom || IsHeroTaking || self->DistanceTest(); },
            [self]
            {
                if (self && !self->IsBoom) // a neighbour may have set it off meanwhile
                    self->Boom();
            });
    }

    void TerraRadiant::Boom()
    {
        constexpr float flash = 7, sizesPerBlow = 10;

        if (std::exchange(IsBoom, true))
            return Log::Error(fmt::format("Boom - Уже рвануло раньше: {0} {1}", Name(),
                                          SceneComponentsExt::ToStringSaveName(Position)));
        if (lightning_)
            Tweens::Scale(lightning_->GetTransform(), lightning_->GetTransform().Scale() * flash, 1);
        // Measured before the block is destroyed, as both the reach and the damage depend on it.
        const float size = SceneComponentsExt::GetMeshSize(GetObject());
        DestroySystem::DestroyTerraBlock(GetObject(), true);

        // A person can be touched through several colliders; the set makes sure that he is hurt
        // once.
        std::set<Link<Person>> victims;
        // A rock of size 2 reaches 2 / 2 + 3 = 4 from its middle.
        for (const auto* near : Physics::Touching(Position, size / 2 + DamageRadius))
            if (auto* person = near->GetComponentAbove<Person>())
                victims.emplace(person);
            else if (auto* next = near->GetComponent<TerraRadiant>())
                Dock::SetDelay(next, 1,
                               [next]
                               {
                                   // Several rocks may have set this one off within the same
                                   // second. The first call wins and the later ones stop here, as
                                   // does the exploding rock if it found itself.
                                   if (!next->IsBoom)
                                       next->Boom();
                               });
        for (const auto& victim : victims)
            if (victim)
                Damage(*victim, size / sizesPerBlow);
    }

    void TerraRadiant::Damage(Person& person, float size)
    {
        constexpr float leastShare = 0.2F, leastDamage = 10;

        // A capsule shelters whoever is in it.
        if (person.Building && person.Building->Building->IsCapsule())
            return;
        LastHarm::By(person, TextLocalExt::Name(ETerraTrigger::Radiant));
        // A rock of size 2 comes in as 0.2, so the share lies between 0.2 and 0.4: a person with
        // 100 health loses 30 to 50. The fixed 10 keeps the blow felt when little health is left.
        const float share = Chance::Source().Between(leastShare, size + leastShare);
        CombatLogic2::DirectDamage(person, &person, share * person.GetCurrentHealth() + leastDamage);
    }
}
