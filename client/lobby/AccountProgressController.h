#pragma once

#include "client/lobby/ProgressController.h"

namespace Trelvane::Client
{
    // The lasting rewards of the account: survivors come sooner for enemies, loot is richer for buildings.
    struct AccountProgressController : Component
    {
        Link<ProgressController> LandsProgress, GoldProgress;
        Link<Text> LeagueText, RewardsText;       // what is reached
        Link<Text> LeagueTopText, RewardsTopText; // what comes next

        FIELDS_AFTER(Component, LandsProgress, GoldProgress, LeagueText, RewardsText, LeagueTopText, RewardsTopText)

        void Show() { SetActive(true); }

        void OnEnable() override;

    private:
        void Redraw();
    };
}
