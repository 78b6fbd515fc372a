/*
 * Keeps allies as links to EnemyProfile, the type that serves mobs too, and frames their fight
 * with a start and a finish.
 */
#pragma once

#include <vector>

#include "base/Ref.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct PlayerAlly;
}

namespace Trelvane::Client
{
    struct EnemyProfile;

    // Leads the allies of one hero.
    struct AllyControlSystem : Platform::Component
    {
        std::vector<Platform::Link<EnemyProfile>> Allies;

        // Allies is not named here, so the list holds nothing beyond Component.
        FIELDS_AFTER(Component)

        void StartBattle();
        void FinishBattle();
        bool IsAnyAllyInBattle() const;
        void SpawnAlly(const Ref<Common::PlayerAlly>& ally);
    };
}
