/*
 * Decides at each plan what he does next, according to MoveType. Most branches share one sequence:
 * SearchingTarget picks curTarget_ and sets IsInBattleMode, DoFight halts him if he can strike
 * from here, and otherwise GetPointNearTarget gives a point to approach. Without a target he goes
 * back to his base, to his owner, or roams. DoFight and GetPointNearTarget rely on the search made
 * just before them in the same plan.
 */
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/Detector.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/player/Times.h"
#include "common/terra/buildings/Building.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float LargestBuilding = 9; // across
    }

    // A push may end in a rock, a building may come down around him, or a capsule stay closed on him. Where he has no
    // ground he obeys no order.
    void EnemyProfile::ReturnToGround()
    {
        constexpr int patience = 5; // plans: a door opens, and who was pushed slides on

        const bool isLost = Agent && Agent->IsEnabled() && !Agent->IsOnMesh();
        // One plan on the mesh clears the count. Five lost plans in a row are tolerated and the
        // sixth warps him; if that fails, each further plan tries again. A count above zero also
        // means that Agent exists.
        plansWithoutGround_ = isLost ? plansWithoutGround_ + 1 : 0;
        if (plansWithoutGround_ > patience && !IsNotMoved() && Person->Id != EMob::Marketer)
            Agent->Warp(GlobalGridController::GetNavMeshHit(Position(), LargestBuilding));
    }

    void EnemyProfile::Plan()
    {
        constexpr float audibleSpeed = 0.3f;

        // Comes before the orders, since SetMovementTargetForce ignores anyone who is off the
        // mesh.
        ReturnToGround();

        // Both sides are squared, which spares a square root: 0.3 becomes 0.09.
        if (SqrSpeed() > audibleSpeed * audibleSpeed)
            AudioCollection::PlayBattleSound(GetObject(), AudioCollection::BugMove, AudioCollection::BugMoveDistance());

        switch (MoveType)
        {
        case EMoveType::NotMove:
            // The result of DoFight is not needed, as he does not approach a target he cannot
            // reach. An empty Terrain leaves the search unbounded.
            if (SearchingTarget(Terrain))
                DoFight();
            return;
        case EMoveType::MoveToOwner: return MoveToOwner();
        // The check for distance comes last because it may destroy him.
        case EMoveType::WarpToBase: WarpToBase(); return DestroyNotNearToPlayer();
        case EMoveType::FreeMove: MoveToEnemy(); return DestroyNotNearToPlayer();
        case EMoveType::ToPoint:
            // He fights on the way and takes up the walk again when no target is left. The light
            // order keeps this from being sent at each plan.
            if (!MoveToEnemy())
                SetMovementTargetLight(BasePoint);
            return;
        // No search runs for this order, so the battle flag has to be cleared here. The forced
        // move can be repeated at each plan, because it returns early while he is already on his
        // way to the same point.
        case EMoveType::ToPointNoFight: IsInBattleMode = false; return SetMovementTargetForce(BasePoint);
        case EMoveType::DefendBase: return DefendBase();
        case EMoveType::StayToBase: return;
        case EMoveType::FreeMoveOnlyTerra: return FreeMoveOnlyTerra();
        case EMoveType::FreeMoveToOwner:
        case EMoveType::MoveToPlayer: return FreeMoveToOwner();
        }
        // Every case above returns, so only a value outside the listed ones arrives here.
        throw std::out_of_range("no such move type: " + std::to_string(ToNumber(MoveType)));
    }

    bool EnemyProfile::SearchingTarget(std::optional<MapPos> onlyInTerra)
    {
        const auto& combat = *Person->CombatProfile;
        Detector::FindEnemy(Person, IsRange, combat.Common.Vision.GetValue(), nullptr,
                            onlyInTerra ? &*onlyInTerra : nullptr);
        // The main target must be chosen by priority before MainPerson and MainTarget are read.
        Person->TargetsList->SetPriorityMainTarget(combat.Priority);
        curTarget_ = Person->TargetsList->MainPerson();
        // A land's own plant or mine strikes nobody and stands long: to go on against it keeps no battle open.
        const bool isOfTheLand = curTarget_ && curTarget_->Building &&
                                 curTarget_->Building->Building->GetGroupType() == EBuildingGroup::Terras;
        // Notes the last time the target could be struck from where he stood. A target out of
        // reach leaves the old time, though it still sets IsInBattleMode below.
        if (const auto* target = Person->TargetsList->MainTarget(); target && target->AllowAnyAttack() && !isOfTheLand)
            lastReach_ = Times::TimeFromStartup;
        // Assigns the flag and returns it: true means that curTarget_ is set and callers may use
        // it.
        return IsInBattleMode = curTarget_;
    }

    // Stops him if he can attack from where he is.
    bool EnemyProfile::DoFight()
    {
        const auto* target = Person->TargetsList->MainTarget();
        // Who attacks in motion is not halted by a target within range; he walks on until a melee
        // attack is allowed. Here he is only stopped, and no blow is struck.
        if (!target || !target->AllowAnyAttack() || (Person->CombatProfile->AttackInMove && !target->AllowMeleeAttack))
            return false;
        StopMove();
        return true;
    }

    // True says that there is a target, whether he stopped or walked, so callers turn to their
    // other errands only on false.
    bool EnemyProfile::MoveToEnemy()
    {
        if (!SearchingTarget(std::nullopt))
            return false;
        if (!DoFight())
            SetMovementTarget(GetPointNearTarget());
        return true;
    }

    // On a random side of the target, so that a pack surrounds it.
    Vector3 EnemyProfile::GetPointNearTarget()
    {
        // The point is kept for a while, even if the target moves. A new random side at each plan
        // would make him turn back and forth instead of arriving.
        if (Times::TimeFromStartup - lastPointTime_ <= RegenerateMovePointTime)
            return lastPoint_;
        lastPointTime_ = Times::TimeFromStartup;
        const auto& combat = *Person->CombatProfile;
        // A boss may carry a gun and be told to close in all the same.
        const float distance = !IsRange              ? combat.Attack.AttackDistance.GetValue()
                               : combat.AttackInMove ? combat.GetAttackDistance()
                                                     : combat.RightHand.RangeAttackRange.GetValue() / 2;
        return lastPoint_ = ClientPositionExt::OnUnitCircle(curTarget_->Position(), distance);
    }

    void EnemyProfile::MoveToOwner()
    {
        // With less way than this left he counts as arrived and may get a new point. Until then he
        // keeps his path, because each call of MoveNearToOwner draws another random one.
        constexpr float arrived = 1;

        // He comes beside the hero, who may be in the capsule, and a building may come down around him.
        // A trader, whose owner is his market, stays in it.
        if (Agent && Agent->IsEnabled() && !Agent->IsOnMesh() &&
            !(Owner && Owner->GetComponent<BuildingFrontController>()))
            Agent->Warp(GlobalGridController::GetNavMeshHit(Position(), LargestBuilding));
        const float distance = GetDistanceToOwner();
        // Asked before MaxVision, whose branch would also take someone this far away. The call
        // does not move him: with false it ends in OnFakeKill.
        if (distance > static_cast<float>(MaxVisibleDistance) && !IsNoHide)
            return ForceSetToBasePoint(false);
        if (distance > MaxVision ||
            (!IsNoHide && Owner && !ClientPositionExt::IsOnOneLand(Position(), Owner->Position())))
        {
            IsInBattleMode = false; // or who finds no way back would keep the hero's battle open
            return MoveNearToOwner();
        }

        if (SearchingTarget(std::nullopt))
        {
            if (!DoFight())
                SetMovementTargetForce(GetPointNearTarget());
        }
        else if (distance > NearVision && Agent && Agent->IsOnMesh() &&
                 (Agent->IsStopped || !Agent->HasPath() || Agent->RemainingDistance() < arrived))
            MoveNearToOwner();
    }

    void EnemyProfile::MoveNearToOwner()
    {
        // Points on another land than the owner's are drawn again. If all five miss, he gets no
        // order in this plan.
        constexpr int tries = 5;
        constexpr float leastRadius = 3, mostRadius = 5, toMesh = 1;

        if (!Owner)
            return;
        const auto owner = Owner->Position();
        for (int i = 0; i < tries; ++i)
        {
            const auto point =
                ClientPositionExt::InsideUnitCircle(owner, Chance::Source().Between(leastRadius, mostRadius));
            if (!ClientPositionExt::IsOnOneLand(point, owner))
                continue;
            // The first point on the right land settles it: with no mesh within 1 of it he stays
            // put, and no other is tried.
            if (Vector3 onMesh; GlobalGridController::GetNavMeshHit(point, onMesh, toMesh))
                SetMovementTarget(onMesh);
            return;
        }
    }

    void EnemyProfile::FreeMoveToOwner()
    {
        // A forced move has already put nextMoveCommand_ ahead by MinMoveTime, so the wait after
        // it is double. Were that 2, a move at 10 would set 12 and he would think again at 14.
        if (MoveToEnemy() || Times::TimeFromStartup < nextMoveCommand_ + MinMoveTime)
            return;
        nextMoveCommand_ = Times::TimeFromStartup;
        if (GetDistanceToOwner() > NearVision)
            MoveNearToOwner();
    }

    void EnemyProfile::WarpToBase()
    {
        // Read before the search overwrites it, so that he is sent home when a fight ends and not
        // at every idle plan.
        const bool wasFighting = IsInBattleMode;
        if (!SearchingTarget(Terrain))
        {
            if (wasFighting)
                MoveToBasePoint();
            return;
        }
        // Asked before the land is checked: a target he can strike from here is fought even if it
        // stands outside.
        if (DoFight())
            return;
        if (Terrain && !ClientPositionExt::IsOnLand(*Terrain, curTarget_->Position()))
            MoveToBasePoint();
        else
            SetMovementTargetLight(GetPointNearTarget());
    }

    void EnemyProfile::DefendBase()
    {
        constexpr float wounded = 0.5f, healingDistance = 5, healing = 0.05f;

        // Below half health he seeks the capsule, if there is one. At 8 away he walks there and
        // looks for no enemy in this plan; at 4 away he regenerates and then fights or roams as
        // usual.
        if (const auto landing = Person->GetHealthCoef() < wounded ? PlayerModel::I->Landing() : nullptr)
        {
            const auto capsule = ServerComponentsExt::GetPosition(*landing);
            if (Person->GetDistance(capsule) > healingDistance)
                return SetMovementTarget(capsule);
            Person->Regen(healing);
        }
        if (!MoveToEnemy())
            Roam();
    }

    // Seven times in a hundred he thinks of somewhere to go.
    void EnemyProfile::Roam()
    {
        constexpr int anyTerra = 0, aroundOwner = 1, toHero = 2, lastToEnemy = 6;
        constexpr float ownerRadius = 4;

        // 0 leads to a player's terra, 1 to the owner, 2 to the hero and 3 to 6 to an enemy; from
        // 7 up he stays where he is.
        const int whim = Chance::Source().Next(100);
        if (whim == anyTerra)
        {
            if (const auto terras = GlobalMapGenerator2::I->GetPlayerTerras(); !terras.empty())
                SetMovementTarget(Chance::Source().Pick(terras)->GetRandomPointForMob());
        }
        else if (whim == aroundOwner)
            SetMovementTarget(ClientPositionExt::OnUnitCircle(Owner ? Owner->Position() : BasePoint, ownerRadius));
        else if (whim == toHero)
            SetMovementTarget(PlayerLinks::PlayerPosition);
        else if (whim <= lastToEnemy)
        {
            const auto* enemy = PersonList::I().GetNearestEnemy(Position(), Person->GetEFraction(), false);
            // If the nearest enemy is a predator he stays, and no farther one is looked for.
            if (enemy && enemy->GetEFraction() != EFraction::Predator)
                SetMovementTarget(enemy->Position());
        }
    }

    void EnemyProfile::FreeMoveOnlyTerra()
    {
        // Bound to the land under his feet at this moment, not to Terrain, so the limit moves
        // along with him.
        if (!SearchingTarget(ClientPositionExt::GetMapPos(Position())) || DoFight())
            return;
        const auto point = GetPointNearTarget();
        const auto* terra = ServerComponentsExt::GetTerra(point);
        // The point beside a target can lie across the border. Rather than step off the map or
        // onto the player's land, he gives the target up.
        if (!terra || terra->GetFraction() == EFraction::Player)
            return ForgetTargets();
        SetMovementTarget(point);
    }

    // Mobs whom the hero has left behind cost nothing: their terra brings new ones when he returns.
    void EnemyProfile::DestroyNotNearToPlayer()
    {
        constexpr float mobDistance = 20, bossDistance = 40;

        // These are kept at any distance; without a spawn point, for one, nothing here would
        // answer for bringing him back.
        if (IsNoHide || !SpawnPoint || SpawnPoint->ReverseAttack || Person->Id == EMob::BossPirat ||
            Person->Id == EMob::BossPirat2)
            return;
        // At 30 away an ordinary mob is destroyed while a boss remains.
        if (PlayerLinks::GetDistance(Position()) > (IsBoss ? bossDistance : mobDistance))
            DestroyObject();
    }
}
