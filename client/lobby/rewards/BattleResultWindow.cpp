/*
 * Plays the head of the battle result as a chain of animations, each started by a frame or the end
 * of another. ResetHead puts everything back to its hidden start. LeftBlink's cue frame then
 * brings the lights, the coin effect and the outline, and its end starts the title.
 * OnCoinsEffectTotalFinished spreads the coins, and once the centre one has faded in, its shine
 * sets off the side ones.
 */
#include "client/lobby/rewards/BattleResultWindow.h"

#include "base/Records.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(BattleResultWindow)

    void BattleResultWindow::OnWake()
    {
        // Reacts to the cue frame and not to the end of the blink, which has its own handler below
        // for the title.
        LeftBlink->OnFrameShown.Add(this,
                                    [this](int frame)
                                    {
                                        if (frame == CueFrame)
                                            OnBlinkFinihed();
                                    });
        LeftBlink->OnTotalFinished.Add(this,
                                       [this]
                                       {
                                           LeftBlink->ResetState();
                                           TitleAnim->Play();
                                       });
        // The side shines hang on the centre one's cue frame, so starting CenterCoinAnim is enough
        // to play all three.
        CenterCoinAnim->OnFrameShown.Add(this,
                                         [this](int frame)
                                         {
                                             if (frame != CueFrame)
                                                 return;
                                             LeftCoinAnim->Play();
                                             RightCoinAnim->Play();
                                         });
        // A flash leaves nothing behind.
        for (auto* flash :
             {CoinsEffect.Get(), CenterCoinAnim.Get(), LeftCoinAnim.Get(), RightCoinAnim.Get(), TitleAnim.Get()})
            flash->OnTotalFinished.Add(flash, &SimpleAnimator::ResetState);
    }

    // Tweens of an earlier showing are killed before the values are set, or they would go on
    // changing position and alpha. Serves the men and their outline as well as the coins.
    void BattleResultWindow::InitCoin(Image& part)
    {
        Tweens::Kill(part.GetTransform());
        Utils::FadeKill(part.GetObject());
        part.GetTransform().SetLocalPosition({});
        part.SetAlpha(0);
    }

    void BattleResultWindow::ResetHead()
    {
        SetActive(true);
        SetExpanded(false);
        // Both roots stay off until their step of the chain: OnBlinkFinihed turns on this one,
        // OnCoinsEffectTotalFinished the other.
        CommonRoot->SetActive(false);
        CoinsRoot->SetActive(false);
        for (const auto& animator :
             {TitleAnim, LeftLight, RightLight, LeftBlink, CoinsEffect, CenterCoinAnim, LeftCoinAnim, RightCoinAnim})
            animator->ResetState();
        for (const auto& part : {MansOutline, LeftMan, RightMan, LeftCoin, CenterCoin, RightCoin})
            InitCoin(*part);
    }

    // x is where the figure ends up, not how far it goes; after ResetHead it starts from 0,
    // unseen. Move and fade start together but have their own lengths.
    void BattleResultWindow::BringIn(Image& figure, float x) const
    {
        Tweens::MoveLocal(figure.GetTransform(), EAxis::X, x, ManMoveTime);
        Tweens::Fade(figure, 1, ManAlphaTime);
    }

    void BattleResultWindow::OnBlinkFinihed()
    {
        CommonRoot->SetActive(true);
        LeftLight->Play();
        RightLight->Play();
        CoinsEffect->Play();
        Tweens::Fade(*MansOutline, 1, ManMoveTime);
    }

    void BattleResultWindow::OnCoinsEffectTotalFinished()
    {
        constexpr float apart = 200;
        CoinsRoot->SetActive(true);
        Tweens::MoveLocal(LeftCoin->GetTransform(), EAxis::X, -apart, CoinMoveTime);
        Tweens::MoveLocal(RightCoin->GetTransform(), EAxis::X, apart, CoinMoveTime);
        // With a CoinMoveTime of 1 the side coins start to appear at 0.85, almost at their places
        // 200 to the left and right, while the centre one appears from 0.
        const float onTheWay = CoinMoveTime * 0.85F; // before, their words would lie on each other
        Utils::Fade(LeftCoin->GetObject(), 0, 1, CoinAlphaTime, onTheWay);
        Utils::Fade(RightCoin->GetObject(), 0, 1, CoinAlphaTime, onTheWay);
        // The link is captured by value and tested, since the animator may be gone when the fade
        // ends.
        Utils::Fade(CenterCoin->GetObject(), 0, 1, CoinAlphaTime, 0,
                    [shine = CenterCoinAnim]
                    {
                        if (shine)
                            shine->Play();
                    });
    }

    // One call sets both backs, so exactly one of them is switched on.
    void BattleResultWindow::SetExpanded(bool isExpanded)
    {
        MiniBack->SetActive(!isExpanded);
        ExpandedBack->SetActive(isExpanded);
    }

    void BattleResultWindow::OnExpandButtonClick()
    {
        SetExpanded(true);
        AudioCollection::UiWindowExpand();
    }

    void BattleResultWindow::OnCollapseButtonClick()
    {
        SetExpanded(false);
        AudioCollection::UiWindowExpand();
    }
}
