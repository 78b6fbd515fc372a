#pragma once

#include <vector>

#include "client/craft/rules/BoardElement.h"
#include "common/craft/GridController.h"

namespace Trelvane::Client
{
    class Board;

    ENUM(FigureConditions, int, UnSeal, PreSeal, Seal)
    ENUM(FigureCompareTypes, int, Form, Color, FormColor)
    ENUM(FigureTypes, int, Boost, Slot)

    // The cells that a figure has taken from a rival. They stay its own while their elements stay on them.
    struct SubFigure
    {
        std::vector<GridController*> CellList;
        std::vector<Ref<BaseController>> ElementsList;

        explicit SubFigure(std::vector<GridController*> cells);
        bool Exist(const std::vector<GridController*>& cells) const; // all of its own are among them
        bool CheckIN();                                              // a broken one empties itself
    };

    // Two by two cells: four kindred elements are a boost, four chips a module slot.
    struct Figure
    {
        static constexpr int Blows = 3; // before the one that seals it

        int Chanse = Blows;
        bool IsChoose = false; // it has rivals, and waits for the hammer
        FigureConditions FigureCondition = FigureConditions::UnSeal;
        FigureTypes FigureType = FigureTypes::Boost;
        FigureCompareTypes FigureCompareType = FigureCompareTypes::Form;
        EElementStructure FigureForm = EElementStructure::Metall;
        EElementColor FigureColor = EElementColor::Blue;
        std::vector<GridController*> CellList; // upper left, upper right, lower left, lower right
        std::vector<SubFigure> SubFigureList;

        // Of a slot: one neighbour of each kind feeds it.
        std::vector<Element> CurrentElementConnecting;
        float TotalDurability = 0;
        int CurrentCasin = 0;

        Event<> OnChoose;   // IsChoose has changed
        Event<> OnPreSeal;  // it stands alone
        Event<bool> OnBlow; // true for the one that seals it
        Event<> OnConnected;
        Event<> OnDestroy;

        bool IsSlot() const { return FigureType == FigureTypes::Slot; }
        std::vector<GridController*> Shared(const std::vector<GridController*>& cells) const;

        bool CheckIt(); // false once a cell is empty; it also drops the sub-figures that are broken
        void Calculate(const Board& board);
        void StartChoose();
        void EndChoose();
        void PreSeal();
    };
}
