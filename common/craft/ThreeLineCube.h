#pragma once

#include <array>
#include <string>

#include "common/craft/CraftSpell.h"

namespace Trelvane::Common
{
    // Blocks its cell until a line match happens beside it.
    class ThreeLineObstacle : public CraftSpell
    {
    public:
        bool Died = false;
        std::array<Position, 4> TriggerPosition; // beyond the edge: places that no cell has

        void Refresh() override;
        void Destroy() override;
        void Execute() override;
        void Execute(Ref<ElementController> element) override;

    protected:
        ThreeLineObstacle(Cells cells, Ref<const CraftBoard> board, CraftSpellTypes type, int priority);

        void Subscribe(); // once
        void Unsubscribe();
    };

    // Gives elements when it breaks.
    class ThreeLineCube : public ThreeLineObstacle
    {
    public:
        std::string CubeReward; // name of an element type; empty for the default

        ThreeLineCube(Cells cells, Ref<const CraftBoard> board);
    };

    class ThreeLineCubeBlock : public ThreeLineObstacle
    {
    public:
        ThreeLineCubeBlock(Cells cells, Ref<const CraftBoard> board);
    };

    // Strong glass takes two matches: its view turns it into plain glass after the first.
    class ThreeLineGlassBlock : public ThreeLineObstacle
    {
    public:
        bool IsStrongGlass = false;

        ThreeLineGlassBlock(Cells cells, Ref<const CraftBoard> board);

        using ThreeLineObstacle::Execute;
        void Refresh() override;
        void Destroy() override;
        void Execute() override;
    };
}
