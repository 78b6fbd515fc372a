/*
 * Lets the boss of a pit out once, by a check made every second. A delayed set-up finds and
 * prepares the spawn point of the terra above, and the frame handler waits for that link, so
 * without it no boss comes.
 */
#include "client/battle/bosses/PitBossSpawnHelper.h"

#include "base/Records.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSphereController.h"
#include "client/core/Dock.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"

namespace Trelvane::Client
{
    RECORDS(PitBossSpawnHelper)

    void PitBossSpawnHelper::OnStart()
    {
        constexpr float settlingSeconds = 5, waveDelta = 20;

        second_ = FrameSkiper(1);
        Dock::SetDelay(this, settlingSeconds,
                       [this]
                       {
                           auto* terra = GetComponentAbove<TerraDataBehaviour>();
                           if (!terra || !(spawnPoint_ = terra->SpawnPoint()))
                               return;
                           spawnPoint_->Init(*terra, 1, 0, waveDelta, nullptr);
                       });
    }

    void PitBossSpawnHelper::OnFrame()
    {
        // The countdown stands after the timer check so that it falls once a second, not once a
        // frame. From 300 it reaches 0 at the 300th check, and from then on distance no longer
        // matters.
        if (!second_.Frame() || (--ToSpawnTimer >= 1 && PlayerLinks::GetDistance(*this) >= Distance) || !spawnPoint_ ||
            !spawnPoint_->BossSphere)
            return;
        SetEnabled(false);
        if (spawnPoint_->BossState != EBossState::Killed) // the pit was emptied a short while ago
            spawnPoint_->SpawnBoss(*spawnPoint_->BossType, spawnPoint_->BossSphere->GetTransform().Position());
    }
}
