/*
 * Declares the panel of drones and allies, whose two Show methods can each redraw their own half.
 */
#pragma once

#include "client/ui/hud/MapPanel.h"
#include "client/ui/widgets/InfoImageController.h"
#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // The player's drones by colour and his allies by kind, each under their bar.
    struct ResourceInformerController : MapPanel
    {
        Required<Image> AllyProgressCount, AllyProgressOrder, DronProgressCount, DronProgressOrder;
        // Matched by index with the lists in the player's holding, so the order of rows in the
        // scene decides which entry each one shows.
        std::vector<Link<InfoImageController>> DronsInfo, AlliesInfo;
        Required<Button> AddDrones, AddAllies;

        FIELDS_AFTER(Component, AllyProgressCount, AllyProgressOrder, DronProgressCount, DronProgressOrder, DronsInfo,
                     AlliesInfo, AddDrones, AddAllies)

        void OnWake() override;
        void OnEnable() override;

        void ShowDrons();
        void ShowAllies();
    };
}
