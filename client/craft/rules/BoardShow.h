#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "base/Enum.h"
#include "base/Ref.h"
#include "common/craft/Position.h"

namespace Trelvane::Common
{
    enum class EElementColor : int;
    enum class EStat : int;
}

namespace Trelvane::Client
{
    struct BoardElement;

    // What happens on a cell and takes a moment to be seen.
    ENUM(EMoment, int, Heart, StaysAsleep, GoodWave, EvilWave, GoodTurns, EvilTurns, GoodDies, EvilDies, EvilAura,
         Explosion, ChipOpens, ChipCloses, GoldCubeBreaks, SilverCubeBreaks, GlassBreaks, StepSpent, StepsWon)

    // Elements that have matched in a straight run.
    struct MatchedLine
    {
        std::vector<Position> Cells;
        EElementColor MainColor{};
        bool IsVertical = false;
        bool IsExtension = false; // the short arm of a corner
        int Steps = 0;            // won by it
    };

    struct Fight
    {
        struct Arrow
        {
            Position From;
            bool IsGood = false;
        };

        Position At;                     // of the one who is attacked
        std::optional<Position> Against; // of the attacker, in a duel
        std::vector<Arrow> Arrows;
        bool WinGood = false;
    };

    // What the rules of the board show, and wait for. This one shows nothing and lets time pass when it is told
    // to; the craft screen has one that plays it all.
    class BoardShow
    {
    public:
        using Action = std::function<void()>;

        virtual ~BoardShow() = default;

        virtual void Wait(float seconds, Action then);
        virtual void Play(EMoment moment, Position at, Action then = nullptr);
        virtual void ThreeLineEff(const MatchedLine& line, Action then); // then: the last star has arrived
        virtual void Battle(const Fight& fight, Action then);
        virtual void GiveBack(Position from, Action then); // an element flies home into the stock
        virtual void KingThinks(Action then);              // from his entrance to his choice

        virtual void Star(EStat, Position) {}
        virtual void Reward(Position, const std::string& /*elementId*/) {}
        virtual void Equilibrium(Position, bool /*isGood*/) {}
        virtual void LockInput(bool) {} // in pairs, which may overlap

        // Runs all that is waited for, and all that follows from it.
        void Settle();

    private:
        std::multimap<float, Action> waiting_; // by their time
        float now_ = 0;
    };
}
