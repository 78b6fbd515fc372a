/*
 * Finds squares of two by two cells that form a figure, settles which of the overlapping ones
 * survive, and puts chips on the board or takes them off. A search drops figures that no longer
 * hold, adds new ones, and marks those that share cells as waiting for a choice. A blow of the
 * hammer makes that choice: it destroys the rivals of the struck figure, notes the overlaps so
 * that the same rivals don't come back, and goes on while any figure still waits.
 */
#include "client/craft/rules/Board.h"
#include "common/craft/CraftCommon.h"

// Squares of four elements or chips, and the chips themselves.
namespace Trelvane::Client
{
    namespace
    {
        constexpr long KindredInBoost = 3;

        // None unless three of the four share a colour or a structure.
        Ref<Figure> BoostOf(const std::vector<Board::Elem>& elements)
        {
            // The first element with enough kindred decides. In Blue, Red, Red, Red the Blue one
            // counts 1 and is passed over, then Red counts 3. Colour wins when both traits
            // qualify.
            for (const auto& element : elements)
            {
                const auto& own = *element->Elem;
                const auto ofColor =
                    std::ranges::count(elements, own.ColorType, [](auto& one) { return one->Elem->ColorType; });
                const auto ofForm = std::ranges::count(elements, own.Type, [](auto& one) { return one->Elem->Type; });
                if (std::max(ofColor, ofForm) < KindredInBoost)
                    continue;
                auto boost = MakeRef<Figure>();
                boost->FigureCompareType =
                    ofColor >= KindredInBoost ? FigureCompareTypes::Color : FigureCompareTypes::Form;
                boost->FigureColor = own.ColorType;
                boost->FigureForm = own.Type;
                return boost;
            }
            return nullptr;
        }
    }

    void Board::BoostSearch()
    {
        // Walks a copy, because DestroyFigure erases from the list itself.
        for (const auto& figure : std::vector(FiguresList))
            if (!figure->CheckIt())
                DestroyFigure(figure);

        // The corner is the upper left and the square reaches one row down and one column right,
        // so row 0 and the last column are left out. FigureAt relies on this when it dereferences
        // Beside unchecked.
        for (uint8_t y = SizeY - 1; y > 0; --y)
            for (uint8_t x = 0; x + 1 < SizeX; ++x)
                if (CellAt({x, y}).Cell && !Has({x, y}, GridStatusTypes::UnUse))
                    FindFigureAt({x, y});

        // Counted only after the search, so that new figures are included. A figure claims its own
        // cells, so 1 means no rival; two squares that share a column have 2 on both shared cells,
        // and both must wait for a choice.
        PerCell<int> claims{};
        for (const auto& figure : FiguresList)
            for (const auto* cell : figure->CellList)
                ++claims[cell->Grid.X][cell->Grid.Y];
        const auto checkIfBoostIsAlone = [&](const Figure& figure)
        {
            return std::ranges::all_of(figure.CellList,
                                       [&](const auto* cell) { return claims[cell->Grid.X][cell->Grid.Y] == 1; });
        };
        for (const auto& figure : FiguresList)
        {
            if (!checkIfBoostIsAlone(*figure))
                figure->StartChoose();
            else
            {
                if (figure->FigureCondition == FigureConditions::UnSeal)
                    figure->PreSeal();
                figure->EndChoose();
            }
        }
    }

    Ref<Figure> Board::FigureAt(Position upperLeft) const
    {
        std::vector<GridController*> cells;
        std::vector<Elem> elements;
        for (const auto& [dx, dy] : {std::pair(0, 0), {1, 0}, {0, -1}, {1, -1}})
        {
            const auto at = *Beside(upperLeft, dx, dy);
            if (!CellAt(at).Cell)
                return nullptr;
            cells.push_back(&CellAt(at));
            if (auto element = ElementAt(at))
                elements.push_back(std::move(element));
        }

        // No element among the four filled cells makes a slot figure, and four elements may make a
        // boost. A mixture of one to three makes nothing.
        Ref<Figure> figure;
        if (elements.empty())
        {
            figure = MakeRef<Figure>();
            figure->FigureType = FigureTypes::Slot;
        }
        else if (elements.size() == cells.size() && HasPerk("BoostsSlots"))
            figure = BoostOf(elements);
        if (figure)
            figure->CellList = std::move(cells);
        return figure;
    }

    void Board::FindFigureAt(Position upperLeft)
    {
        const auto figure = FigureAt(upperLeft);
        if (!figure || !CheckIfItsNewBoost(figure->CellList))
            return;
        FiguresList.push_back(figure);
        OnFigureMade(figure);
        figure->Calculate(*this);
    }

    bool Board::CheckIfItsNewBoost(const std::vector<GridController*>& cells)
    {
        const auto forbids = [&](const Ref<Figure>& figure)
        {
            const auto shared = figure->Shared(cells);
            // A sealed figure tolerates no overlap. An unsealed one does, unless the square is the
            // very same or the overlap was already lost to a blow, so rivals can stand side by
            // side until the player chooses.
            return !shared.empty() &&
                   (figure->FigureCondition == FigureConditions::Seal || shared.size() == cells.size() ||
                    std::ranges::any_of(figure->SubFigureList, [&](const auto& part) { return part.Exist(shared); }));
        };
        return std::ranges::none_of(FiguresList, forbids);
    }

    void Board::DestroyFigure(Ref<Figure> figure)
    {
        // The parameter is a copy of the reference, so the figure outlives its removal from the
        // list and OnDestroy can still run.
        std::erase(FiguresList, figure);
        figure->IsChoose = false;
        for (const auto& other : FiguresList) // the next search asks those again that still have rivals
            other->IsChoose = false;
        figure->OnDestroy();
    }

    void Board::SealFigure(Ref<Figure> figure)
    {
        while (figure)
        {
            for (const auto& other : std::vector(FiguresList))
                if (auto shared = other->Shared(figure->CellList); other != figure && !shared.empty())
                {
                    // The overlap is noted before the rival goes, even if this blow doesn't seal;
                    // otherwise the next search would find the rival again.
                    figure->SubFigureList.emplace_back(std::move(shared));
                    DestroyFigure(other);
                }

            figure->IsChoose = false;
            // With Chanse at 2, two blows lower it to 0 and the third seals.
            const bool seals = figure->Chanse < 1;
            if (seals)
                figure->FigureCondition = FigureConditions::Seal;
            else
                --figure->Chanse;
            figure->OnBlow(seals);
            figure->Calculate(*this);
            if (Initiated && !HasPerkWith("Slot")) // else the count searches by itself
                BoostSearch();
            Recalculate();

            const auto next = std::ranges::find(FiguresList, true, &Figure::IsChoose);
            figure = next == FiguresList.end() ? nullptr : *next;
        }
    }

    void Board::GraveModule(Position at, bool check)
    {
        // Without the check only the perks are waived; a filled cell is refused either way.
        if ((check && !HasPerk("Slot1") && !HasPerk("Slot2")) || CellAt(at).Cell)
            return;
        const auto chip = MakeRef<ChipController>();
        chip->Module.X = at.X;
        chip->Module.Y = at.Y;
        CellAt(at).Cell = chip;
        // The chip is in its cell at once but becomes Occupied only when the opening ends, so the
        // busy mark holds the cell until then.
        SetBusy(at, true);
        Shown().Play(EMoment::ChipOpens, at,
                     [this, at, chip]
                     {
                         if (CellAt(at).Cell != chip) // another stage has been laid meanwhile
                             return;
                         SetBusy(at, false);
                         Common::CraftCommon::ChangeGridStatus(CellAt(at), GridStatusTypes::Occupied);
                         OnModule(at, true);
                         OnClickChip();
                         Recalculate();
                     });
    }

    void Board::RemoveChip(Position at)
    {
        if (!HasChip(at))
            return;
        Common::CraftCommon::ClearGrid(CellAt(at));
        // The chip may still be opening, and then its busy mark would stay behind. Nothing is
        // recounted here; that is left to the caller.
        SetBusy(at, false);
        OnModule(at, false);
    }

    void Board::DestroyModule(Position at)
    {
        // Told before the chip goes, so listeners can still find it in its cell.
        OnDestroyModule(at);
        RemoveChip(at);
        Recalculate();
        Shown().Play(EMoment::ChipCloses, at);
    }
}
