/*
 * Places the four neighbour panels around the cell of the map where the hero stands, anew in each
 * frame. OnFrame takes the hero's offset from the cell's centre and puts each side through one
 * lambda, which hides the panel or fills and moves it. A side shows when an attack comes from
 * there or the hero is near that edge.
 */
#include "client/socialmap/TerraWarInfosMover.h"

#include "base/Records.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/ClearOfPanels.h"
#include "client/ui/map/TerraWarInfoUI.h"
#include "platform/world/WorldPlace.h"

namespace Trelvane::Client
{
    RECORDS(TerraWarInfosMover)

    void TerraWarInfosMover::OnStart()
    {
        for (const auto& panel : {TopInfo, RightInfo, BottomInfo, LeftInfo})
            ClearOfPanels::Keep(*panel);
    }

    void TerraWarInfosMover::OnFrame()
    {
        // The centre is 15 from an edge, so with a TerraInfoDistance of 5 a panel shows once the
        // hero is more than 10 out towards it.
        constexpr float halfTerra = 15, beyond = 1.5f, height = 2.5f;
        constexpr float within = 3, aside = 4; // where nothing lies beyond, the words are about the hero's own land
        if (!GlobalMapGenerator2::Model || !GameEvents::IsPlayer || !ReverseAttackSystem::I)
            return;
        const auto cell = ClientPositionExt::GetMapPos(PlayerLinks::PlayerPosition);
        const auto centre = ClientPositionExt::GetCentrPos(cell), hero = PlayerLinks::PlayerPosition - centre;
        const auto attacks = ReverseAttackSystem::I->GetAttacksForTerra(cell);
        const auto follow = [&](TerraWarInfoUI& panel, int dx, int dy, bool isThreatened)
        {
            // Map rows grow against world Z, hence the minus: the bottom side, dy 1, points to Z
            // -1. Swapping X and Z gives the direction along the edge.
            const Vector3 out{static_cast<float>(dx), 0, static_cast<float>(-dy)}, along{out.Z, 0, out.X};
            if (!isThreatened && Vector3::Dot(hero, out) <= halfTerra - TerraInfoDistance)
                return panel.Hide(false);
            auto* frontier = ServerComponentsExt::GetTerra(MapPos(cell.X + dx, cell.Y + dy));
            panel.ShowHide(ServerComponentsExt::GetTerra(cell), frontier);
            const float slide = std::clamp(Vector3::Dot(hero, along), -MapSizeForWarInfo, MapSizeForWarInfo);
            // With a neighbour the panel stands 16.5 out and 2.5 above the hero; without one, 12
            // out, 4 to the side and at his height.
            const auto place = frontier ? out * (halfTerra + beyond) + along * slide + Vector3::Up * height
                                        : out * (halfTerra - within) + along * (slide + aside);
            panel.GetComponent<WorldPlace>()->Offset = centre + place + Vector3::Up * hero.Y;
        };
        follow(*LeftInfo, -1, 0, attacks.Left != nullptr);
        follow(*RightInfo, 1, 0, attacks.Right != nullptr);
        follow(*BottomInfo, 0, 1, attacks.Bottom != nullptr);
        follow(*TopInfo, 0, -1, attacks.Top != nullptr);
    }
}
