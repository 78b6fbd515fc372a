#pragma once

#include <vector>

#include "common/player/rewards/BattleResult.h"
#include "platform/objects/Component.h"
#include "platform/physics/Collider.h"
#include "platform/physics/ContactHandlers.h"
#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    // A coin that a kill drops. It jumps out, and counts for the battle's result when the player's side touches it.
    struct BattleCoinController : Component, ITriggerHandler
    {
        static inline std::vector<Link<BattleCoinController>> All; // of this battle

        Required<Collider> Box;
        float LifeTime = 10; // seconds from its jump on
        int JumpCount = 1;
        float JumpTime = 1;
        float JumpHeight = 1;
        float RandomOffset = 1; // how far it jumps at most
        EBattleSkill CoinType = EBattleSkill::Gold;

        FIELDS_AFTER(Component, Box, LifeTime, JumpCount, JumpTime, JumpHeight, RandomOffset)

        void Init(EBattleSkill coinType);

        void OnStart() override;
        void OnDestroy() override;
        void OnTriggerEnter(Collider& other) override;

    private:
        void Drop();

        bool isTaken_ = false;
    };
}
