#pragma once

#include "client/base/stock/FormCellController.h"
#include "client/ui/PoolInstancer.h"
#include "common/terra/holding/PlayerAllies.h"

namespace Trelvane::Client
{
    struct OverviewStatRow;

    // A form of an ally, with the buttons that send him into battle; or a kind that can be trained.
    struct AddAllyButtonController : FormCellController
    {
        static inline bool IsAllySwitherOpened = false;

        Required<Platform::Button> ButtonAddAlly, ButtonRemoveAlly, ButtonTrainAlly;
        Required<Image> ImageForm; // a star in the colour of his present form

        FIELDS_AFTER(FormCellController, ButtonAddAlly, ButtonRemoveAlly, ButtonTrainAlly, ImageForm)

        void SetMyAllyState(const PlayerAlly* ally, bool canAdd); // none: the line is empty
        void SetTrainAllyState(const MobType& kind, bool canTrain);
    };

    // The lines of allies: whom to train, their forms, how many fight, and buying and selling them.
    struct AllyUIController : Component
    {
        enum class ViewE
        {
            MyAllies,
            SelectAlly,
            BuyAlly
        };

        ViewE CurrentView = ViewE::MyAllies;
        std::vector<Link<AddAllyButtonController>> Buttons;
        Required<Object> Root, MinViewRoot, FullViewRoot, StatView, CloseButton, AllyGrid, AllyStack, MeltRoot,
            TradeRoot;
        Required<Object> BlockedLine1, BlockedLine2;
        Required<AddAllyButtonController> AllyButtonPrefab;
        Required<Image> AllyImagePrefab;
        Required<Text> AllyNameText;
        Required<OverviewStatRow> SwordRow, GunRow, StaffRow, ArmorRow, EnduranceRow, ForesightRow;

        FIELDS_AFTER(Component, Root, MinViewRoot, FullViewRoot, StatView, CloseButton, AllyGrid, AllyStack, MeltRoot,
                     TradeRoot, BlockedLine1, BlockedLine2, AllyButtonPrefab, AllyImagePrefab, AllyNameText, SwordRow,
                     GunRow, StaffRow, ArmorRow, EnduranceRow, ForesightRow)
        OPERATIONS(&AllyUIController::ShowMyAllies, &AllyUIController::OnListClick, &AllyUIController::OnSwitcherClick,
                   &AllyUIController::ExpandStatsClick)

        void ShowMyAllies();
        void ShowSelectAlly(int line);
        void ShowBuyAlly(const Ref<PlayerAlly>& ally, bool isCurrentForm);
        void UpdateAllyView();
        void OnListClick();
        void OnSwitcherClick();
        void ExpandStatsClick(); // all groups of figures together

        void OnEnable() override;

    private:
        void SwitchView(ViewE view);
        void ShowAllyStack();
        void ShowAbilities(const MobType& kind, const PlayerAlly* ally);

        PoolInstancer<EMob, Image> allyStackImages_;
    };
}
