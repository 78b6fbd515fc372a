/*
 * Sends mobs from this object's position at even intervals, set up with the fraction, health
 * display and movement chosen in the fields. Spawn runs once from the start and ends after the
 * last wave.
 */
#include "client/tutorial/scene/MobSpawnController.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"

namespace Trelvane::Client
{
    RECORDS(MobSpawnController)

    Routine MobSpawnController::Spawn()
    {
        const Seconds pause{static_cast<float>(Delay)};
        co_await pause;
        auto* terra = ServerComponentsExt::GetTerra(GetTransform().Position());
        SpawPoint = terra ? terra->SpawnPoint() : SpawnSystem::I->FirstSpawnPoint();
        // With the defaults, mobs come at 10, 20, 30, 40 and 50 seconds. The link is tested before
        // each wave, so the row ends early if the spawn point goes. A wave that yields no mob
        // still counts.
        for (int wave = 0; wave < SpawnWaves && SpawPoint; ++wave)
        {
            if (auto* mob = SpawPoint->InstantiateMob(GetTransform().Position(), Mob, Force))
            {
                mob->Person->SetFraction(Fraction);
                mob->Person->SetIsShowHealth(ShowHealth);
                mob->SetMoveType(MoveType, Target);
                mob->IsNoHide = NotHide;
            }
            co_await pause;
        }
    }
}
