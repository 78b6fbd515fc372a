#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/player/bonuses/EBonus.h"
#include "common/terra/ApostateLevel.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // One rung of the hunt for apostates, with what it brings.
    struct ApostateLevelController : Component
    {
        Required<Image> Ico, Fon, Lock;
        Required<Text> Level;
        Required<Image> RewardsPrefab;
        Required<Object> RewardsRoot;
        PoolInstancer<EBonus, Image> Rewards;

        FIELDS_AFTER(Component, Ico, Fon, Lock, Level, RewardsPrefab, RewardsRoot)

        void Show(const ApostateLevel& level, Color color);
    };

    // All of them, the present one in its own colour.
    struct DialogLevelsController : Component
    {
        std::vector<Link<ApostateLevelController>> Levels;
        Color Activ = Color::White, Passiv = Color::Gray;

        FIELDS_AFTER(Component, Levels, Activ, Passiv)

        void Show(int lvl);
    };
}
