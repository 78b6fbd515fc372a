/*
 * Takes blocks of the terrain away and deals with what follows: the sinking, the explosion, the
 * fall of loose blocks around it and the boxes that may be found. A single block goes through
 * DestroyTerraBlock, a whole area through DestroyMany and DestroyTerraBlocks; both ways meet in
 * TakeOffTheMap, which records the change and starts the sinking. The explosion runs as a routine
 * that lets nearby blocks fall one after another, and each of these is watched until it rests.
 * PutBack undoes a removal, which works because a sunk block is switched off and put home, not
 * deleted.
 */
#include "client/terrain/destroy/DestroySystem.h"

#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/core/Dock.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/navigation/NavMeshDynamicUpdate.h"
#include "client/terrain/navigation/NavMeshSourceTag.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraCrystall.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/EBuildingAction.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/InWorld.h"
#include "client/ui/LocalText.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/goods/ECollection.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/util/EnumsExtensions.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/MeshCollider.h"
#include "platform/physics/RigidBody.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    namespace
    {
        // Whatever sat on it goes with it.
        void TakeOffTheMap(Object& block)
        {
            if (auto* trigger = block.GetComponent<TerraTriggerController>())
            {
                // The trigger is told first, while its component still exists.
                trigger->GoWithGround();
                trigger->Destroy();
            }
            // A block that belongs to no cell of the map has no stored state to change, but it
            // sinks all the same.
            if (block.GetComponentAbove<TerraDataBehaviour>())
                TerrainLoader2::DoTerraChange(block, ETerraNodeChange::Del);
            DestroySystem::MoveDownAndDisable(block);
        }

        // Waits until a falling block lies still, then makes the map, the ways and the grid learn
        // its new place. It holds links, as the block or its body can vanish during any of the
        // waits.
        Routine WatchFall(Link<Collider> block, Link<RigidBody> body)
        {
            constexpr float checkSeconds = 0.5F;
            constexpr int gridRadius = 7;

            // The wait comes before the first test, so a body that was let loose a moment ago and
            // has not begun to move is not taken for one that has landed.
            do
                co_await InWorld(checkSeconds);
            while (body && !body->IsAtRest());
            // MoveDownAndDisable makes the body kinematic, which is how a block destroyed in
            // mid-fall is told from one that landed. Without this test a Move would be recorded
            // for a block that is already deleted from the map.
            if (!block || !block->IsActive() || !body || body->IsKinematic) // destroyed while it fell
                co_return;
            TerrainLoader2::DoTerraChange(block->GetObject(), ETerraNodeChange::Move);
            block->GetObject().GetOrAddComponent<NavMeshDynamicUpdate>(); // it lies loose and can be pushed about now
            GlobalGridController::ShowGridPoints(block->Box().Center, gridRadius, std::nullopt);
        }
    }

    // Removes a block that a drone has worked on. A radar, if there is one, is charged for the
    // request first and its change announced; without one the block goes just the same.
    void DestroySystem::DestroyTerraBlock(const DestroyInfo& dest, const Ref<Building>& radar)
    {
        if (radar)
        {
            CapsulesConstants::RadarDestroyCube(*radar, dest.Request);
            BuildingList::I().OnChanges(radar, EBuildingAction::Update);
        }
        DestroyTerraBlock(*dest.Target, true);
        // The search for a box starts at the block's centre, and MoveDownAndDisable brings the
        // block home only at the end of its sinking, so a search made during it would start too
        // low. The request is captured by value because it is needed after this call has returned.
        Dock::SetDelay(dest.Target, UntilBack,
                       [dest]
                       {
                           // Counting from 1 makes one try fewer than the size when it is whole:
                           // size 3 gives two tries, size 1 none. The cost serves as the distance
                           // at which a box may land, so dearer blocks scatter their boxes wider.
                           for (int i = 1; static_cast<float>(i) < dest.Request.Size; ++i)
                               TryGenerateTriggerBox(*dest.Target, static_cast<float>(dest.GetDestroyCost()));
                       });
    }

    // Removes one block with its sound, and with fire and falling neighbours if an explosion is
    // wanted. One block in five on average leaves a crystal.
    void DestroySystem::DestroyTerraBlock(Object& target, bool explosion)
    {
        constexpr float crystalChance = 0.2F;

        TakeOffTheMap(target);
        if (Chance::Source().NextDouble() < crystalChance)
            TerraCrystall::IstantiateCrystall(target);
        // The collider's box gives the place of the sound and the blast, so a block without a
        // collider goes silently and shakes nothing loose.
        const auto* collider = target.GetComponent<Collider>();
        if (!collider)
            return;
        AudioCollection::GameStoneExplosion(collider->Box().Center);
        // The routine runs on the system itself, so it can't start while that is absent or
        // inactive.
        if (explosion && I && I->IsActive())
            I->Run(DelayDestroyParticle(collider->Box().Center));
    }

    // The land has it still, so the player sees it again.
    void DestroySystem::PutBack(const Order& refused)
    {
        PlayerLinks::ShowReplicaSystem(LocalText::Get("LandDronesRefused"));
        // The trigger must be asked about first: an order from DestroyCrystallBuilding has a
        // trigger but no block. Where a trigger alone was cleared, its block never left, so
        // loading the trigger is enough.
        if (refused.Trigger)
            TerraTriggerController::Load(refused.Trigger);
        else
            Dock::SetDelay(refused.Block, UntilBack,
                           [block = refused.Block]
                           {
                               block->SetActive(true);
                               TerrainLoader2::DoTerraChange(*block, ETerraNodeChange::Show);
                           });
    }

    // Removes many blocks without crystals, fire or a sound for each one. The box is sought right
    // after the removal, once for each block whatever its size.
    void DestroySystem::DestroyTerraBlocks(const std::vector<Object*>& targets)
    {
        for (auto* target : targets)
        {
            TakeOffTheMap(*target);
            TryGenerateTriggerBox(*target, 0);
        }
    }

    // Clears the blocks under a place that the filter lets through, and can pay gold for them. The
    // box is cast downwards from one unit above the position.
    void DestroySystem::DestroyMany(Vector3 position, bool gold, const std::function<bool(const Hit&)>& filtr)
    {
        constexpr Vector3 swept{4, 2.2F, 4};
        constexpr float goldPerSize = 15, dustSeconds = 1.5F;

        std::vector<Hit> hits;
        Physics::CastBox({position + Vector3::Up, -Vector3::Up}, swept, {}, hits);
        std::vector<Object*> blocks;
        float sizes = 0;
        // Sizes and centres are read here, before DestroyTerraBlocks sets the blocks moving.
        for (const auto& hit : hits)
            if (filtr(hit))
            {
                blocks.push_back(&hit.GetObject());
                sizes += SceneComponentsExt::GetMeshSize(hit.GetObject());
                PrefabExt::ShowEffect(EVisualEffect::ExplosionStone2, hit.Collider->Box().Center, dustSeconds);
            }
        // The gold is one sum for the whole sweep and is rounded once: sizes adding up to 2.5 give
        // 37.5, sent as 38. If the filter lets nothing through, nothing is sent, though the sound
        // below still plays.
        if (gold && !blocks.empty())
            ServerController::Game->SendChangeCurrency(ToIntHalfAway(sizes * goldPerSize), ECurrency::Gold);
        DestroyTerraBlocks(blocks);
        AudioCollection::PlayUIsound(AudioCollection::ExplosionSound);
    }

    // It keeps its place among its siblings, which stored changes count.
    void DestroySystem::MoveDownAndDisable(Object& target)
    {
        constexpr float depth = 10;

        auto& place = target.GetTransform();
        // The local position is kept for the return, while the sinking itself is reckoned in world
        // height: a block at height 3 goes down to -7.
        const auto home = place.LocalPosition();
        const auto tag = std::exchange(target.Tag, Tags::Untagged); // nobody destroys it again meanwhile
        // A body under physics would pull against the tween.
        if (auto* body = target.GetComponent<RigidBody>())
            body->SetKinematic(true);
        if (auto* watch = target.GetComponent<NavMeshDynamicUpdate>()) // the land would keep it where it sinks
            watch->DestroyNow();
        // An older tween on the same transform would fight this one over its position.
        Tweens::Kill(place);
        Tweens::Move(place, EAxis::Y, place.Position().Y - depth, 1)
            .SetEase(EEase::InQuad)
            .OnDone(&target,
                    [&target, home, tag]
                    {
                        // It is switched off before it is moved home, so it does not flash up in
                        // its old place. With position and tag restored, PutBack needs only to
                        // switch it on.
                        target.SetActive(false);
                        target.GetTransform().SetLocalPosition(home);
                        target.Tag = tag;
                    });
    }

    void DestroySystem::ExplosionEffect(Vector3 pointPos, float size)
    {
        // The size multiplies the scale that the copied effect already has, so 1 leaves it as it
        // was made.
        auto& fire = *Clone(Fire, {.Parent = &GetObject(), .Position = pointPos});
        fire.GetTransform().SetScale(fire.GetTransform().Scale() * size);
        fire.Destroy(1);
    }

    // ---- what falls, and what is found ----

    Routine DestroySystem::DelayDestroyParticle(Vector3 pointPos)
    {
        // Runs a blast over time: fire, then the fall of the loose blocks within ExplosionRadius,
        // then the grid. Five such blocks take 0.5 + 5 * 0.1 = 1 second before the wait for the
        // ways begins.
        constexpr float fireSeconds = 1.6F, untilFall = 0.5F, betweenFalls = 0.1F;
        constexpr int gridRadius = 9;

        Clone(I->Fire, {.Parent = &I->GetObject(), .Position = pointPos})->Destroy(fireSeconds);
        co_await Seconds{untilFall};
        const auto near = Physics::Touching(pointPos, ExplosionRadius);
        // The loop pauses between blocks, so it goes through its own list of links, and a block
        // that vanished meanwhile is skipped.
        for (const auto& block : std::vector<Link<Collider>>(near.begin(), near.end()))
            if (block && Tags::IsFalling(*block) && Tags::IsDestroy(*block))
            {
                YellowBlockFall(*block);
                co_await Seconds{betweenFalls};
            }
        // The grid is drawn after the navigation mesh has settled, so that it is not drawn from
        // ways that are still being rebuilt. Without a builder there is nothing to wait for.
        co_await Until{[] { return !LocalNavMeshBuilder::I || LocalNavMeshBuilder::I->IsSettled(); }};
        GlobalGridController::ShowGridPoints(pointPos, gridRadius, std::nullopt);
    }

    // Lets a block fall under physics. Its size is the diagonal of its box: a box of 2 by 2 by 1
    // has size 3, so a new body gets mass 4 and the sound volume 0.75.
    void DestroySystem::YellowBlockFall(Collider& hit)
    {
        constexpr float volumePerSize = 0.25F;

        const float size = hit.Box().Size.Length();
        auto* body = hit.GetComponent<RigidBody>();
        // A body that is already there keeps its own mass.
        if (!body)
        {
            body = &hit.GetObject().AddComponent<RigidBody>();
            body->Mass = size + 1;
            body->Change();
        }
        body->SetKinematic(false);
        AudioCollection::GameFall(size * volumePerSize);
        FallFinish(hit, *body);
    }

    void DestroySystem::FallFinish(Collider& hit, RigidBody& body)
    {
        // On the hub: a window would end it, and neither the map nor the ways would learn where the rock lies.
        FrameLoop::Hub().Run(WatchFall(&hit, &body));
    }

    // A block beside a harvestable trigger may hold some of its collection.
    void DestroySystem::TryGenerateTriggerBox(const Object& target, float size)
    {
        constexpr float reach = 3;
        constexpr AreaMask plainGround = 1;

        // The middle of what is drawn is preferred, as the origin of a transform may lie at a
        // corner or at the foot of the block.
        const auto* renderer = target.GetComponentBelow<Renderer>(true);
        const auto centre = renderer ? renderer->Box().Center : target.GetTransform().Position();
        const auto& all = TerraTriggerController::Triggers;
        // Takes the first trigger that fits, not the nearest. Empty links in the list are passed
        // over, and a distance of exactly 3 is too far.
        const auto source = std::ranges::find_if(all,
                                                 [centre](const auto& trigger)
                                                 {
                                                     return trigger &&
                                                            Vector3::Distance(trigger->Position, centre) < reach &&
                                                            trigger->TriggerGroup() == ETerraActiveElement::Usual;
                                                 });
        if (source == all.end())
            return;
        const auto collection = EnumsExtensions::GetCollection(*(*source)->Trigger);
        // No box falls if there is no plain ground within reach or if the trigger yields no
        // collection.
        if (const auto ground = Navigation::Nearest(centre, reach, plainGround);
            ground && collection != ECollection::None)
        {
            // No further than a citizen can walk, who has to carry it home.
            auto aside = ClientPositionExt::OnUnitCircle(*ground, size);
            if (const auto mesh = Navigation::Mesh())
                aside = mesh->Slide(*ground, aside, plainGround);
            TerraTriggerController::DropBox(aside, Chance::Turn(), collection, nullptr);
        }
    }
}
