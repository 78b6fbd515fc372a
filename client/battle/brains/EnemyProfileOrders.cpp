/*
 * Turns an order into the state that later plans read, and carries out the moves. The SetMoveType
 * methods store MoveType together with BasePoint, Terrain or Owner, and those that send him to a
 * point also start the walk at once. A walk usually passes SetMovementTargetLight, which drops it
 * if the last one was too recent, and then the replaceable SetMovementTarget.
 * SetMovementTargetForce tells the agent, sends the move to Multiplayer and notes when the next
 * light order may pass.
 */
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/server/Multiplayer.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/player/Times.h"

namespace Trelvane::Client
{
    void EnemyProfile::SetMoveType(EMoveType move, Transform* owner)
    {
        // All three orders to follow someone are stored as MoveToOwner, so MoveType can differ
        // from the order given.
        switch (move)
        {
        case EMoveType::NotMove: return SetMoveTypeNotMove();
        case EMoveType::MoveToOwner:
        case EMoveType::FreeMoveToOwner: return SetMoveTypeMoveToOwner(owner);
        case EMoveType::WarpToBase: return SetMoveTypeWarpToBase();
        case EMoveType::FreeMove: return SetMoveTypeFreeMove();
        // The place is copied, so he does not follow an owner who walks on. With no owner he holds
        // the spot where he stands.
        case EMoveType::ToPoint: return SetMoveTypeToPoint(owner ? owner->Position() : Position());
        case EMoveType::ToPointNoFight: return SetMoveTypeToPointNoFight(owner ? owner->Position() : Position());
        case EMoveType::DefendBase: return SetMoveTypeDefendBase(owner ? *owner : GetTransform());
        case EMoveType::MoveToPlayer: return SetMoveTypeMoveToOwner(PlayerLinks::PlayerTransform);
        // An order without a case leaves the former MoveType in force.
        default: Log::Error("SetMoveType: " + NameOf(move), EColor::Mobs);
        }
    }

    void EnemyProfile::SetMoveTypeNotMove()
    {
        MoveType = EMoveType::NotMove;
        StopMove();
    }

    void EnemyProfile::SetMoveTypeMoveToOwner(Transform* owner)
    {
        Owner = owner;
        MoveType = EMoveType::MoveToOwner;
    }

    void EnemyProfile::SetMoveTypeDefendBase(Transform& landing)
    {
        BasePoint = landing.Position();
        Terrain = ClientPositionExt::GetMapPos(BasePoint);
        Owner = &landing;
        MoveType = EMoveType::DefendBase;
    }

    void EnemyProfile::SetMoveTypeWarpToBase()
    {
        SetMoveTypeWarpToBase(Position(), std::nullopt);
    }

    void EnemyProfile::SetMoveTypeWarpToBase(Vector3 basePoint, std::optional<MapPos> terra)
    {
        BasePoint = basePoint;
        // A given land wins over the one under the base point, so he can be bound to a land other
        // than that of his base.
        Terrain = terra.value_or(ClientPositionExt::GetMapPos(basePoint));
        MoveType = EMoveType::WarpToBase;
    }

    // The fields are set before the walk, because MoveToBasePoint reads BasePoint. If the walk is
    // dropped as too early, Plan orders it again from BasePoint.
    void EnemyProfile::SetMoveTypeToPoint(Vector3 point)
    {
        BasePoint = point;
        MoveType = EMoveType::ToPoint;
        MoveToBasePoint();
    }

    void EnemyProfile::SetMoveTypeToPointNoFight(Vector3 point)
    {
        ForgetTargets();
        BasePoint = point;
        MoveType = EMoveType::ToPointNoFight;
        MoveToBasePoint();
    }

    void EnemyProfile::SetMoveTypeToPointNoFightNoRandom(Vector3 point)
    {
        ForgetTargets();
        BasePoint = point;
        MoveType = EMoveType::ToPointNoFight;
        SetMovementTargetLight(point);
    }

    // Both go together: curTarget_ is taken from the list's main person and would otherwise
    // outlast it.
    void EnemyProfile::ForgetTargets()
    {
        Person->TargetsList->Clear();
        curTarget_ = nullptr;
    }

    void EnemyProfile::SetMovementTargetLight(Vector3 point)
    {
        // An early order is dropped, not queued. Were MinMoveTime 2, a move made at 10 would block
        // light orders until 12.
        if (Times::TimeFromStartup >= nextMoveCommand_)
            SetMovementTarget(point);
    }

    void EnemyProfile::SetMovementTargetNavmesh(Vector3 point)
    {
        // Only a WarpToBase mob who has left his land is turned back: any point asked for is then
        // replaced by BasePoint.
        const bool hasStrayed =
            MoveType == EMoveType::WarpToBase && Terrain && !ClientPositionExt::IsOnLand(*Terrain, Position());
        SetMovementTargetForce(hasStrayed ? BasePoint : point);
    }

    void EnemyProfile::SetMovementTargetForce(Vector3 point)
    {
        // Compared with a squared distance, so points closer than about 0.55 count as the same.
        constexpr float sqrSamePlace = 0.3f;

        if (IsNotMoved() || Person->IsDead() || !Agent || !Agent->IsOnMesh())
            return;
        TargetPosition = point;
        // One who has stopped for a fight still has his old way, and must be told to go on.
        if (!Agent->IsStopped && Vector3::SqrDistance(Agent->Destination(), point) < sqrSamePlace)
            return;
        // Reached only by a real change of course, so a repeated order neither postpones the next
        // one nor sends another message.
        nextMoveCommand_ = Times::TimeFromStartup + MinMoveTime;
        SceneComponentsExt::MoveToLazy(*Agent, point);
        Multiplayer::I().SendMove(*Person, point, false);
    }

    void EnemyProfile::StopMove()
    {
        if (Agent && Agent->IsOnMesh())
            Agent->IsStopped = true;
    }

    void EnemyProfile::MoveToBasePoint()
    {
        constexpr float spread = 5;
        SetMovementTargetLight(ClientPositionExt::InsideUnitCircle(BasePoint, spread));
    }

    void EnemyProfile::MoveToBasePointIfOutOfTerra()
    {
        if (!IsOutFromSpawnTerra())
            return;
        MoveToBasePoint();
        if (MoveType != EMoveType::WarpToBase)
            return;
        ForgetTargets();
        Log::Error("MoveToBasePointIfOutOfTerra: " + Name(), EColor::Mobs);
    }

    void EnemyProfile::ForceSetToBasePoint()
    {
        if (IsNotMoved())
            return;
        StopMove();
        PlaceAt(BasePoint);
    }

    void EnemyProfile::ForceSetToBasePoint(bool isPlannedMove)
    {
        constexpr float nearOwner = 3;

        StopMove();
        IsInBattleMode = false;
        if (!isPlannedMove)
        {
            if (OnFakeKill)
                OnFakeKill(*this);
        }
        else if (GetDistanceToOwner() > MaxVision)
        {
            // Shown before he is moved, so the light marks the place he leaves.
            EffectsDb::ShowSpawnLight(Position());
            PlaceAt(ClientPositionExt::InsideUnitCircle(Owner->Position(), nearOwner));
        }
    }

    // The agent is asked first; the transform is set directly if he has no agent, is off the mesh,
    // or the warp is refused.
    void EnemyProfile::PlaceAt(Vector3 point)
    {
        if (!Agent || !Agent->IsOnMesh() || !Agent->Warp(point))
            GetTransform().SetPosition(point);
    }

    void EnemyProfile::TryAttackNow()
    {
        constexpr float reach = 2;

        // The search must come first: curTarget_ may be used only after it has returned true.
        if (SearchingTarget(std::nullopt) && Person->GetDistance(*curTarget_) < reach)
            DoFight();
    }
}
