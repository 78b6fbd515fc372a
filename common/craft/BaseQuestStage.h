#pragma once

#include <array>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/craft/BaseCell.h"
#include "common/craft/CraftSpellTypes.h"
#include "common/craft/Element.h"
#include "common/craft/PlayedBoard.h"
#include "common/craft/Position.h"

namespace Trelvane::Common
{
    // A board spell as it is stored.
    struct CraftSpellSaved
    {
        CraftSpellTypes SpellType = CraftSpellTypes::ShrederSmall;
        std::string SpellExtraInfo;         // of a cube: the element type that it gives
        std::vector<Position> OccupideCell; // the first is its anchor

        FIELDS(SpellType, SpellExtraInfo, OccupideCell)
    };

    // One board of a recipe as it stands at the start, or in the middle of play.
    struct BaseQuestStage
    {
        using Board = std::array<std::array<Ref<Element>, Position::Rows>, Position::Columns>;

        std::vector<BaseGrid> GridList;
        Board Elements; // by column and row; empty where there is none
        std::vector<BaseChip> Chips;
        std::vector<Mark> Marks;
        std::vector<BorderPosition> BorderList;
        std::vector<CraftSpellSaved> Spells;
        Ref<PlayedBoard> Played; // none at the start: then powers are written without the one that a side gives

        FIELDS(GridList, Elements, Chips, Marks, BorderList, Spells, Played)
    };
}
