#pragma once

#include "common/craft/ElementController.h"
#include "common/craft/Position.h"

namespace Trelvane::Client
{
    // An element that lies on the board, or is offered for one of its cells.
    struct BoardElement : ElementController, std::enable_shared_from_this<BoardElement>
    {
        static constexpr const char* GoldCubeId = "SpecialCubeGold";
        static constexpr int CorrosionSteps = 3; // the next one turns it

        int corrosionCount = 0;
        bool IsGreatCorrosion = false; // the kind that spreads
        int localCountAllies = 0;      // as counted last; countAllies is what of them is in its power

        Event<> OnCorrosionSteps;
        Event<bool> OnAlliance;              // true when it has lost an ally
        Event<EElementState> OnStateEntered; // by play, not by the stage's data; carries the state before

        Position Place() const { return {Elem->X, Elem->Y}; }
        EElementState State() const { return Elem->State; }
        bool IsGood() const { return IsGood(State()); }
        bool IsEvil() const { return IsEvil(State()); }
        bool IsAwake() const { return State() == EElementState::GoodAwake || State() == EElementState::EvilAwake; }
        bool IsGoldCube() const { return Elem->ID == GoldCubeId; }
        bool IsSealed() const;
        int Balance() const { return IsGood() ? Elem->Power : IsEvil() ? -Elem->Power : 0; }

        static bool IsGood(EElementState s) { return s == EElementState::GoodSleep || s == EElementState::GoodAwake; }
        static bool IsEvil(EElementState s) { return s == EElementState::EvilSleep || s == EElementState::EvilAwake; }
    };
}
