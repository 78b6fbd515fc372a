#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Client
{
    struct SimpleAnimator;

    // What the windows of victory and defeat have in common: a small and a large form, and the head in which a flash
    // brings in figures and then three coins.
    struct BattleResultWindow : Component
    {
        static constexpr int CueFrame = 5; // of an animation: there the next one sets in

        Required<Object> MiniBack, ExpandedBack, CommonRoot, CoinsRoot;
        Required<Image> MansOutline, LeftMan, RightMan, LeftCoin, CenterCoin, RightCoin;
        Required<SimpleAnimator> TitleAnim, LeftLight, RightLight, LeftBlink, CoinsEffect, CenterCoinAnim, LeftCoinAnim,
            RightCoinAnim;
        float ManMoveTime = 2, ManAlphaTime = 1, CoinMoveTime = 2, CoinAlphaTime = 1;

        FIELDS_AFTER(Component, MiniBack, ExpandedBack, CommonRoot, CoinsRoot, MansOutline, LeftMan, RightMan, LeftCoin,
                     CenterCoin, RightCoin, TitleAnim, LeftLight, RightLight, LeftBlink, CoinsEffect, CenterCoinAnim,
                     LeftCoinAnim, RightCoinAnim, ManMoveTime, ManAlphaTime, CoinMoveTime, CoinAlphaTime)
        OPERATIONS(&BattleResultWindow::OnExpandButtonClick, &BattleResultWindow::OnCollapseButtonClick)

        void OnWake() override;

        virtual void OnExpandButtonClick();
        void OnCollapseButtonClick();
        virtual void OnBlinkFinihed();     // the figures come
        void OnCoinsEffectTotalFinished(); // the coins do

    protected:
        void ResetHead();
        static void InitCoin(Image& part); // unseen, in the middle
        void BringIn(Image& figure, float x) const;

    private:
        void SetExpanded(bool isExpanded);
    };
}
