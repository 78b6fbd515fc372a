/*
 * Declares the tile of one small prize, which goes from covered through rolling to taken. Show
 * sets it up, Take is the tap, and the owner follows along through the two events.
 */
#pragma once

#include "common/player/goods/AnyItem.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class ELocation : int;
}

namespace Trelvane::Client
{
    struct ElementsScroller;
    struct SimpleAnimator;

    // A small prize of a mission, under a cover; a tap rolls it out.
    struct LobbyWinPriseController : Component
    {
        Required<Object> PrizeButtonGold, PrizeButtonSilver, PrizeButtonRed; // the covers
        Required<Text> Count, Title;
        Required<SimpleAnimator> Animator;
        Required<ElementsScroller> Scroller;

        FIELDS_AFTER(Component, PrizeButtonGold, PrizeButtonSilver, PrizeButtonRed, Count, Title, Animator, Scroller)
        OPERATIONS(&LobbyWinPriseController::Take)

        AnyItem Prize;
        ELocation Location{};
        // Turns true only when the roll is over, not at the tap.
        bool Taked = false;
        // OnClick comes with each tap, OnTake once the prize is uncovered.
        Event<> OnClick, OnTake;

        void Show(const AnyItem& prize, ELocation location);
        void Take();
        Object* GetButton(const AnyItem& prize) const;

    private:
        void Reveal();

        // Separate from Taked, since a second tap during the roll must not start another.
        bool isRolling_ = false;
    };
}
