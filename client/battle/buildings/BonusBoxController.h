#pragma once

#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A stack of boxes that shows how much the player has collected.
    struct BonusBoxController : Component
    {
        static constexpr int MaxCount = 17;
        static inline std::vector<Link<BonusBoxController>> BonusBoxes;

        Required<Object> BoxPrefab;
        int Count = -1; // nothing is shown yet

        FIELDS_AFTER(Component, BoxPrefab)

        static void ShowCollections();
        static void ShowCount(int count); // spread over all stacks
        void ShowBoxes(int count);        // and one more

        void OnStart() override;
        void OnDestroy() override;
    };
}
