#pragma once

#include <vector>

#include "common/craft/Position.h"

namespace Trelvane::Common
{
    struct PlayedElement
    {
        Position At;
        int Allies = 0; // in its power
        int AlliesSeen = 0;
        int Lines = 0; // of a golden cube
        int CorrosionSteps = 0;
        bool IsGreatCorrosion = false;

        FIELDS(At, Allies, AlliesSeen, Lines, CorrosionSteps, IsGreatCorrosion)
    };

    struct PlayedMark
    {
        int Charge = 0;
        bool HasWoken = false;

        FIELDS(Charge, HasWoken)
    };

    struct PlayedFigure
    {
        Position UpperLeft;
        int Condition = 0;
        int Blows = 0; // before the one that seals it
        bool IsChoosing = false;
        std::vector<std::vector<Position>> Taken; // from each rival

        FIELDS(UpperLeft, Condition, Blows, IsChoosing, Taken)
    };

    // What a board in the middle of play has beyond the records of its stage.
    struct PlayedBoard
    {
        std::vector<PlayedElement> Elements; // those that have any of it
        std::vector<PlayedMark> Marks;       // one for each of the stage
        std::vector<int> LidBlows;           // one for each spell of the stage
        std::vector<PlayedFigure> Figures;

        FIELDS(Elements, Marks, LidBlows, Figures)
    };
}
