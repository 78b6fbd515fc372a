/*
 * Turns the number of collected items into boxes piled up on the map. The stacks share one static
 * list, which a stack joins when it starts and leaves when it is destroyed. A start deals the
 * boxes out anew: the total goes from ShowCollections through ShowCount to ShowBoxes, which
 * rebuilds the pile of a single stack.
 */
#include "client/battle/buildings/BonusBoxController.h"

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "common/player/Player.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(BonusBoxController)
    RESETS(Run, BonusBoxController::BonusBoxes)

    void BonusBoxController::OnStart()
    {
        BonusBoxes.emplace_back(this);
        ShowCollections();
    }

    void BonusBoxController::OnDestroy()
    {
        std::erase_if(BonusBoxes, [this](const auto& stack) { return !stack || stack == this; });
    }

    void BonusBoxController::ShowCollections()
    {
        constexpr int itemsInBox = 8;

        if (!BonusBoxes.empty())
            ShowCount(PlayerModel::I->Player->Collections.CountAll() / itemsInBox);
    }

    void BonusBoxController::ShowCount(int count)
    {
        // Earlier stacks fill up first and the rest passes on: 40 over three stacks gives 17, 17
        // and 6. When nothing is left, the later ones get 0.
        for (const auto& stack : BonusBoxes)
        {
            const int here = std::clamp(count, 0, MaxCount);
            stack->ShowBoxes(here);
            count -= here;
        }
    }

    // Layers of two by three, each across the one below.
    void BonusBoxController::ShowBoxes(int count)
    {
        constexpr int inLayer = 6;
        constexpr float length = 0.9f, width = 0.57f, height = 0.55f;

        // Count starts at -1, so a first call with 0 still gets through and builds the one box of
        // an empty stack.
        if (count == Count)
            return;
        Count = std::clamp(count, 0, MaxCount);
        GetObject().DestroyChildren();
        // The bound is inclusive: 0 gives one box, and 17 gives 18, three full layers.
        for (int i = 0; i <= Count; ++i)
        {
            const int layer = i / inLayer, place = i % inLayer;
            // Box 9 is place 3 of layer 1: along is 0.45 and across is 0, and as the layer is
            // turned, it lands at (0, 0.55, 0.45).
            const float along = (static_cast<float>(place % 2) - 0.5f) * length,
                        across = static_cast<float>(place / 2 - 1) * width;
            const bool isTurned = layer % 2 == 1;
            const Vector3 offset{isTurned ? across : along, static_cast<float>(layer) * height,
                                 isTurned ? along : across};
            Clone(BoxPrefab, {.Parent = &GetObject(),
                              .Position = GetTransform().Position() + offset,
                              .Rotation = Quaternion::Euler(0, isTurned ? 90 : 0, 0)});
        }
    }
}
