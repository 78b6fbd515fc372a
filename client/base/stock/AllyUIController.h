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
        static inline bool IsAllySwitherOpened = false; // all cells show how many fight

        Ref<PlayerAlly> AllyCount; // whom the line has; none in an empty one
        const MobType* AllyType = nullptr;
        Event<AddAllyButtonController&> OnNeedAllySelect;
        Event<const MobType&> OnNeedOpenTrain;
        Required<Platform::Button> ButtonAddAlly, ButtonRemoveAlly, ButtonTrainAlly;
        Required<Image> ImageForm; // a star in the colour of his present form

        FIELDS_AFTER(FormCellController, ButtonAddAlly, ButtonRemoveAlly, ButtonTrainAlly, ImageForm)
        OPERATIONS(&AddAllyButtonController::ButtonAllyClick, &AddAllyButtonController::TrainAllyClick,
                   &AddAllyButtonController::AddAllyClick, &AddAllyButtonController::RemoveAllyClick)

        void SetMyAllyState(const Ref<PlayerAlly>& ally, bool canAdd);
        void SetTrainAllyState(const MobType& kind, bool canTrain);
        void ShowSwitcher(bool open);

        void ButtonAllyClick() { OnNeedAllySelect(*this); }
        void TrainAllyClick() { OnNeedOpenTrain(*AllyType); }
        void AddAllyClick();
        void RemoveAllyClick();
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
        OPERATIONS(&AllyUIController::ShowMyAllies, &AllyUIController::OnListClick, &AllyUIController::OpenAllySwitcher,
                   &AllyUIController::ExpandStatsClick)

        void ShowMyAllies();
        void ShowSelectAlly(int line);
        void ShowBuyAlly(const AddAllyButtonController& button);
        void UpdateAllyView();
        void OnListClick();
        void OpenAllySwitcher(); // or closes it
        void ExpandStatsClick(); // all groups of figures together

        void OnEnable() override;

    private:
        void AddButtons(int count);
        void SwitchView(ViewE view);
        void OnSelectAlly(AddAllyButtonController& button);
        void OnTrainAlly(const MobType& kind);
        void ShowAllyStack();
        void ShowTrade(bool resetValue);
        void ShowAbilities(const MobType& kind, const PlayerAlly* ally);

        PoolInstancer<EMob, Image> allyStackImages_;
        int _trainForSlotNumber = 0; // the line that a new kind will take
        EMob _traded{};              // whom the slider buys and sells
    };
}
