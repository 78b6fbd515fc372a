#pragma once

#include "common/player/craft/ShieldProgress.h"
#include "platform/interface/Image.h"
#include "platform/time/Tween.h"

namespace Trelvane::Common
{
    struct BaseEquipment;
}

namespace Trelvane::Client
{
    // The prizes of craft quests on the closed shield. When a side is full, the next screen waits until its prize is
    // taken.
    struct ShieldProgressController : Component
    {
        struct Side
        {
            Link<Object> Cells; // a child for each
            Link<Image> Back;   // the shadow of its prize
            Link<Object> Cover; // is tapped to take it
            Link<Image> Prize;

            FIELDS(Cells, Back, Cover, Prize)
        };

        Link<Object> MainWindow, EffectUI;
        std::vector<Side> Sides; // by SideE

        Link<Object> QuestReward;    // of the quest that was just won
        Link<Object> LastAddedPrize; // the cell into which that has yet to fly
        bool IsPrizeAwaits = false;

        FIELDS_AFTER(Component, MainWindow, EffectUI, Sides)
        OPERATIONS(&ShieldProgressController::OnClickTakeItem)

        void ShowHide(bool show, float speed); // in seconds
        void OnUpdateShieldProgress(const ShieldProgress& progress);
        void OnClickTakeItem(SideE side);
        void InitFlyReward();
        void LiftReward(float seconds); // over the closing doors, beside what they show
        void ReturnToCraft();

        // The shield is switched off while other screens change, so this is called by the one who switches them.
        void Join(bool isForBoard);

    private:
        void Redraw();
        void Release(); // the screen that waits
        void ChangeBackSprite();
        void TakePrize(SideE side, const Ref<BaseEquipment>& item);

        Tween fade_;
        std::string flown_; // the addition that was shown last
        bool isJoined_ = false;
        int taking_ = 0; // prizes that he has asked for and not yet seen to their end
    };
}
