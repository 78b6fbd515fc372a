#pragma once

#include "client/core/player/PlayerModel.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A display of the player's holding. The world's screen may be there before the map is, and outlives it.
    struct MapPanel : Component
    {
        FIELDS_AFTER(Component)

        static bool HasMap() { return PlayerModel::I->Terra && PlayerModel::I->TerraPlayer; }

    protected:
        // For OnEnable: draws now, with every new map, profile and language, and at each of these events; never without
        // a map.
        template <class Self, class... Events>
        void Follow(void (Self::*draw)(), Events&... events)
        {
            const auto redraw = [self = static_cast<Self*>(this), draw](const auto&...)
            {
                if (HasMap())
                    (self->*draw)();
            };
            Listen(GameEvents::OnMapGenerated, redraw);
            Listen(PlayerModel::I->OnUpdatePlayerProfile, redraw);
            Listen(PlayerOptionsExt::OnLanguage, redraw);
            (Listen(events, redraw), ...);
            redraw();
        }

        // What a gauge shows: 0 of nothing.
        static float Share(double part, double whole) { return whole > 0 ? static_cast<float>(part / whole) : 0; }
    };
}
