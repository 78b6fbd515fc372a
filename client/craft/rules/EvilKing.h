#pragma once

#include "client/craft/rules/Abilities.h"

namespace Trelvane::Client
{
    // The strongest awake evil element. While evil is not ahead, he answers every move with one of his own.
    class EvilKing
    {
    public:
        static constexpr float SecondsBeforeTurn = 1;

        Ref<BoardElement> EvilKingElement;         // none while nobody is crowned
        std::vector<AbilityOffer> AbilityShowList; // of the turn that runs
        bool IsAction = false;

        Event<> OnCrown;                     // another king, or none
        Event<const AbilityOffer&> OnChoice; // just before the cast
        Event<> OnTurnEnd;

        explicit EvilKing(Board& board) : board_(board) {}

        void Move(); // the player has moved
        void CheckPowerBalance2();
        const AbilityOffer& Choose(const std::vector<AbilityOffer>& offers) const;

    private:
        void Crown(Ref<BoardElement> element);
        void WaitForAction();
        void PrepareAction();
        bool FindActor();
        void Cast();
        void Resume();

        Board& board_;
        int turn_ = 0; // a wait that belongs to an earlier number is void
        bool isScheduled_ = false;
    };
}
