/*
 * Sends a hero across the map, puts him at places and brings him out of the capsule.
 * SetMovementTarget stores an order and hands it to the nav agent; Walk and AskForWay then follow
 * how the agent gets on, and LookAround handles the change from one terra to the next. Respawns
 * and resets end in PutAt, which sets the transform and the agent together. RunOut is a routine
 * over many frames that calls LeaveCapsule until he is out, so he has to be placed at the capsule
 * before it starts.
 */
#include <cmath>
#include <numbers>

#include <fmt/format.h>

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/battle/props/LifeIndicator.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/BossEventController.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/Multiplayer.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/navigation/EnemyPointerController.h"
#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/navigation/PathShowerSystem.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/FogOfWar.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerrainDataDescription.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/Navigation.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        const AnimatorName DirectionName("Direction");

        // Of a squared length, so about 0.45 on the ground.
        constexpr float ArrivedSqrDistance = 0.2f;
        constexpr float DirectionDamping = 0.1f;
        constexpr float OthersLoadWait = 0.2f;
        constexpr int Waves = 3;
        constexpr float FirstWave = 5, WaveInterval = 20;
        // Added to the height of the places PutAt gets, and also how far ahead of him the spawn
        // light shows.
        constexpr float AboveGround = 0.2f;
        constexpr float HighestPlace = 19; // above it there was no ground
        constexpr int Sides = 8;           // on which he looks for a way
        constexpr float TurnOutOfCapsule = 150, SecondsOutOfCapsule = 2;
    }

    // Where he stands something may have been built meanwhile.
    static void StepOffBuilding(NavAgent& hero)
    {
        constexpr float largest = 9; // across, of a building

        // With no mesh within that reach he stays where he is.
        if (hero.IsEnabled() && !hero.IsOnMesh())
            if (const auto beside = Navigation::Nearest(hero.GetTransform().Position(), largest))
                hero.Warp(*beside);
    }

    // Side 0 lies along +Z and side 2 along +X, in steps of 45 degrees; the height stays that of
    // the place.
    static Vector3 Beside(Vector3 place, int side, float distance)
    {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(side) / Sides;
        return place + Vector3{std::sin(angle), 0, std::cos(angle)} * distance;
    }

    // Tries up to eight ways, each aimed 10 metres off, and measures where they end. A way that
    // breaks off after 6 metres is enough to count as free, for its goal may itself be blocked.
    static bool IsShutIn(Vector3 place)
    {
        constexpr float room = 5; // metres: who gets so far away has a way of his own

        for (int side = 0; side < Sides; ++side)
            if (const auto way = Navigation::FindPath(place, Beside(place, side, 2 * room));
                way.IsFound() && Vector3::Distance(place, way.Corners.back()) > room)
                return false;
        return true;
    }

    // What has landed may close the last gap between rocks and walls, with him behind it. He goes to the nearest place
    // from which he gets where he is sent.
    static bool TryLeaveGap(NavAgent& hero, Vector3 target)
    {
        constexpr float widest = 9;

        const auto here = hero.GetTransform().Position();
        // The cheap questions come first: IsShutIn may cost eight searches, and who has a complete
        // way needs none of them.
        if (!hero.IsOnMesh() || hero.Path().IsComplete || !IsShutIn(here))
            return false;
        // Rings from 1 to 9 metres with eight places each, so 72 at most, the nearest ring first.
        // If the target can't be reached from outside either, no place passes and he is not moved.
        for (float distance = 1; distance <= widest; ++distance)
            for (int side = 0; side < Sides; ++side)
                if (const auto place = Navigation::Nearest(Beside(here, side, distance), 0.5F);
                    place && !IsShutIn(*place) && Navigation::FindPath(*place, target).IsComplete)
                    return hero.Warp(*place);
        return false;
    }

    // For another player's hero this only stores the order and moves the agent; ring, path,
    // message and sound belong to the local one.
    void PlayerOriginal::SetMovementTarget(Vector3 target, EMoveState type)
    {
        MoveState = type;
        if (target == Vector3::Zero)
            target = Agent->NextPosition();
        // Stored even if the agent is off the mesh and gets no order below, because Walk reads the
        // goal from here and can give it again.
        mTarget_ = target;
        // Has to come before the move, which is skipped for an agent off the mesh.
        if (IsLocalPlayer)
            StepOffBuilding(*Agent);
        if (Agent->IsOnMesh())
            SceneComponentsExt::MoveToPriority(*Agent, target);
        if (!IsLocalPlayer)
            return;
        // He now stands somewhere else, so the order is given again from there.
        if (TryLeaveGap(*Agent, target))
            SceneComponentsExt::MoveToPriority(*Agent, target);

        if (RTSTarget::I && RTSTarget::I->TargetEnemyLife)
            RTSTarget::I->TargetEnemyLife->LifeRingImage->Tint =
                type == EMoveState::ToDoubleTarget ? Color::Magenta : Color::Red;
        Detector->StopAutoRun();
        if (PathShowerSystem::I)
            PathShowerSystem::I->SetPath(*Agent);
        // The target as replaced above: an order to stay is sent as the place where he stays, not
        // as zero.
        Multiplayer::I().SendMove(*Person, target, true);
        // LeaveCapsule orders with ToClick too, so his way out is heard as well.
        if (type == EMoveState::ToClick)
            AudioCollection::GameMoveStart();
    }

    void PlayerOriginal::Walk()
    {
        Person->SetMovement(0);
        // The flag is used up even if the other conditions fail, so the order is repeated once at
        // most.
        if (std::exchange(goesOn_, false) && Agent->IsOnMesh() &&
            (MoveState == EMoveState::ToClick || MoveState == EMoveState::ToJoystik))
            SceneComponentsExt::MoveToPriority(*Agent, mTarget_); // his agent has forgotten the way
        AskForWay();
        auto& place = GetTransform();
        // Before the first order the way is zero: he counts as arrived and the direction below is
        // 0. Height is dropped, or a goal on a slope would never seem reached.
        auto way = mTarget_ == Vector3::Zero ? Vector3::Zero : mTarget_ - place.Position();
        way.Y = 0;

        // An order is also over when he has come as near as he can, and when the stick was let go.
        const bool isAtEnd = way.SqrLength() < ArrivedSqrDistance ||
                             (Agent->IsOnMesh() && (Agent->IsStopped || !Agent->HasPath() ||
                                                    Agent->RemainingDistance() < ArrivedSqrDistance));
        // The other states outlast the arrival and are left as they are.
        if (isAtEnd && (MoveState == EMoveState::ToClick || MoveState == EMoveState::ToJoystik))
            MoveState = EMoveState::No;
        // The angle of the way in his own axes: 0 is straight ahead, and a goal along his local X
        // gives about 1.57. It matters when he faces an enemy and walks another way.
        const auto local = place.DirectionToLocal(way);
        Person->CurAnimator->SetFloat(DirectionName, std::atan2(local.X, local.Z), DirectionDamping);

        const Client::Person* watched = Detector->CurrentTarget();
        // The main target is watched only when there is no current one, and only within his
        // vision.
        if (const auto* main = Detector->MainTarget();
            !watched && main && Person->GetDistance(*main) <= Detector->Vision)
            watched = main;
        const bool isWatching = watched && Person->IsRotateToTarget && !Person->IsBlocked();
        // Just one of the two may turn him, the agent along the way or RotateSmooth towards the
        // enemy; together they would pull against each other.
        Agent->Turns = !isWatching;
        if (isWatching)
            SceneComponentsExt::RotateSmooth(place, watched->GetTransform(), RotateSpeed);
    }

    bool PlayerOriginal::IsOnHisWay() const
    {
        constexpr float arrived = 0.5F;

        return Agent->HasPath() && !Agent->IsStopped && Agent->RemainingDistance() > arrived;
    }

    // Citizens and allies who have come to rest in a narrow place would hold him up for ever: a moment later they step
    // aside. In a fight nobody does.
    void PlayerOriginal::AskForWay()
    {
        constexpr float patience = 0.4F, asking = 3, progress = 0.5F, nearer = 0.3F;

        const auto place = GetTransform().Position();
        const float now = Times::TimeFromStartup;
        const bool isOnHisWay = IsOnHisWay();
        const auto* target = Detector->CurrentTarget();
        const bool isFighting = target && (Person->AllowedAttackType != EAttackType::Melee ||
                                           Person->TargetInMeleeArea(*target)); // else he has yet to get to him
        // Who is carried back does move: the rest of his way tells. Only the stick gives him a new goal in each frame.
        const float left = isOnHisWay ? Agent->RemainingDistance() : 0;
        // With the same goal, what is left has to shrink by more than 0.3: from 6.0, 5.6 counts
        // and 5.8 doesn't. With a new goal the two lengths can't be compared, so the distance from
        // the place he was held at decides.
        const bool getsOn = Agent->Destination() == heldGoal_ ? left < heldLeft_ - nearer
                                                              : Vector3::Distance(place, heldAt_) > progress;
        // Any progress sets the marks and the clock anew. Without it the marks stay, and after 0.4
        // seconds each further call pushes the end of the asking to three seconds from then.
        if (!isOnHisWay || isFighting || getsOn)
        {
            heldAt_ = place;
            heldGoal_ = Agent->Destination();
            heldLeft_ = left;
            heldSince_ = now;
        }
        else if (now - heldSince_ > patience)
            asksUntil_ = now + asking;
        // The asking outlasts the hold, so he doesn't give it up with his first free step; a fight
        // suspends it at once.
        if (now < asksUntil_ && !isFighting)
            Agent->Priority = 0;
    }

    // ---- terras ----

    void PlayerOriginal::LookAround()
    {
        const auto position = GetTransform().Position();
        const auto cell = ClientPositionExt::GetMapPos(position);
        // Has to be asked before the next line stores the cell, or no cell would ever be new.
        const bool isNewCell = IsEnterInNewTerra(cell);
        playerCurrentTerrain_ = cell;
        if (!IsLocalPlayer)
        {
            // Another player's hero only gets the land around him loaded; fog, spawn points and
            // pointer follow the local one.
            if (isNewCell && GlobalMapGenerator2::I)
                GlobalMapGenerator2::I->Run(GlobalMapGenerator2::I->LoadNearbyTerrains(cell, OthersLoadWait, false));
            return;
        }

        if (FogOfWar::I)
            FogOfWar::I->RevealMap(position);
        const Link<TerraDataBehaviour> terra = ServerComponentsExt::GetTerra(cell);
        // Comes before EnterInNewTerra, so the terra he has left is dropped before the new one is
        // added. During a battle the list is left alone.
        if (!PlayerLinks::IsBattle)
            LeaveVisitedTerras(terra);
        if (isNewCell)
        {
            EnterInNewTerra(cell, terra);
            PlayerLinks::EnterInNewTerra();
        }
        if (Pointer)
        {
            Pointer->FindTarget();
            LifeIndicatorRoot->SetActive(Pointer->Target);
        }
        // On every look, not just on entry, so a spawn point that is made later gets switched on
        // too.
        if (terra && !terra->Data->ITC && terra->MadeSpawnPoint())
            terra->MadeSpawnPoint()->SetEnabled(true);
    }

    // Keeps the terra he is on and those with an owner; links to terras that are gone are dropped
    // too. A dropped one counts as unvisited, so on his return EnterInNewTerra sets up its spawn
    // point again.
    void PlayerOriginal::LeaveVisitedTerras(const TerraDataBehaviour* current)
    {
        std::erase_if(visitedTerras_,
                      [current](TerraDataBehaviour* terra)
                      {
                          if (terra && (terra == current || !terra->Data->Owner.empty()))
                              return false;
                          if (auto* spawnPoint = terra ? terra->MadeSpawnPoint() : nullptr)
                              spawnPoint->Clear(false);
                          return true;
                      });
    }

    // The stored cell starts at (-1, -1), so his first cell on the map is new as well.
    bool PlayerOriginal::IsEnterInNewTerra(const MapPos& newCoo) const
    {
        return newCoo.X != playerCurrentTerrain_.X || newCoo.Y != playerCurrentTerrain_.Y;
    }

    void PlayerOriginal::EnterInNewTerra(const MapPos& newCoo, TerraDataBehaviour* curTerra)
    {
        // While a terra is in the list, walking out and in again doesn't start its waves anew.
        if (curTerra && !curTerra->Data->ITC &&
            std::ranges::find(visitedTerras_, curTerra, &Link<TerraDataBehaviour>::Get) == visitedTerras_.end())
        {
            visitedTerras_.emplace_back(curTerra);
            if (auto* spawnPoint = curTerra->SpawnPoint())
                spawnPoint->Init(*curTerra, Waves, FirstWave, WaveInterval, nullptr);
        }
        if (curTerra && !GlobalMapGenerator2::Model->IsChapter()) // a chapter has its own words for him
            BossEventController::Discover(curTerra->Boss);
        if (GlobalMapGenerator2::I)
            GlobalMapGenerator2::I->SetPlayerPosition(newCoo);
    }

    // ---- places and returns ----

    void PlayerOriginal::ResetPlayerPosition()
    {
        if (const auto landing = PlayerModel::I->Landing())
            PutAt(ServerComponentsExt::GetPosition(*landing));
    }

    void PlayerOriginal::ResetPlayerPosition(Vector3 position)
    {
        // Tested before PutAt lifts him: a height of 19 passes and becomes 19.2. Anything higher
        // is logged and replaced by the landing, and without a landing he isn't moved.
        if (position.Y <= HighestPlace)
            return PutAt(position);
        Log::Error(fmt::format("ResetPlayerPosition: ({0}, {1}, {2}) => capspos", position.X, position.Y, position.Z));
        ResetPlayerPosition();
    }

    // Also while the agent is off, or there is no mesh yet.
    void PlayerOriginal::PutAt(Vector3 position)
    {
        position.Y += AboveGround;
        // An order from before must not be taken up again from the new place.
        goesOn_ = false;
        GetTransform().SetPosition(position);
        if (Agent && Agent->IsEnabled() && IsActive())
            Agent->Warp(position);
        // Read back from the transform, after the agent has had its say.
        if (IsLocalPlayer)
            PlayerLinks::SetPlayerPosition(GetTransform().Position());
    }

    void PlayerOriginal::Respawn(bool effect)
    {
        Respawn(GetTransform().Position(), effect);
    }

    void PlayerOriginal::Respawn(Vector3 respawnPosition, bool effect)
    {
        // Object and agent go on first, because PutAt warps only an enabled agent of an active
        // hero.
        SetActive(true);
        Agent->SetEnabled(true);
        ResetPlayerPosition(respawnPosition);
        MoveState = EMoveState::No;
        if (effect)
            EffectsDb::ShowSpawnLight(GetTransform().Position() + GetTransform().Forward() * AboveGround);
        Person->Respawn(effect);
    }

    void PlayerOriginal::RespawnAtBase()
    {
        const auto landing = PlayerModel::I->Landing();
        Respawn(landing ? ServerComponentsExt::GetPosition(*landing) : GetTransform().Position(), true);
        // Only after the respawn: RunOut ends its watch as soon as he isn't at the capsule.
        RunOutFromCapsule(1);
        AudioCollection::PlayerRebearth();
    }

    void PlayerOriginal::RunOutFromCapsule(float delay)
    {
        // Two routines at once would both order him about. The stopped one never clears
        // IsInCapsule, but the new one sets it and clears it at its end.
        runningOut_.Stop();
        runningOut_ = FrameLoop::Hub().Run(RunOut(this, delay));
    }

    // Takes a link, not a bare pointer, since he may be gone after any wait; that is why it is
    // tested after each of them.
    Routine PlayerOriginal::RunOut(Link<PlayerOriginal> hero, float delay)
    {
        const auto isLandReady = [] { return !LocalNavMeshBuilder::I || LocalNavMeshBuilder::I->IsSettled(); };
        const auto setInside = [hero](bool isInside)
        {
            if (!hero)
                return;
            hero->IsInCapsule = isInside;
            hero->Person->Outline();
            hero->Person->ShowHealth();
        };
        setInside(true);
        co_await Seconds{delay};
        co_await Until{[hero, isLandReady] { return !hero || isLandReady(); }};
        if (hero)
            hero->LeaveCapsule();

        // A page, a question or a blow that comes now stops him in the door.
        constexpr float patience = 1;
        // The second of patience runs only while he could walk and doesn't. Being off, dead, on
        // his way or on unsettled land pushes it forward, so he isn't sent again too early.
        float lastStep = Times::TimeFromStartup;
        while (hero && hero->IsAtCapsule())
        {
            const float now = Times::TimeFromStartup;
            if (!hero->IsActive() || hero->Person->IsDead() || !isLandReady() || hero->IsOnHisWay())
                lastStep = now;
            else if (now - lastStep > patience)
            {
                lastStep = now;
                hero->LeaveCapsule();
            }
            co_await NextFrame{};
        }
        setInside(false);
    }

    // One radius for his own check and for that of everybody, so the capsule doesn't shut on
    // someone who still counts as inside.
    static bool IsInside(Vector3 place, Vector3 capsule)
    {
        constexpr float door = 2.5F; // from its middle

        return ClientPositionExt::IsEqualXZ(place, capsule, door);
    }

    bool PlayerOriginal::IsAtCapsule() const
    {
        const auto landing = PlayerModel::I->Landing();
        // Without a landing he is never at the capsule, which also ends the loop in RunOut.
        return landing && IsInside(GetTransform().Position(), ServerComponentsExt::GetPosition(*landing));
    }

    static bool IsAnybodyInside(Vector3 capsule)
    {
        // Allies who were sent away after a fight are off, each by himself, and behind a page so is the whole world.
        const auto isInside = [capsule](const auto& person)
        {
            return person && !person->Building && !person->IsDead() && person->GetObject().IsActiveSelf() &&
                   IsInside(person->Position(), capsule);
        };
        return std::ranges::any_of(PersonList::I().All, isInside);
    }

    void PlayerOriginal::OpenCapsule(BuildingFrontController& capsule, const Lifetime& guest,
                                     std::function<void()> leave)
    {
        // Copied, because the wait below belongs to the guest and shouldn't need the capsule
        // itself.
        const auto place = capsule.GetTransform().Position();
        // He leaves after two seconds even if no mesh has been found by then.
        const auto isOpen = [place, latest = Times::TimeFromStartup + SecondsOutOfCapsule]
        { return Navigation::Nearest(place, 0.5F) || Times::TimeFromStartup > latest; };
        Navigation::SetObstacles(capsule.GetObject(), false);
        Dock::DoWhen(guest, isOpen, std::move(leave));
        // Belongs to the capsule, not to the guest, so it shuts even if he is gone. The obstacles
        // return only on a try that finds nobody inside.
        Dock::DoWhen(&capsule, SecondsOutOfCapsule,
                     [view = &capsule]
                     {
                         // Others may still come out, and some go back through it.
                         if (IsAnybodyInside(view->GetTransform().Position()))
                             return false;
                         Navigation::SetObstacles(view->GetObject(), true);
                         return true;
                     });
    }

    void PlayerOriginal::LeaveCapsule()
    {
        const auto landing = PlayerModel::I->Landing();
        auto* view = landing ? BuildingExt::GetView(*landing) : nullptr;
        if (!view)
            return;
        // Taken before the wait, as he is set back to it when the capsule is open.
        const auto position = GetTransform().Position();
        GetTransform().TurnAbout(Vector3::Up, TurnOutOfCapsule);
        const float tolerance = PlayerModel::TutorialStep() < ETutorialStep::T03CapHelp ? 2 : 1;
        // Near the middle he is let out in any case. Farther off only if he stands still inside:
        // at 1.8 with a tolerance of 1 the capsule opens for him, but if he is walking he is left
        // to it.
        if (!ClientPositionExt::IsEqualXZ(position, view->GetTransform().Position(), tolerance) &&
            (IsOnHisWay() || !IsAtCapsule()))
            return;

        OpenCapsule(*view, this,
                    [this, position]
                    {
                        if (!ClientPositionExt::IsEqualXZ(GetTransform().Position(), position, 1)) // he was sent away
                            return;
                        // The warp puts the agent on the fresh mesh, without which the order would
                        // not move him. From the middle the goal lies 4 away, well beyond the door
                        // at 2.5.
                        Agent->Warp(position);
                        SetMovementTarget(position + WayOutOfCapsule, EMoveState::ToClick);
                    });
    }
}
