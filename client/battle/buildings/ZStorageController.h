#pragma once

#include <optional>

#include "client/battle/buildings/BuildingBehaviour.h"

namespace Trelvane::Client
{
    // A storage is never destroyed: it breaks open, and what a hostile one holds can then be taken.
    struct ZStorageController final : BuildingBehaviour
    {
        Required<Object> Full, Broken;
        bool IsEnemy = false;
        bool IsTaked = false;

        FIELDS_AFTER(BuildingBehaviour, Full, Broken, IsEnemy)

        bool IsLowHP() const;
        void SetEnemy();

    private:
        void OnLanded() override;
        void EverySecond() override;
        void OnHit(bool isFatal);
        void Broke();
        void RemoveTargets();
        void OfferLoot();

        bool isBroken_ = false;
        std::optional<int> whole_; // its layer before it broke
    };
}
