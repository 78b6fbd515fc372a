#pragma once

#include <functional>

#include "client/chat/growth/LevelupTakeGroupController.h"
#include "client/tutorial/help/SimpleHelpController.h"
#include "client/ui/widgets/InfoImageController.h"

namespace Trelvane::Common
{
    enum class ELevelBonus : int;
}

namespace Trelvane::Client
{
    // The choice that a new level brings: one primary characteristic, and one of destiny, endurance and foresight.
    // Below it stands what the level opens.
    struct LevelupTakeController : Component
    {
        Required<LevelupTakeGroupController> Primaries, Dao;
        Required<Text> Title;
        Required<Object> RewardsRoot;
        Required<InfoImageController> RewardPrefab;
        Required<SimpleHelpController> Help; // a characteristic explained

        FIELDS_AFTER(Component, Primaries, Dao, Title, RewardsRoot, RewardPrefab, Help)

        std::function<void()> OnSelected; // after the server has taken the choice

        void Show();

        void OnEnable() override;

    private:
        void TryFinish();
        void ShowBonuses(int level);
        static InfoImage GetBonusInfo(ELevelBonus bonus, int level);
        void OnUpdateCharacter();
        void Finish();
    };
}
