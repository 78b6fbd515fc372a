#pragma once

#include "client/lobby/rewards/LootboxItemController.h"
#include "common/player/bonuses/BonusType.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/PlayerBonus.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // The row of one bonus: how many the player holds, what another costs, and the button that uses one.
    struct BonusItemController : LootboxItemController
    {
        Required<Text> Price2Text, ItemSpecText, ActivateText, AboutText;
        Required<Image> Price2Image;
        Required<Button> SelectButton, CollectionButton;

        FIELDS_AFTER(LootboxItemController, Price2Text, ItemSpecText, ActivateText, AboutText, Price2Image,
                     SelectButton, CollectionButton)

        const BonusType* Bonus = nullptr;

        void Init(const BonusType& bonusCost);
        void ShowPlayerBonusInfo(const PlayerBonus& pb);
        void ShowCost(const PlayerBonus& pb);
        void ShowTimeLeft();
        bool IsPyramidUsed(const PlayerBonus& pb); // whether one can be used now
        void OnSelectButtonClick();

        void OnWake() override;

    private:
        bool CheckCooldown(EBonus bonus);
        void Buy();
        void SendUse();
        void UsePiramida();

        int cost_ = 0;
    };
}
