#pragma once

#include <array>
#include <vector>

#include "base/Event.h"
#include "base/Ref.h"
#include "common/craft/BaseCell.h"
#include "common/craft/Position.h"
#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    class CraftSpell;

    // Base of the live cells of a craft board and of what stands on them.
    struct BaseController : IEntity
    {
    };

    // One live cell.
    struct GridController : BaseController
    {
        Ref<BaseController> Cell; // an element or a chip, or nothing
        BaseGrid Grid;
        std::vector<CraftSpell*> SpellOn; // a spell leaves the list when it dies

        Event<Ref<BaseController>> OnMoveOn; // something was moved here
        Event<> OnClear;                     // an element was cleared away
        Event<Ref<BaseController>> OnUse;    // an element was dropped on a cell with ApplyMagic

        bool HasStatus(GridStatusTypes status) const;
    };

    // A module chip on the board.
    struct ChipController : BaseController
    {
        BaseChip Module;
    };

    // By column and row.
    using CraftBoard = std::array<std::array<Ref<GridController>, Position::Rows>, Position::Columns>;
}
