// Where a citizen goes.

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/positions/PositionExt.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/NavAgent.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        using Does = ESimulyantState;

        template <class List>
        typename List::value_type AnyOf(const List& list)
        {
            // An empty list gives a default value, which is null for the pointers and links used
            // here. Callers therefore test the result instead of the list.
            return list.empty() ? typename List::value_type() : Chance::Source().Pick(list);
        }
    }

    bool SimulyantProfile::GotoPoint(Vector3 point, ESimulyantState state, float targetSize, bool force)
    {
        constexpr float longestWalk = 30, nearMesh = 3;

        // The dead and the inactive are refused before anything is touched, so their state and
        // target stay as they are.
        if (State == Does::Death || !IsActive())
            return false;
        // The agent has to be enabled before it can be asked about the mesh or given a
        // destination.
        SetMove(true);
        // If he stands off the mesh, he is first put on the nearest spot within 3. Without that no
        // path can be found, so a failure here ends in ExtraTeleport and a refusal.
        if (!agent_->IsOnMesh() &&
            !agent_->Warp(GlobalGridController::GetNavMeshHit(GetTransform().Position(), nearMesh)))
        {
            ExtraTeleport();
            return false;
        }
        // He goes as near as he can: the middle of a building or of a rock is no place to stand.
        agent_->IsStopped = false;
        // The length is known only once the destination is set, so a walk of more than 30 is
        // called off afterwards. With force the length does not matter, but an unreachable point
        // is still refused.
        if (!agent_->SetDestination(GlobalGridController::GetNavMeshHit(point, targetSize)) ||
            (!force && agent_->RemainingDistance() > longestWalk))
        {
            // A refusal leaves him standing with his old State and TargetPoint, so callers must
            // look at the result before they record anything about the new walk.
            SetMove(false);
            return false;
        }

        // From here the walk is certain, and only now are the fields changed.
        TargetPoint = point;
        TargetSize = targetSize;
        State = state;
        StandUp();
        // Whoever sets out gives up his tent. GotoPalatka must therefore claim the new one after
        // this method has returned, or the claim would be wiped here.
        if (SimulyantsSystem::I)
            for (const auto& tent : SimulyantsSystem::I->Palatkins)
                if (tent->Owner == this)
                    tent->Owner = nullptr;
        return true;
    }

    bool SimulyantProfile::GoTo(Transform* target, Vector3 point, ESimulyantState state, float targetSize, bool force)
    {
        const bool isOnHisWay = GotoPoint(point, state, targetSize, force);
        // Target changes only with an accepted walk. A null target is stored as well, which clears
        // the one left from an earlier errand.
        if (isOnHisWay)
            Target = target;
        return isOnHisWay;
    }

    void SimulyantProfile::SetMove(bool move)
    {
        // Running tweens are ended both ways, so that none keeps moving him against the agent or
        // after he has been halted.
        Tweens::Kill(GetTransform());
        agent_->SetEnabled(move);
        if (!move)
            animator_->SetFloat("Speed", 0);
    }

    // ---- tents and people ----

    void SimulyantProfile::GotoPalatka(bool force)
    {
        // This is a copy, so the erasing below does not touch the system's own list.
        auto tents = SimulyantsSystem::I->Palatkins;
        // Taken tents are dropped unless force is set and there is no free one. With three tents,
        // two of them taken, force still leads to the free one; with all three taken, any may be
        // chosen and its owner is replaced.
        if (const auto isTaken = [](const auto& tent) { return tent->Owner.Get() != nullptr; };
            !force || !std::ranges::all_of(tents, isTaken))
            std::erase_if(tents, isTaken);
        if (const auto tent = AnyOf(tents))
            GotoPalatka(*tent);
        else
            GotoNearCapsule();
    }

    void SimulyantProfile::GotoPalatka(PalatkaProfile& tent)
    {
        // The claim follows the accepted walk, since GotoPoint has just released whatever he
        // owned. A refused walk claims nothing.
        if (GoTo(tent.Divan, tent.Divan->Position(), Does::GotoPalatka))
            tent.Owner = this;
    }

    void SimulyantProfile::GotoRandomPalatkaBuild()
    {
        // He only visits the tent, so its owner does not matter and is not changed.
        if (const auto tent = AnyOf(SimulyantsSystem::I->Palatkins))
            GoTo(&tent->GetTransform(), tent->GetTransform().Position(), Does::GotoBuilding, 1);
    }

    void SimulyantProfile::GotoOtherSymulyant()
    {
        constexpr float apart = 1.5F;

        // The draw may fall on himself or find nobody; then he simply stays as he is.
        if (const auto other = AnyOf(SimulyantsSystem::I->Simulyants); other && other != this)
        {
            const auto there = other->GetTransform().Position();
            // The goal lies on the line between the two, 1.5 short of the other. With the other at
            // 10 and himself at 0 he heads for 8.5, so they do not end up inside each other.
            GoTo(&other->GetTransform(), Vector3::MoveTowards(there, GetTransform().Position(), apart),
                 Does::GotoSymulyant);
        }
    }

    void SimulyantProfile::GotoHero()
    {
        constexpr float respect = 2;

        // The goal is a point on a circle of 2 round the player, taken once from where he stands
        // now, while Target keeps the player himself.
        if (PlayerLinks::IsPlayer)
            GoTo(PlayerLinks::PlayerTransform, ClientPositionExt::OnUnitCircle(PlayerLinks::PlayerPosition, respect),
                 Does::GotoHero);
    }

    // ---- places ----

    bool SimulyantProfile::GotoNearCapsule()
    {
        constexpr int radius = 8;
        constexpr float room = 1.5F;

        const auto all = Buildings->GetCapsules(); // none once its land is lost
        // Half of the walks go to the landing, the rest to a random capsule. The test for an empty
        // list keeps the result from being null when it is used below.
        const auto capsule = Chance::Source().Next(2) == 0 || all.empty() ? Buildings->Landing : AnyOf(all);
        auto cells = GlobalGridController::GetFreeCells(
            ClientPositionExt::ToRectInt(ServerComponentsExt::GetPosition(*capsule), radius));
        // Cells with a citizen within 1.5 are left out, his own included, so he does go somewhere
        // and the crowd spreads.
        std::erase_if(cells, [](const auto* cell) { return SimulyantsSystem::I->GetInRange(cell->Center, room); });
        return !cells.empty() && GoTo(nullptr, AnyOf(cells)->Center, Does::GotoPoint);
    }

    // An unfed one stays so while he wanders.
    void SimulyantProfile::GotoRandomPoint()
    {
        // One in External keeps his state as well; for the others the walk becomes a plain
        // GotoPoint.
        GotoRandomPoint(ServerComponentsExt::GetTerra(GetTransform().Position()),
                        IsBad() || State == Does::External ? State : Does::GotoPoint);
    }

    bool SimulyantProfile::GotoRandomPoint(const TerraDataBehaviour* terra, ESimulyantState state)
    {
        // Null is allowed, so that callers can hand over a lookup or a random pick without testing
        // it first.
        if (!terra)
            return false;
        const auto point = ClientPositionExt::GetRandomPoint(terra->GetRect(), 0);
        return GoTo(nullptr, SceneComponentsExt::GetPositionOnTerra(point, SceneComponentsExt::NotOnTerra), state);
    }

    bool SimulyantProfile::GotoRandomCell(const TerraDataBehaviour* terra)
    {
        // Despite the name no grid cell is chosen: it is a random point of the land, always with
        // the state GotoPoint.
        return GotoRandomPoint(terra, Does::GotoPoint);
    }

    bool SimulyantProfile::GotoCell(const TerraPos& pos, int maxRadius)
    {
        const auto* cell = GlobalGridController::GetNearestCellForBuilding(pos, maxRadius);
        return cell && GoTo(nullptr, cell->Center, Does::GotoPoint);
    }

    bool SimulyantProfile::GotoOtherTerra()
    {
        std::vector<const TerraDataBehaviour*> ours;
        // Only neighbouring lands that exist and have ITC set are candidates. If there are none,
        // AnyOf yields null and GotoRandomPoint answers false.
        for (const auto& cell :
             PositionExt::MakeNearCoordsSetBorders(ClientPositionExt::GetMapPos(GetTransform().Position())))
            if (const auto* terra = ServerComponentsExt::GetTerra(cell); terra && terra->Data->ITC)
                ours.push_back(terra);
        return GotoRandomPoint(AnyOf(ours), Does::GotoTerra);
    }

    void SimulyantProfile::GotoAway()
    {
        agent_->Speed = SpeedRun;
        // With a load he skips the neighbouring lands. GoToRemove is also the way out when none of
        // them can be reached.
        if (Bagage || !GotoOtherTerra())
            GoToRemove();
    }

    // ---- buildings ----

    float SimulyantProfile::ReachOf(const Building& building)
    {
        constexpr float corner = 1.5F;
        // The reach grows with the building, as its middle cannot be walked on: size 1 gives 2.5,
        // size 3 gives 5.5.
        return static_cast<float>(building.GetSize()) * corner + 1;
    }

    // However far it is: who could not get there would stay for ever.
    void SimulyantProfile::GoToRemove()
    {
        // Normally he walks to the door of the landing, and only if that walk is refused is he
        // removed on the spot. One with an event goes there as GotoTerra and is kept even when
        // refused, so his message is not lost. The dead are left alone, since GotoPoint refuses
        // them too.
        if (auto* view = BuildingExt::GetView(*Buildings->Landing);
            view &&
            !GoTo(&view->GetDoor(), view->GetDoor().Position(), IsEvent() ? Does::GotoTerra : Does::GotoRemove,
                  ReachOf(*view->Building), true) &&
            !IsEvent() && State != Does::Death)
            Remove();
    }

    void SimulyantProfile::GoToBuilding(const Building& building, ESimulyantState state)
    {
        // Without a view there is no door to go to, and the call does nothing. A carrier or a
        // fetcher goes however far it is, because his errand depends on arriving.
        if (auto* view = BuildingExt::GetView(building))
            GoTo(&view->GetDoor(), view->GetDoor().Position(), state, ReachOf(building),
                 Bagage != nullptr || state == Does::GotoTake);
    }

    void SimulyantProfile::GotoRandomBuild()
    {
        const auto place = GetTransform().Position();
        auto building = AnyOf(BuildingList::I().Model->GetBuildings(ClientPositionExt::GetMapPos(place)));
        // The minimum below needs at least one element, so an empty list must end the method here.
        if (!building && Buildings->BuildingsList.empty()) // its land has just been lost
            return;
        // With no building on his own piece of land he takes the nearest of all. Squared distance
        // gives the same order without the root.
        if (!building)
            building = std::ranges::min(Buildings->BuildingsList, {}, [&](const auto& b)
                                        { return Vector3::SqrDistance(ServerComponentsExt::GetPosition(*b), place); });
        GoToBuilding(*building, Does::GotoBuilding);
    }

    // ---- things ----

    void SimulyantProfile::GotoTake(Transform& item)
    {
        GoTo(&item, item.Position(), Does::GotoTake);
    }

    void SimulyantProfile::GotoTrigger()
    {
        // A copy is filtered, for the original is the shared list of triggers. Empty entries must
        // be tested first, as the other conditions look inside the trigger.
        auto ripe = TerraTriggerController::Triggers;
        std::erase_if(ripe,
                      [](const auto& trigger)
                      {
                          return !trigger || trigger->TriggerGroup() != ETerraActiveElement::Usual ||
                                 !trigger->Trigger->IsGoldReady();
                      });
        if (const auto trigger = AnyOf(ripe))
            GotoTrigger(*trigger);
    }

    void SimulyantProfile::GotoTrigger(TerraTriggerController& trigger)
    {
        GoTo(&trigger.GetTransform(), trigger.GetTransform().Position(), Does::GotoTrigger);
    }

    void SimulyantProfile::GotoDestroy()
    {
        const auto* terra = ServerComponentsExt::GetTerra(GetTransform().Position());
        // Off any land the list is simply empty, and nothing happens further down.
        auto stones = terra ? terra->GetDestroyes() : std::vector<MeshRenderer*>();
        std::erase_if(stones, [](const auto* stone) { return !Tags::IsCube(*stone); });
        if (const auto* stone = AnyOf(stones))
            GotoDestroy(stone->GetObject());
    }

    void SimulyantProfile::GotoDestroy(Object& stone)
    {
        const auto box = stone.GetComponent<MeshRenderer>()->Box();
        // The goal is under the middle of the stone but at its lowest height, because the search
        // for a place on the mesh starts from this point and the centre of a tall stone would be
        // too far above the ground.
        GoTo(&stone.GetTransform(), {box.Center.X, box.Least().Y, box.Center.Z}, Does::GotoDestroy);
    }
}
