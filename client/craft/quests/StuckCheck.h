#pragma once

#include <optional>
#include <span>

#include "client/craft/CraftQuestGoals.h"
#include "client/craft/rules/Board.h"

namespace Trelvane::Client
{
    // Why a quest cannot go on, and what the good hero does about it when he has survived the strike for it.
    struct Stuck
    {
        enum class EDeed
        {
            None,
            Hammers,      // as many blows as there are strikes
            PickGold,     // a golden cube where the player wants it
            PickObstacle, // the player chooses one to go
            Wake,
            Calm,
            GoldAt, // an element that lies there gives way
            Doom    // nothing can be woken: the strikes never end
        };

        const std::string* Sentence = nullptr; // of the evil character
        EDeed Deed = EDeed::None;
        std::optional<Position> Target = {};
        int Strikes = 1;
    };

    // Looks at a board that has come to rest.
    class StuckCheck
    {
    public:
        StuckCheck(const Board& board, std::span<const Ref<CraftQuestGoals>> goals, bool isLastStage);

        std::optional<Stuck> MakeDeathResolution() const; // none while it can be played

        static std::optional<Position> GetRandomElement(const Board& board); // that no spell covers

    private:
        void ScanCell(Position at);
        bool IsReachable(Position mark) const;
        bool IsWalledIn() const; // nothing is free, and an obstacle is to blame
        std::optional<Stuck> ResolveStat(const CraftQuestGoalCollectStat& goal) const;
        Stuck PowerContest(bool skipsCovered) const;
        Stuck Casing() const;
        Stuck MendNeighbours() const;
        Stuck Wake(const std::string& sentence) const;

        const Board& board_;
        const CraftQuestGoals* fillGoal_ = nullptr;
        const CraftQuestGoalCollectStat* statGoal_ = nullptr; // the first that is not met
        bool isFullField_ = false;
        bool canMove_ = false;
        bool hasAddPlace_ = false;
        bool hasClosedCell_ = false; // empty, until there are hammers
        bool hasFreeCell_ = false;
        bool hasReachableCell_ = false;
        bool hasUnreachableMark_ = false;
        std::optional<Position> firstBlock_; // beside an element
    };
}
