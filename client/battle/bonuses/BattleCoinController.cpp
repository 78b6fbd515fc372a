/*
 * Init keeps the coin out of touch for half a second, then Drop throws it sideways, and the end of
 * that jump turns the collider on. A touch or the end of its lifetime removes it. OnStart and
 * OnDestroy keep its entry with PickUps in step with its life.
 */
#include "client/battle/bonuses/BattleCoinController.h"

#include "base/Records.h"
#include "client/battle/bonuses/PickUps.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "platform/maths/Chance.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(BattleCoinController)
    RESETS(Map, BattleCoinController::All)

    void BattleCoinController::Init(EBattleSkill coinType)
    {
        constexpr float lift = 0.5f, waitSeconds = 0.5f;

        // OnDestroy leaves All alone, so each new coin clears out the links of those that are
        // gone.
        RemoveDead(All);
        All.emplace_back(this);
        CoinType = coinType;
        Box->SetEnabled(false);
        GetTransform().Move(Vector3::Up * lift);
        Dock::SetDelay(this, waitSeconds, [this] { Drop(); });
    }

    void BattleCoinController::Drop()
    {
        const auto way = Chance::OnBall(RandomOffset);
        auto& place = GetTransform();
        Tweens::Jump(place, place.Position() + Vector3{way.X, 0, way.Z}, JumpHeight, JumpCount, JumpTime)
            .OnDone(this, [this] { Box->SetEnabled(true); });
        PickUps::Play(PickUps::DropSound);
        // The time counts from the start of the jump: with 10 and 1 seconds the coin can be
        // touched for about 9.
        GetObject().Destroy(LifeTime);
    }

    void BattleCoinController::OnStart()
    {
        PickUps::Offer(GetTransform());
    }

    void BattleCoinController::OnDestroy()
    {
        PickUps::Withdraw(GetTransform());
    }

    void BattleCoinController::OnTriggerEnter(Collider& other)
    {
        // CanTake is tested first, so a foreign toucher does not use up the coin; a second contact
        // before it is gone adds nothing.
        if (!PickUps::CanTake(other) || std::exchange(isTaken_, true))
            return;
        SpawnSystem::I->AddBattleCoin(CoinType);
        PickUps::Play(PickUps::TakeSound);
        DestroyObject();
    }
}
