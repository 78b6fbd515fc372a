#pragma once

#include "client/craft/rules/BoardElement.h"

namespace Trelvane::Client
{
    class Board;

    // The life of one element: how it comes onto its cell, wakes, changes sides, moves, corrodes and finds allies.
    // A state is changed through ElementController::ChangeState, which leads here.
    struct OuterElementController
    {
        using Elem = Ref<BoardElement>;

        static void Follow(Board& board, BoardElement& element); // once, when it is made

        // A new element may wake; one of the stage's data is as it is written.
        static void SealElement(Board& board, const Elem& element, bool recalculate = true, bool activate = true,
                                EElementState state = EElementState::NeutralSleep);
        static void PrimalSealElement(Board& board, const Elem& element, EElementState state, bool recalculate);

        static void MoveToGrid(Board& board, const Elem& element, Position to, bool fromAbil);
        static void CheakAndChangeEl(Board& board, Position around); // a wave stirs the sleepers

        static void AlliancePowerCalculate(Board& board, BoardElement& element);
        static void AddCorrosion(Board& board, BoardElement& element);

        // 3 or 6, and 0 without a perk of power. With both perks a change of state takes the lower one.
        static int PowerCap(const Board& board, bool prefersLower = false);

    private:
        static void AfterSealElement(Board& board, const Elem& element, EElementState state);
        static void NoteCreated(Board& board);
    };
}
