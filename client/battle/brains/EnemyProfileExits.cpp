/*
 * Brings fighters in and takes them away: effects for coming and going, removal, and several ways
 * of running off. The runs are coroutines that order the unit to walk without fighting, then check
 * its speed, place or visibility at intervals until the run is over. Some end by removing the unit
 * through DeactivateEnemy, others hand over to the caller's stopRun or let the unit fight again.
 * Much can change during a wait, so what was true of the unit before it has to be asked again.
 */
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/InWorld.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/PlayerOptions.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/util/EnumsExtensions.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float LeavingSeconds = 0.5f;
        // The runs go on up to and including these limits, so it is the eleventh check at a
        // standstill that ends one and, for the constant below, the fifth at home.
        constexpr int MostStuck = 10; // checks at which he stands still, before he gives a run up
        constexpr int LongAtHome = 4; // checks at which he is on his home terra
    }

    void EnemyProfile::EnterAnimation(EMob type, bool enter, float time)
    {
        constexpr float effectSeconds = 5, shakeForce = 3;
        constexpr int shakeFrames = 50;

        // With the option off only the show is skipped; DeactivateEnemy still destroys the unit on
        // time.
        if (!PlayerOptions::I().ShowMobEnter)
            return;
        const auto group = EnumsExtensions::GetGroup(type);
        if (group == EPersonGoup::Bug || group == EPersonGoup::Boss || group == EPersonGoup::Fly)
            return FromGround(enter, time);
        if (group == EPersonGoup::Building)
            return;
        PrefabExt::ShowEffect(group == EPersonGoup::Demon ? EVisualEffect::PurpleBeamUp : EVisualEffect::SacredGround,
                              Position(), effectSeconds);
        if (group == EPersonGoup::CastleBoss && enter && CameraSystem::I)
            CameraSystem::I->Shake(shakeForce, shakeFrames);
    }

    void EnemyProfile::FromGround(bool enter, float time)
    {
        constexpr float geyserSeconds = 3, shakeDegrees = 50;

        if (!Agent)
            return;
        const float size = Person->Size;
        if (auto* geyser = PrefabExt::ShowEffect(EVisualEffect::Geyzer, Position(), geyserSeconds))
            geyser->GetTransform().SetScale(2 * size);
        // Off while the tweens handle the body, so that the agent doesn't move it as well. One who
        // is leaving doesn't get it back here.
        Agent->SetEnabled(false);
        auto& place = GetTransform();
        Tweens::ShakeRotation(place, time, Vector3::One * shakeDegrees);
        if (!enter)
            return;
        // Read before he is sunk: at ground height 4 and size 1.5 he starts at 2.5 and rises to 4.
        const float ground = place.Position().Y;
        place.Move({0, -size, 0});
        // He may be killed while rising, and a dead one must not get his agent back.
        Tweens::Move(place, EAxis::Y, ground, time).OnDone(this, [this] { Agent->SetEnabled(!Person->IsDead()); });
    }

    void EnemyProfile::Activate()
    {
        EffectsDb::ShowSpawnLight(Position());
        SetActive(true);
    }

    void EnemyProfile::Deactivate(bool destroy)
    {
        EffectsDb::ShowSpawnLight(Position());
        SetActive(false);
        if (destroy)
            DestroyObject();
    }

    void EnemyProfile::DeactivateEnemy(bool destroy, float time)
    {
        EnterAnimation(Person->Id, false, time);
        // The object outlives the effect by half a second: a time of 0.5 makes 1 in all.
        if (destroy)
            GetObject().Destroy(time + LeavingSeconds);
        AudioCollection::PlayBattleSound(GetObject(), AudioCollection::BugSet);
    }

    void EnemyProfile::DeactivateEnemyAfter(bool destroy, float afterSeconds, float time)
    {
        Delay(afterSeconds, [this, destroy, time] { DeactivateEnemy(destroy, time); });
    }

    Routine EnemyProfile::DeactivateEnemyAfter(float afterSeconds, bool destroy)
    {
        co_await Seconds{afterSeconds};
        DeactivateEnemy(destroy, LeavingSeconds);
    }

    // ---- running away ----

    namespace
    {
        constexpr float TurnSeconds = 0.2f;
    }

    void EnemyProfile::RunGalop(Vector3 runPoint)
    {
        // Otherwise OnFrame would go on turning him to his target while he runs from it.
        IsRotateToTarget = false;
        Person->StartGalop();
        StopMove();
        Tweens::LookAt(GetTransform(), {runPoint.X, Position().Y, runPoint.Z}, TurnSeconds);
    }

    // A moment of doubt, then he turns tail. From there on his agent keeps his face to the way.
    Routine EnemyProfile::Bolt(Vector3 runPoint)
    {
        // The routine may outlive the brain when something else runs it, so this link is asked
        // after each wait before a member is touched.
        const Link<EnemyProfile> self = this;
        co_await Seconds{1};
        if (self && !Person->IsDead())
            RunGalop(runPoint);
        // Lets the turn finish before the caller gives the order to walk.
        co_await Seconds{TurnSeconds};
        if (self)
            nextMoveCommand_ = 0; // a galloping unit makes no plans, so his one order must not be dropped
    }

    void EnemyProfile::RunNear(Vector3 runPoint)
    {
        constexpr float toMesh = 10;
        SetMoveTypeToPointNoFightNoRandom(GlobalGridController::GetNavMeshHit(runPoint, toMesh));
    }

    bool EnemyProfile::IsOnScreen(float border) const
    {
        return CameraSystem::IsInScreen(Position(), border);
    }

    bool EnemyProfile::IsOnHomeTerra() const
    {
        // False without a spawn point or its terra, so such a runner never counts as home and his
        // run has to end by another check.
        return SpawnPoint && SpawnPoint->Terra &&
               ClientPositionExt::IsOnLand(SpawnPoint->Terra->Data->GetPosition(), Position());
    }

    Routine EnemyProfile::TryRun(Vector3 runPoint, float interval)
    {
        const Link<EnemyProfile> self = this;
        co_await Bolt(runPoint);
        if (self)
            SetMoveTypeToPointNoFight(runPoint);
        do
            co_await InWorld(interval);
        while (self && IsOnScreen(0));
        if (self)
            DeactivateEnemy(true, LeavingSeconds);
    }

    Routine EnemyProfile::TryRun(Vector3 to)
    {
        constexpr float interval = 5, outOfSight = 30, standing = 0.1f;

        SetMoveTypeToPointNoFight(to);
        for (;;)
        {
            co_await Seconds{interval};
            if (!PlayerLinks::IsNear(Position(), outOfSight))
                co_return DeactivateEnemy(true, LeavingSeconds);
            // Squares are compared: below a speed of 0.1 he counts as stuck, and from then on may
            // fight on his way. Without an agent the speed is 0, so he is stuck at the first
            // check.
            if (SqrSpeed() < standing * standing)
                co_return SetMoveTypeToPoint(to);
        }
    }

    Routine EnemyProfile::TryRunBugSpider(Vector3 runPoint, std::function<void()> stopRun)
    {
        if (IsOnHomeTerra())
            co_return stopRun();
        RunGalop(runPoint);
        co_await Seconds{1};
        RunNear(runPoint);
        for (int stuck = 0; stuck <= MostStuck && !IsOnHomeTerra();)
        {
            co_await Seconds{1};
            // Only slow checks in a row count: one at speed 1 or more clears them, and each slow
            // one repeats the order.
            stuck = SqrSpeed() < 1 ? stuck + 1 : 0;
            if (stuck > 0)
                RunNear(runPoint);
        }
        stopRun();
    }

    Routine EnemyProfile::TryRunBossLowHP(Vector3 runPoint, std::function<bool()> checkCastle,
                                          std::function<void()> stopRun, float interval)
    {
        constexpr float recovered = 0.7f, arrived = 1, screenBorder = -5;

        co_await Bolt(runPoint);
        SetMoveTypeToPointNoFightNoRandom(runPoint);
        int stuck = 0, atHome = 0;
        do
        {
            // Both counts only grow in this run: checks at home or at a standstill add up even
            // when others lie between them.
            atHome += IsOnHomeTerra();
            if (SqrSpeed() < 1)
            {
                ++stuck;
                RunNear(runPoint);
            }
            co_await Seconds{interval};
            // Any one of these ends the run through stopRun; going off the screen ends the loop
            // without calling it.
            if (checkCastle() || atHome > LongAtHome || stuck > MostStuck || Person->GetHealthCoef() >= recovered ||
                Person->GetDistance(runPoint) <= arrived)
                co_return stopRun();
        } while (IsOnScreen(screenBorder));
    }

    Routine EnemyProfile::TryRunBossVozvratka()
    {
        constexpr float longestRun = 30;

        // Set before the turn, so that the 30 seconds cover the whole run. It removes him even if
        // he gets stuck in view and never reaches home.
        Dock::SetDelay(this, longestRun, [this] { DeactivateEnemy(true, LeavingSeconds); });
        const auto home = SpawnPoint && SpawnPoint->Terra ? SpawnPoint->Terra->GetTransform().Position() : BasePoint;
        co_await Bolt(home);
        RunNear(home);
        int atHome = 0;
        do
        {
            if (SqrSpeed() == 0)
                RunNear(home);
            co_await Seconds{1};
            // Here a check away from home starts the count again, so five in a row are needed, a
            // second apart.
            atHome = IsOnHomeTerra() ? atHome + 1 : 0;
        } while (atHome <= LongAtHome && IsOnScreen(0));

        DeactivateEnemy(true, LeavingSeconds);
    }
}
