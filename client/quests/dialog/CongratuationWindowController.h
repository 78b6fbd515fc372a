#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Daylik;
    struct DialogEffect;
    struct Lootbox;
}

namespace Trelvane::Client
{
    // The reward that is promised or was won, and how the giver now thinks of the player.
    struct CongratuationWindowController : Component
    {
        Required<Image> RewardImage;
        Required<Text> RewardText;
        Required<Image> Background;
        Required<Text> RewardTitle;
        Required<Image> PrizeOk, PrizeOff, Loot, LootKey;
        Required<Text> LootText;
        Required<Image> TrastImage;
        Required<Text> TrastText;
        Ref<Sprite> Good, Bad, Neutral, GoodFon, BadFon, NeutralFon;
        bool Complete = false; // the quest on show is done

        FIELDS_AFTER(Component, RewardImage, RewardText, Background, RewardTitle, PrizeOk, PrizeOff, Loot, LootKey,
                     LootText, TrastImage, TrastText, Good, Bad, Neutral, GoodFon, BadFon, NeutralFon)

        void Show(const Daylik& daylik);
        void Show(const DialogEffect& effect);
        void ShowTrast(const DialogEffect* trast); // none: nothing has changed
        void ShowReward(const DialogEffect* effect);
        void ShowRewardBox(const Ref<Sprite>& box, bool fly); // to the loot button once the view is gone
        void ShowLootImage(const Lootbox* loot);
        void Hide();

    private:
        void ShowTask(const DialogEffect& task);
    };
}
