#pragma once

#include "common/timers/FrameSkiper.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct SpawPointController;

    // In the model of a pit: lets its boss out when the hero comes near, or after five minutes.
    struct PitBossSpawnHelper : Component
    {
        float Distance = 25;
        int ToSpawnTimer = 300; // seconds left

        FIELDS_AFTER(Component, Distance, ToSpawnTimer)

        void OnStart() override;
        void OnFrame() override;

    private:
        Link<SpawPointController> spawnPoint_; // none until the terra has settled
        FrameSkiper second_;
    };
}
