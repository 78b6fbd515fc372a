/*
 * Holds what the triggers on the terrain have in common: the list of live ones, the slow clock,
 * ripening, the button for the reward and removal. OnStart enters a trigger in Triggers and
 * OnDestroy takes it out, and the searches by radius or land go over that list. OnPhysicsStep
 * calls RareUpdate at intervals, which moves the stage from Init to Danger and from then on runs
 * DangerUpdate. The Trigger record holds the stage and the place, and derived classes work on the
 * same record.
 */
#include "client/terrain/triggers/TerraTriggerController.h"

#include "base/Records.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/map/Shown.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/MaterialMigatel.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/goods/ECollection.h"
#include "common/terra/TerraTrigger.h"
#include "platform/sound/SoundSource.h"
#include "platform/world/MeshRenderer.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    // These statics belong to no single trigger, so they have to be reset with the map and not
    // with an object.
    RECORDS(TerraTriggerController)
    RESETS(Map, TerraTriggerController::Triggers, TerraTriggerController::IsTaking,
           TerraTriggerController::IsHeroTaking, TerraTriggerController::CanTakeNow)

    namespace
    {
        bool SitsOnBlock(ETerraTrigger type)
        {
            // Goes by the order of the enum: Tank and whatever follows it don't sit on a block.
            // The place of a new type in the enum therefore decides how OnStart positions it.
            return type != ETerraTrigger::Plant && type != ETerraTrigger::Nanits && type != ETerraTrigger::TerraGold &&
                   type < ETerraTrigger::Tank;
        }

        template <class Test>
        TerraTriggerController::List Live(Test test)
        {
            // A list of its own, so that a caller can destroy what it finds: OnDestroy erases from
            // Triggers, which would upset a loop over that list itself.
            TerraTriggerController::List found;
            for (const auto& trigger : TerraTriggerController::Triggers)
                if (trigger && test(*trigger))
                    found.push_back(trigger);
            return found;
        }
    }

    // ---- life ----

    void TerraTriggerController::OnStart()
    {
        // Such a trigger is neither listed nor given a renderer or Position. A derived OnStart
        // goes on after this call and has to cope with that.
        if (GlobalMapGenerator2::_isTest || !Trigger)
            return SetEnabled(false);
        Triggers.emplace_back(this);
        if (SitsOnBlock(Trigger->Type))
            renderer_ = GetComponentBelow<MeshRenderer>();
        // On a block it is the middle of the mesh, otherwise the place in the record. Distances to
        // the hero are measured from here.
        Position = renderer_ ? renderer_->Box().Center : ClientPositionExt::ToVector3(Trigger->P);
        if (Trigger->Stage == ETriggerStage::Init)
            AddGoldButton();
    }

    void TerraTriggerController::OnPhysicsStep()
    {
        if (Times::TimeFromStartup < nextTime_)
            return;
        // Counted from now and not from the last due time, so a long pause is followed by one
        // update and not by a burst of them.
        nextTime_ = Times::TimeFromStartup + Interval;
        RareUpdate();
    }

    void TerraTriggerController::OnDestroy()
    {
        // Clears out links that have gone dead along with its own.
        std::erase_if(Triggers, [this](const auto& trigger) { return !trigger || trigger == this; });
        RemoveGoldButton();
    }

    void TerraTriggerController::RareUpdate()
    {
        // GrowTest isn't a mere question: when it returns true the stage is already Danger.
        // DangerUpdate starts with the next call.
        if (Trigger->Stage == ETriggerStage::Init && GrowTest())
            RemoveGoldButton(); // the tinted one, which would pull it out
        else if (Trigger->Stage == ETriggerStage::Danger)
        {
            // IsTaking is shared, so while something is being taken the danger of all triggers
            // stands still. Their buttons are still kept up to date.
            if (!IsTaking)
                DangerUpdate();
            ShowButton();
        }
    }

    bool TerraTriggerController::GrowTest()
    {
        // A storage doesn't ripen; its stage changes when it is emptied.
        if (!Trigger->IsGrowReady() || TriggerGroup() == ETerraActiveElement::Storage)
            return false;
        Trigger->Stage = ETriggerStage::Danger;
        return true;
    }

    void TerraTriggerController::EnableTrigger(bool enable)
    {
        SetEnabled(enable);
    }

    bool TerraTriggerController::Remove()
    {
        // By its place: the terra may have got a new record from the server since.
        const auto* terra = ServerComponentsExt::GetTerra(Trigger->P);
        // False when there is no terra at that place or when its data had nothing to remove.
        return terra && terra->Data->RemoveTrigger(terra->Data->GetTrigger(Trigger->P)).value_or(false);
    }

    // The server has to know, too: after the next start it would be on a neighbour. Who takes a nugget, a crystal or a
    // store is paid for it, so these are not reported.
    void TerraTriggerController::GoWithGround()
    {
        // The order matters: Remove does its work for every group, and a report goes out just for
        // a Usual one that was really on record.
        if (Trigger && Remove() && TriggerGroup() == ETerraActiveElement::Usual)
            ReportTaken();
    }

    void TerraTriggerController::DestroyByDron()
    {
        // TerraPlant and TerraStorage override this to take their whole object away.
        Destroy();
    }

    std::string TerraTriggerController::ToString() const
    {
        return NameOf(Trigger->Type);
    }

    // ---- its button ----

    void TerraTriggerController::ShowButton()
    {
        constexpr float heightTolerance = 2;

        const bool isInSight = PlayerLinks::IsInVision(Position, heightTolerance);
        // A button that is shown stays while the trigger is in sight, whatever IsGoldReady says;
        // readiness counts when it is put up. Between the two cases nothing is done, so calling
        // this at each update is cheap.
        if (IsGoldOn && !isInSight)
            RemoveGoldButton();
        else if (!IsGoldOn && isInSight && Trigger->IsGoldReady() && UIController::I && UIController::I->IsNormalGame())
            AddGoldButton();
    }

    void TerraTriggerController::AddGoldButton()
    {
        if (UIImages::I)
            UIImages::I->ShowFloatImageGold(*this);
    }

    void TerraTriggerController::RemoveGoldButton()
    {
        if (UIImages::I)
            UIImages::I->RemoveFloatImageGold(*this, false);
    }

    void TerraTriggerController::RemoveTakenButton()
    {
        // Differs from RemoveGoldButton in the last argument, which marks the reward as taken.
        if (UIImages::I)
            UIImages::I->RemoveFloatImageGold(*this, true);
    }

    void TerraTriggerController::ReportTaken() const
    {
        ServerController::Game->SendTakeTrigger(*Trigger, ECollection::None);
    }

    // ---- looks ----

    MaterialMigatel& TerraTriggerController::GetMigatel()
    {
        // One MaterialMigatel per object serves both the change of material and the countdowns, so
        // it is added when first needed and then shared.
        return GetObject().GetOrAddComponent<MaterialMigatel>();
    }

    Object* TerraTriggerController::AddSurfaceParticles(const Object* original, Object& root)
    {
        auto* effect = Clone(original, {.Parent = &root});
        if (auto* particles = effect ? effect->GetComponentBelow<ParticleSystem>(true) : nullptr)
        {
            particles->Source = EParticleSource::Surface;
            // The particles come from the mesh of this trigger's own object, even if root is
            // another one.
            particles->Surface = GetComponent<MeshRenderer>();
        }
        return effect;
    }

    void TerraTriggerController::LeaveBlock(std::initializer_list<Link<Object>> looks)
    {
        // If the object itself is going there is nothing to restore, and GetMigatel could add a
        // component to it.
        if (GetObject().IsDestroyed())
            return;
        for (const auto& look : looks)
            if (look)
                look->Destroy();
        GetMigatel().ResetMaterial();
        if (auto* sound = GetComponent<SoundSource>())
            sound->Stop();
    }

    // ---- the live ones ----

    TerraTriggerController::List TerraTriggerController::GetTriggersInRadius(Vector3 pos, float radius)
    {
        // Measured from the place in the record, whereas GetTriggersOnLand goes by the live
        // Position.
        return Live([=](const auto& live) { return ClientPositionExt::IsEqual(live.Trigger->P, pos, radius); });
    }

    TerraTriggerController::List TerraTriggerController::GetTriggersOnLand(const MapPos& cell, ETerraTrigger type)
    {
        return Live([&](const auto& live)
                    { return live.Trigger->Type == type && ClientPositionExt::IsOnLand(cell, live.Position); });
    }

    void TerraTriggerController::RemoveInRadius(const TerraPos& pos, int size, ETerraTrigger type)
    {
        const auto isCovered = [&](const auto& live)
        {
            // The area is a square and height isn't compared: a size of 1 covers offsets from -1
            // to 1 in x and in z.
            const auto way = live.Trigger->P - pos;
            return live.Trigger->Type == type && std::abs(way.x) <= size && std::abs(way.z) <= size;
        };
        for (auto* trigger : Live(isCovered))
        {
            trigger->Remove(); // the server has done so
            trigger->DestroyObject();
        }
    }

    bool TerraTriggerController::NoTrigger(const Component& component)
    {
        // Asks for the interface and not for this class, so a cube that merely neighbours a
        // parasite counts as occupied.
        return !component.GetComponent<ITerraActiveElement>();
    }

    Object* TerraTriggerController::TriggerRoot()
    {
        return GlobalMapGenerator2::I->TriggerRoot;
    }

    void TerraTriggerController::DropBox(Vector3 pos, Quaternion rot, ECollection collection,
                                         const TerraPos* triggerPos)
    {
        auto* box = Clone(PrefabExt::GetContainerPrefab(collection),
                          {.Parent = EffectsDb::Effects(), .Position = pos, .Rotation = rot});
        // Without a box there is nothing to fetch, so nobody is sent for it.
        if (!box)
            return;
        // It starts at nothing and swells to full size within a second.
        box->SetScale(0);
        Tweens::Scale(*box, 1, 1);
        // The place is copied into the optional, so the caller's pointer is read during this call
        // alone.
        SimulyantsSystem::I->TakeCollection(collection, &box->GetObject(),
                                            triggerPos ? std::optional(*triggerPos) : std::nullopt);
    }
}
