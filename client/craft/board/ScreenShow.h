/*
 * Implements the rules' BoardShow interface for the craft screen, so the rules can ask for effects
 * without knowing how they are drawn. It keeps only a reference to the controller and a count of
 * input locks.
 */
#pragma once

#include "client/craft/rules/BoardShow.h"

namespace Trelvane::Client
{
    struct CraftController;

    // Plays on the craft screen what the board's rules ask to be shown. All of it ends with the screen.
    class ScreenShow final : public BoardShow
    {
    public:
        explicit ScreenShow(CraftController& craft) : craft_(craft) {}

        void Wait(float seconds, Action then) override;
        void Play(EMoment moment, Position at, Action then) override;
        void ThreeLineEff(const MatchedLine& line, Action then) override;
        void Battle(const Fight& fight, Action then) override;
        void GiveBack(Position from, Action then) override;
        void KingThinks(Action then) override;
        void Star(EStat stat, Position from) override;
        void Reward(Position from, const std::string& elementId) override;
        void Equilibrium(Position from, bool isGood) override;
        void LockInput(bool isLocked) override;

    private:
        void CreateEff(Position at, EElementColor maincolor);
        void CreateThreeLineStar(Position from, Action afterAction);

        // Held by reference and not owned: the controller must outlive this object.
        CraftController& craft_;
        // Locks not yet released; input opens again when it is back at zero.
        int locks_ = 0;
    };
}
