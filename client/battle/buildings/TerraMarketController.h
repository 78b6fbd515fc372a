#pragma once

#include "client/battle/buildings/BuildingBehaviour.h"

namespace Trelvane::Client
{
    struct EnemyProfile;

    // The market of a terra has a trader standing by, whose sign opens its shop.
    struct TerraMarketController final : BuildingBehaviour
    {
        Link<EnemyProfile> Marketer;

        FIELDS_AFTER(BuildingBehaviour)

        void AddTorgovec();
        void ShowOpenMarket();
        static void OpenMarket();

        void OnEnable() override;
        void OnDestroy() override;

    private:
        void OnLanded() override;
    };
}
