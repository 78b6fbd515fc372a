#pragma once

#include "client/lobby/rewards/BattleResultWindow.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Lootbox;
    struct VictoryPrize;
}

namespace Trelvane::Client
{
    struct LootboxItemController;
    struct TextButtonController;

    // An open box: the player buys its prizes with its award points, and gets gold for the points that he keeps. What
    // he has chosen is sent when the window goes, however that happens.
    struct LootboxUIController : BattleResultWindow
    {
        Required<Image> CenterMan;
        Required<Text> Title, BlackCoinValue, BlackCoinValue2, XPCoinValue, XPCoinValue2, GoldCoinValue, GoldCoinValue2,
            PrizeMoney, SpentBlack, HelpText, GetItText, BuyAPCost, BuyAPCount, DelayText, DelayTitle, MasteryValue,
            LuckValue, MutualValue;
        Required<Object> ButtonsRoot;
        Required<Button> ExpandButton, CloseButton, DelayButton;
        Required<Rectangle> LootRoot;
        Required<LootboxItemController> LootItemPrefab;
        Required<TextButtonController> LootTakeArtefactButtonPrefab;
        float MoneyChangeTime = 1;

        FIELDS_AFTER(BattleResultWindow, CenterMan, Title, BlackCoinValue, BlackCoinValue2, XPCoinValue, XPCoinValue2,
                     GoldCoinValue, GoldCoinValue2, PrizeMoney, SpentBlack, HelpText, GetItText, BuyAPCost, BuyAPCount,
                     DelayText, DelayTitle, MasteryValue, LuckValue, MutualValue, ButtonsRoot, ExpandButton,
                     CloseButton, DelayButton, LootRoot, LootItemPrefab, LootTakeArtefactButtonPrefab, MoneyChangeTime)
        OPERATIONS(&LootboxUIController::OnCloseClick, &LootboxUIController::BuyAP)

        std::vector<Link<LootboxItemController>> Items;
        Link<LootboxItemController> GoldItem;

        void OnDisable() override;

        void Init(const Ref<Lootbox>& prize);
        void Show();
        void SetNewAwardPoints(int ap);
        void SetNewGold();
        void OnNeedUnselectSelectOnes();
        void OnExpandButtonClick() override;
        void OnBlinkFinihed() override;
        void OnCloseClick();
        void PutOff(); // something more urgent has come: he chooses after it
        void BuyAP();
        void StartCollectAnim();
        void ShowLootDelay();
        void ShowTakeArtefact();

    private:
        struct Choice
        {
            std::vector<int> Ids;
            int Spent = 0; // award points
        };

        Choice Count() const;
        void LayOutCards();
        void AddItem(const VictoryPrize& item, int cost);
        void TakeArtefact(LootboxItemController& card);
        void Hide();
        void AskForOtherBoxes();

        Ref<Lootbox> prize_;               // none once it is sent or put aside
        int prevGold_ = 0, prevBlack_ = 0; // what the counters showed last
        int artefacts_ = 0;                // that the player has left
        bool hasExpanded_ = false;
        bool isTaken_ = false; // the window is on its way out
    };
}
