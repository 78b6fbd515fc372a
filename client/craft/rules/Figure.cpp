/*
 * Keeps a figure's parts in step with the cells they stand on and works out what feeds a slot. A
 * SubFigure notes its elements when it is made, and CheckIt later drops it if one of them has left
 * its cells. PreSeal and EndChoose take the condition from UnSeal through PreSeal to Seal, and
 * events report the changes.
 */
#include "client/craft/rules/Figure.h"

#include "client/craft/rules/Board.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr int CasingOfElement = 10;

        bool IsNeutral(const BoardElement& element)
        {
            return element.State() == EElementState::NeutralSleep || element.State() == EElementState::NeutralAwake;
        }
    }

    SubFigure::SubFigure(std::vector<GridController*> cells) : CellList(std::move(cells))
    {
        // The cast gives null for an empty cell as well as for a chip, so neither is noted.
        for (const auto* cell : CellList)
            if (dynamic_cast<ElementController*>(cell->Cell.get()))
                ElementsList.push_back(cell->Cell);
    }

    bool SubFigure::Exist(const std::vector<GridController*>& cells) const
    {
        // A part that CheckIN has emptied passes for any cells, since there is nothing left to
        // miss.
        return std::ranges::all_of(CellList, [&](auto* own) { return std::ranges::count(cells, own) > 0; });
    }

    bool SubFigure::CheckIN()
    {
        // An element may change places within the part's own cells without breaking it.
        const auto isThere = [this](const auto& element)
        { return std::ranges::count(CellList, element, &GridController::Cell) > 0; };
        if (std::ranges::all_of(ElementsList, isThere))
            return true;
        CellList.clear();
        ElementsList.clear();
        return false;
    }

    std::vector<GridController*> Figure::Shared(const std::vector<GridController*>& cells) const
    {
        std::vector<GridController*> shared;
        for (auto* own : CellList)
            if (std::ranges::count(cells, own))
                shared.push_back(own);
        return shared;
    }

    bool Figure::CheckIt()
    {
        // An empty cell ends the check at once, with the sub-figures left as they were.
        if (std::ranges::count(CellList, nullptr, &GridController::Cell))
            return false;
        std::erase_if(SubFigureList, [](SubFigure& part) { return !part.CheckIN(); });
        return true;
    }

    void Figure::Calculate(const Board& board)
    {
        TotalDurability = 0;
        if (!IsSlot() || FigureCondition == FigureConditions::PreSeal ||
            !(board.HasPerk("Slot1") || board.HasPerk("Slot2")))
            return;

        std::vector<Ref<BoardElement>> feeding;
        for (const auto* cell : CellList)
            for (const auto& beside : board.Neighbours(Board::PlaceOf(*cell)))
            {
                const auto known =
                    std::ranges::find(feeding, beside->Elem->ID, [](auto& one) { return one->Elem->ID; });
                if (known == feeding.end())
                    feeding.push_back(beside);
                else if (!IsNeutral(*beside) && (IsNeutral(**known) || (*known)->Elem->Power < beside->Elem->Power))
                    *known = beside;
            }

        CurrentElementConnecting.clear();
        CurrentCasin = 0;
        // Balances of 3 and -2 give a TotalDurability of 20 and a CurrentCasin of 13 + 8 = 21.
        for (const auto& element : feeding)
        {
            CurrentElementConnecting.push_back(*element->Elem);
            TotalDurability += CasingOfElement;
            CurrentCasin += CasingOfElement + element->Balance();
        }
        OnConnected();
    }

    void Figure::StartChoose()
    {
        IsChoose = true;
        OnChoose();
    }

    void Figure::EndChoose()
    {
        IsChoose = false;
        // The seal is set before the event, so listeners already see it. An unsealed figure stays
        // unsealed.
        if (FigureCondition == FigureConditions::PreSeal)
            FigureCondition = FigureConditions::Seal;
        OnChoose();
    }

    void Figure::PreSeal()
    {
        // The exchange lets the event fire on entry only, however often this is called.
        if (std::exchange(FigureCondition, FigureConditions::PreSeal) != FigureConditions::PreSeal)
            OnPreSeal();
    }
}
