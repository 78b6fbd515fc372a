#pragma once

#include "common/craft/BaseQuestStage.h"
#include "common/craft/CraftSpell.h"

namespace Trelvane::Client
{
    class Board;

    // A spell on the board: it carries out what its rule sets off.
    class BoardSpell : public Subscriber, public std::enable_shared_from_this<BoardSpell>
    {
    public:
        static constexpr int CubeElements = 5;
        static constexpr int SilverSteps = 2;

        std::vector<Common::Position> Position; // the first is its anchor
        int Priority = 0;
        CraftSpellTypes SpellType; // cracked glass and an opened shredder change theirs
        bool isLives = false;      // a golden cube gives the good hero armour in place of elements
        int maxCount = 0;          // hammer blows that a closed shredder needs
        int currentCount = 0;

        Event<> OnChange; // of SpellType
        Event<> OnRemoved;
        Event<Ref<ElementController>> OnSwallow; // by a shredder

        // None for a kind that does not lie on boards.
        static Ref<BoardSpell> Create(Board& board, const CraftSpellSaved& saved);
        BoardSpell(Board& board, const CraftSpellSaved& saved);

        bool IsShreder() const { return IsShreder(SpellType); }
        static bool IsShreder(CraftSpellTypes type);
        bool IsClosed() const { return IsClosed(SpellType); }
        static bool IsClosed(CraftSpellTypes type);
        bool IsGlass() const;
        bool IsObstacle() const { return IsObstacle(SpellType); }
        static bool IsObstacle(CraftSpellTypes type); // a cube or glass
        CraftSpellSaved Saved() const;

        void DestroySpell(); // as if it were hit: with all that it gives. A shredder just goes.
        void Remove();       // it gives nothing, and its cells are free of it
        void RefreshSpell();

        // A blow on the lid of a closed shredder costs a step. The lid opens when the last one has been seen.
        bool StrikeLid();
        void OpenWhenStruck();
        void Swallow(const Ref<ElementController>& element);

    private:
        void Lay(const std::string& reward);
        void BreakGoldCube();
        void BreakGlass();
        CraftSpellTypes OpenKind() const; // of a closed shredder
        void OnSwallowed(Ref<ElementController> element);

        Board& board_;
        std::unique_ptr<CraftSpell> rule_;
        bool isRemoved_ = false;
    };
}
