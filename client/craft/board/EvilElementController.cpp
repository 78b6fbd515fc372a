/*
 * Stages the evil king's turn on the screen and keeps a crown on his element. Think runs the
 * opening in a fixed order: panel and figure enter, the king and his targets rise above the
 * blurred board, a pointer hops over the offers, and then the given cast runs. The close is not
 * part of that routine: it comes from the board's OnTurnEnd. Raised views and the pointer are the
 * state that the opening leaves for the close to undo.
 */
#include "client/craft/board/EvilElementController.h"

#include "base/Records.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/board/CraftSounds.h"
#include "client/craft/board/ElementsAbilityController.h"
#include "client/craft/quests/figures/CraftQuestEvilCharacterController.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/session/CraftController.h"

namespace Trelvane::Client
{
    RECORDS(EvilElementController)

    namespace
    {
        constexpr float EntranceSeconds = 2, PassSeconds = 1, HopSeconds = 0.3f;
        constexpr int RestartTimes = 1;
        constexpr Vector2 AboveTarget{0, 50};

        // None while he is busy with the good hero: his strike would wait for ever for a figure that was sent away.
        Link<CraftQuestEvilCharacterController> FreeFigure()
        {
            return CraftRightPanelController::I->EvilState == EvilActions::EvilSleep
                       ? CraftQuestEvilCharacterController::I
                       : nullptr;
        }
    }

    void EvilElementController::OnWake()
    {
        I = this;
        auto& evil = CraftController::I->Evil;
        evil.OnCrown.Add(this, &EvilElementController::EvilKingAppear);
        evil.OnChoice.Add(this, &EvilElementController::PointAt);
        evil.OnTurnEnd.Add(this, &EvilElementController::CompleteAction);
        pointerOb_ = &GlobalTime::CreateImage({}, *UILinks::I->PopWindows, PointerSp);
        // Hidden until PointAt is first called; CompleteAction reads this active state to learn
        // whether there was a choice to mark.
        pointerOb_->SetActive(false);
    }

    void EvilElementController::EvilKingAppear()
    {
        auto& craft = *CraftController::I;
        // At most one crown exists: the old one goes first, even when the king turns out to have
        // no view and no new crown is made.
        if (crown_)
            std::exchange(crown_, nullptr)->DestroyObject();
        auto* king = craft.Field->ViewOf(craft.Evil.EvilKingElement.get());
        if (!king)
            return;
        // Asks for the end of the sibling list, so that the king and the crown made on him are
        // drawn over the neighbouring elements.
        king->GetObject().SetSiblingIndex(king->GetObject().Parent()->ChildCount());
        crown_ = &craft.CreateAnimationForAtlass(king->GetTransform().ToWorld({0, 46, 0}).XY(), king->GetObject(),
                                                 "Craft/Animations/ElementEffects/EvilCrown", {.IsLoop = true});
        PlayBoardSound("crown_aura");
    }

    // The cast is the last step, about two seconds of entrance and the whole pointer show after
    // the start, so the board does not change while the offers are being presented.
    Routine EvilElementController::Think(std::function<void()> cast)
    {
        Enter();
        co_await Seconds{EntranceSeconds};
        StartAction();
        co_await ShowAbilitys();
        cast();
    }

    Routine EvilElementController::ShowAbilitys()
    {
        // A copy, because the routine is suspended between hops and must not depend on what
        // happens to the board's list meanwhile.
        const auto offers = CraftController::I->Evil.AbilityShowList;
        // The bound is inclusive, so one restart means two passes. With three offers a pass waits
        // 1 s and points at offers 0 and 1 for 0.3 s each, which makes 3.2 s for both passes.
        for (int pass = 0; pass <= RestartTimes; ++pass)
        {
            co_await Seconds{PassSeconds};
            // Writing index + 1 on the left keeps an empty list harmless, where size() - 1 would
            // wrap round. The last offer is not visited here; the board's OnChoice moves the
            // pointer to the chosen one.
            for (size_t index = 0; index + 1 < offers.size(); ++index)
            {
                PointAt(offers[index]);
                co_await Seconds{HopSeconds};
            }
        }
    }

    void EvilElementController::Enter()
    {
        auto& craft = *CraftController::I;
        craft.OnClickCell(); // what the player has open closes
        // Called directly, since the handler that answers OnClickCell leaves the signs alone while
        // Evil.IsAction is set.
        ElementsAbilityController::I->ClearAbilityShow();
        auto& panel = *craft.RightPanel;
        // The fade-out of the previous turn may still be running, and its end would switch the
        // panel off in the middle of this one.
        Tweens::Kill(*panel.BlueTypsPanel);
        panel.BlueTypsPanel->SetActive(true);
        Tweens::Fade(*panel.BlueTypsPanel, 1, 1).OnDone(&panel, [&panel] { panel.EvilTurnLabel->SetActive(true); });
        if (const auto figure = FreeFigure())
        {
            figure->SetActive(true);
            figure->PlayAnimation(EEvilAnimState::Appear, nullptr,
                                  [figure] { figure->PlayAnimation(EEvilAnimState::EyeMoving); });
        }
    }

    void EvilElementController::StartAction()
    {
        auto& craft = *CraftController::I;
        PopUpElements();
        craft.Blur->SetActive(true);
        ElementsAbilityController::I->ShowElementAbilitys(craft.Evil.EvilKingElement, true);
        PlayBoardSound("crown_appear");
        craft.CreateAnimationForAtlass(craft.WorldOf(craft.Evil.EvilKingElement->Place()), *UILinks::I->AbilityUI,
                                       "Craft/Animations/ElementEffects/Circle");
    }

    void EvilElementController::PopUpElements()
    {
        const auto& craft = *CraftController::I;
        const auto raise = [&](const Ref<BoardElement>& element)
        {
            if (auto* view = craft.Field->ViewOf(element.get()))
                raised_.emplace_back(view)->GetObject().SetParent(UILinks::I->OnElementUI);
        };
        for (const auto& offer : craft.Evil.AbilityShowList)
            raise(offer.Target);
        // The king comes after his targets, so he is the last to be put on the raised layer.
        // Elements without a view are skipped.
        raise(craft.Evil.EvilKingElement);
    }

    void EvilElementController::PopDownElements()
    {
        // A raised element may have been destroyed by the cast, so each link is tested before its
        // view goes back to the normal layer.
        for (const auto& view : std::exchange(raised_, {}))
            if (view)
                view->GetObject().SetParent(UILinks::I->ElementUI);
    }

    void EvilElementController::PointAt(const AbilityOffer& offer)
    {
        const auto at = CraftController::I->WorldOf(offer.Target->Place(), AboveTarget);
        pointerOb_->SetActive(true);
        pointerOb_->GetTransform().SetPosition({at.X, at.Y, 0});
    }

    void EvilElementController::CompleteAction()
    {
        auto& craft = *CraftController::I;
        // The pointer hangs 50 units above its target; going down by the same 50 puts the burst on
        // the cell itself. This has to come before the pointer is hidden below.
        if (pointerOb_->IsActive())
            craft.CreateAnimationForAtlass(pointerOb_->GetTransform().ToWorld({0, -AboveTarget.Y, 0}).XY(),
                                           *UILinks::I->AbilityUI, "Craft/InCraft/Animation/EvilCharacter");
        PlayBoardSound("crown_action");
        pointerOb_->SetActive(false);
        craft.Blur->SetActive(false);
        ElementsAbilityController::I->ClearAbilityShow();
        PopDownElements();

        auto& panel = *craft.RightPanel;
        panel.EvilTurnLabel->SetActive(false);
        Tweens::Fade(*panel.BlueTypsPanel, 0, 1).OnDone(&panel, [&panel] { panel.BlueTypsPanel->SetActive(false); });
        // Asked afresh, because the figure may have become busy or free since the turn began.
        if (const auto figure = FreeFigure())
            figure->PlayAnimation(EEvilAnimState::Dissapear, nullptr, [figure] { figure->SetActive(false); });
    }
}
