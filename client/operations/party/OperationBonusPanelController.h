#pragma once

#include "client/operations/party/OperationBonusController.h"
#include "client/ui/PoolInstancer.h"

namespace Trelvane::Common
{
    struct PlayerBonus;
}

namespace Trelvane::Client
{
    // A place for bonuses of parties. Those that a party has stand on its own panel.
    struct OperationBonusPanelController : Component
    {
        static inline Link<OperationBonusPanelController> I;

        Required<OperationBonusController> BonusPrefab;
        Required<Rectangle> BonusRoot;

        FIELDS_AFTER(Component, BonusPrefab, BonusRoot)

        PoolInstancer<PlayerBonus, OperationBonusController> ButtonsOperationBonus;

        void ShowBonus() {}

        void OnWake() override { I = this; }
    };
}
