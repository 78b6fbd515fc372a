#pragma once

#include <functional>
#include <optional>

#include "client/battle/brains/EMoveType.h"
#include "common/terra/positions/MapPos.h"
#include "platform/navigation/NavAgent.h"
#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Common
{
    enum class EFraction : int;
    enum class EMob : int;
    struct Character;
    struct CombatProfile;
    struct MobType;
    struct PlayerAlly;
    struct TerraBoss;
}

namespace Trelvane::Client
{
    struct Person;
    struct SpawPointController;

    // The brain of every fighter whom no player leads. It sets the unit up, turns it to its target, and once a second
    // plans where to go. It starts no blows: it stops the unit, whose attack drivers then strike its main target.
    struct EnemyProfile : Component
    {
        static constexpr float MinMoveTime = 3; // seconds for which an order keeps light ones off

        bool IsBoss = false;
        bool IsRotateToTarget = true;
        bool IsRange = false;
        bool IsNoHide = false;             // never removed or fetched for being far away
        int MaxVisibleDistance = 25;       // from his owner; beyond it a follower gives up
        float MaxVision = 8;               // from his owner; within it he fights
        float NearVision = 3;              // from his owner; within it he rests
        float RegenerateMovePointTime = 3; // seconds for which he keeps the point from which he will attack
        EMoveType MoveType = EMoveType::NotMove;

        std::optional<MapPos> Terrain; // his home
        Vector3 BasePoint;             // his home, or where he was sent
        Link<Transform> Owner;         // whom he follows
        Link<SpawPointController> SpawnPoint;
        Link<Client::Person> Person;
        Link<NavAgent> Agent;        // none for those who never walk
        Ref<PlayerAlly> AllyCounter; // an ally's record in the profile
        Vector3 TargetPosition;      // of the last order
        float DistanceToOwner = 0;
        bool IsInited = false;
        bool IsInBattleMode = false; // he has a target

        std::function<void(EnemyProfile&)> OnFakeKill;  // a follower is lost far from his owner
        std::function<void(Vector3)> SetMovementTarget; // the movement command; flyers put in their own

        FIELDS_AFTER(Component, IsBoss, IsRotateToTarget, IsNoHide, MaxVisibleDistance, MaxVision, NearVision,
                     RegenerateMovePointTime, MoveType)

        // ---- set-up ----

        void Init(EMob type, const Ref<CombatProfile>& combat, EFraction fraction);
        void InitEnemy(const MobType& profile, int force, EFraction fraction);
        void InitBoss(const MobType& profile, const TerraBoss& boss); // a boss who holds land, or one of his men
        void InitDemon(const MobType& profile);
        void InitAlly(const Ref<PlayerAlly>& allyCounter);
        void InitSimul(const MobType& mob, Transform& landing); // a citizen who takes up arms
        void InitPlayer(const Ref<Character>& character, EFraction fraction);
        void AddForce(int terraForce, int nabeg);

        // ---- queries ----

        bool IsNotMoved() const { return MoveType == EMoveType::NotMove; }
        float GetFullLife() const;
        float GetCurrentLife() const;
        float GetDistanceToOwner();
        bool IsOutFromSpawnTerra() const;
        bool IsOnHomeTerra() const; // from which he has come
        bool IsFighting() const;    // not only after somebody whom he can't get at

        // ---- orders (EnemyProfileOrders.cpp) ----

        void SetMoveType(EMoveType move, Transform* owner);
        void SetMoveTypeNotMove();
        void SetMoveTypeFreeMove() { MoveType = EMoveType::FreeMove; }
        void SetMoveTypeMoveToOwner(Transform* owner);
        void SetMoveTypeFreeMoveToOwner(Transform* owner) { SetMoveTypeMoveToOwner(owner); }
        void SetMoveTypeDefendBase(Transform& landing);
        void SetMoveTypeWarpToBase(); // where he stands
        void SetMoveTypeWarpToBase(Vector3 basePoint, std::optional<MapPos> terra);
        void SetMoveTypeToPoint(Vector3 point);
        void SetMoveTypeToPointNoFight(Vector3 point);
        void SetMoveTypeToPointNoFightNoRandom(Vector3 point);

        void SetMovementTargetLight(Vector3 point);   // unless he has just had an order
        void SetMovementTargetNavmesh(Vector3 point); // a guard who has strayed goes home instead
        void SetMovementTargetForce(Vector3 point);
        void StopMove();
        void MoveToBasePoint();
        void MoveToBasePointIfOutOfTerra();
        void ForceSetToBasePoint();
        void ForceSetToBasePoint(bool isPlannedMove); // planned: he is fetched to his owner; else given up
        void TryAttackNow();

        // ---- coming, going and running away (EnemyProfileExits.cpp) ----

        void EnterAnimation(EMob type, bool enter, float time);
        void Activate();
        void Deactivate(bool destroy);
        void DeactivateEnemy(bool destroy, float time);
        void DeactivateEnemyAfter(bool destroy, float afterSeconds, float time);
        void RunGalop(Vector3 runPoint);

        // Until he is off the screen. It belongs on the hub, and ends with him: cut short behind another screen, it
        // would leave one who never fights nor goes.
        Routine TryRun(Vector3 runPoint, float interval);

        // Who starts these ends them with the brain, most simply by running them on it: mob.Run(mob.TryRun(home)).
        Routine DeactivateEnemyAfter(float afterSeconds, bool destroy);
        Routine TryRun(Vector3 to); // until he is far from the hero, or stuck
        Routine TryRunBugSpider(Vector3 runPoint, std::function<void()> stopRun);
        Routine TryRunBossLowHP(Vector3 runPoint, std::function<bool()> checkCastle, std::function<void()> stopRun,
                                float interval);
        Routine TryRunBossVozvratka();

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;

    private:
        void ChangeSize(const CombatProfile& combat);
        void ForgetTargets();
        void PlaceAt(Vector3 point);

        // The plans (EnemyProfilePlans.cpp).
        void Plan();
        void ReturnToGround();
        bool SearchingTarget(std::optional<MapPos> onlyInTerra);
        bool DoFight();
        bool MoveToEnemy();
        Vector3 GetPointNearTarget();
        void MoveToOwner();
        void MoveNearToOwner();
        void FreeMoveToOwner();
        void WarpToBase();
        void DefendBase();
        void Roam();
        void FreeMoveOnlyTerra();
        void DestroyNotNearToPlayer();

        void FromGround(bool enter, float time);
        Routine Bolt(Vector3 runPoint);
        void RunNear(Vector3 runPoint);
        Vector3 Position() const;
        bool IsOnScreen(float border) const;
        float SqrSpeed() const { return Agent ? Agent->Velocity().SqrLength() : 0; }

        Link<Client::Person> curTarget_; // as of the last search
        float nextSearchTime_ = 0;
        float nextMoveCommand_ = 0;
        float lastPointTime_ = -1000;
        float lastReach_ = -1000; // when he could last attack
        Vector3 lastPoint_;
        int plansWithoutGround_ = 0; // in a row
    };
}
