/*
 * Lays a stage's records on the board, writes the board back into a stage, and builds on both to
 * return to a remembered moment. InitField clears first and then lays cells, elements, chips,
 * figures, spells and marks in turn. SaveInto gathers the same things and fills stage.Played with
 * what only a board in play has; a stage without it is laid as a fresh one. ReturnTo mixes the
 * remembered stage with the present board before it lays the result, and keeps Initiated false
 * meanwhile.
 */
#include "client/craft/rules/Board.h"
#include "client/craft/rules/OuterElementController.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/CraftCommon.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/goods/PlayerInventory.h"

// From a stage's records onto the board, and back.
namespace Trelvane::Client
{
    using enum GridStatusTypes;

    namespace
    {
        // The values follow the field order of PlayedElement. They live on the BoardElement and
        // not in its Elem, so a copy of Elem alone would lose them; LayElements puts them back.
        PlayedElement PlayedOf(const BoardElement& element)
        {
            return {element.Place(),    element.countAllies,    element.localCountAllies,
                    element.count3line, element.corrosionCount, element.IsGreatCorrosion};
        }

        // The place does not count. An element with nothing but zeros gets no record, and
        // LayElements then leaves its counters as MakeElement set them.
        bool HasPlayed(const PlayedElement& played)
        {
            return played.Allies || played.AlliesSeen || played.Lines || played.CorrosionSteps ||
                   played.IsGreatCorrosion;
        }

        // An element, a chip, a cube or glass of the stage.
        bool HasSomethingOn(const BaseQuestStage& stage, const std::vector<Position>& cells)
        {
            // Spells are asked only for their first cell, so that list must not be empty. Glass on
            // two cells counts for its anchor and not for the second one.
            return std::ranges::any_of(
                cells,
                [&](Position at)
                {
                    const auto isChip = [at](const BaseChip& chip) { return Position{chip.X, chip.Y} == at; };
                    const auto isObstacle = [at](const CraftSpellSaved& spell)
                    { return BoardSpell::IsObstacle(spell.SpellType) && spell.OccupideCell.front() == at; };
                    return stage.Elements[at.X][at.Y] || std::ranges::any_of(stage.Chips, isChip) ||
                           std::ranges::any_of(stage.Spells, isObstacle);
                });
        }
    }

    // The order matters: old things go before the cell records are written, and marks exist before
    // their charge is set. What the new stage also has may stay, and the later steps skip the
    // cells that are still taken.
    void Board::InitField(const BaseQuestStage& chooStage)
    {
        ClearSpells();
        // The loop walks a copy, so that removing a piece cannot upset it. For a fresh stage the
        // armour goes altogether; in play a piece stays unless the stage needs one of its cells.
        for (const auto& piece : std::vector(baseElementArmors))
            if (!chooStage.Played || HasSomethingOn(chooStage, piece->cellList))
                RemoveArmorPiece(piece);
        const auto staysChip = [&](Position at)
        {
            return chooStage.Played && HasChip(at) &&
                   std::ranges::any_of(chooStage.Chips,
                                       [at](const auto& chip) { return Position{chip.X, chip.Y} == at; });
        };
        for (const auto at : AllPlaces())
        {
            if (!staysChip(at))
                RemoveChip(at);
            // For a fresh stage an element stays where the stage has one too, and LayElements
            // passes over that cell. In play the element has to go, because its state must come
            // from the record.
            if (const auto element = ElementAt(at);
                element && (chooStage.Played || !chooStage.Elements[at.X][at.Y])) // in play each is one of its own
                Common::CraftCommon::DestroyElement(element);
            CellAt(at).Grid.Status = {UnUse}; // unless it has a record
            CellAt(at).Grid.Character.clear();
        }
        for (const auto& record : chooStage.GridList)
            if (IsOnBoard(record.X, record.Y))
                CellAt({record.X, record.Y}).Grid = record;
        // Writing the records has wiped the status of cells whose element stayed, so Occupied is
        // set again here, and below for chips that stayed.
        for (const auto& element : Elements())
            Common::CraftCommon::ChangeGridStatus(*element->Grid, Occupied);
        for (const auto at : AllPlaces())
            if (HasChip(at) && !IsBusy(at))
                Common::CraftCommon::ChangeGridStatus(CellAt(at), Occupied);

        LayElements(chooStage);
        for (const auto& chip : chooStage.Chips)
            if (IsOnBoard(chip.X, chip.Y) && !CellAt({chip.X, chip.Y}).Cell)
                GraveModule({chip.X, chip.Y}, false);
        // In play the figures come from their records, with their blows and choices. A new search
        // would know nothing of those, so it serves only a fresh stage.
        if (chooStage.Played)
            LayFigures(chooStage.Played->Figures);
        else if (!chooStage.Chips.empty() || !FiguresList.empty())
            BoostSearch();
        // LidBlows runs parallel to Spells by number. If it is shorter, the rest start at 0: with
        // three spells and two entries the third has taken no blow.
        for (size_t number = 0; number < chooStage.Spells.size(); ++number)
            CreateSpell(chooStage.Spells[number], chooStage.Played && number < chooStage.Played->LidBlows.size()
                                                      ? chooStage.Played->LidBlows[number]
                                                      : 0);
        CreateMarks(chooStage.Marks, true);
        if (chooStage.Played)
            ChargeMarksAs(chooStage);
    }

    // Makes the elements of the stage on cells that are still empty. A fresh stage gives each its
    // power and state; one in play gives back the whole record and the counters.
    void Board::LayElements(const BaseQuestStage& stage)
    {
        std::map<std::pair<uint8_t, uint8_t>, PlayedElement> played;
        for (const auto& one : stage.Played ? stage.Played->Elements : std::vector<PlayedElement>())
            played[{one.At.X, one.At.Y}] = one;
        for (const auto at : AllPlaces())
        {
            const auto& record = stage.Elements[at.X][at.Y];
            if (!record || CellAt(at).Cell)
                continue;
            // In play the exact kind is kept if its ID is known. Otherwise the ID is put together
            // from the names of type and colour, and if nothing can be made of it the cell stays
            // empty.
            const bool isOwnKind = stage.Played && BaseElementTypes::Type(record->ID); // else that of its looks
            const auto element =
                MakeElement(at, isOwnKind ? record->ID : NameOf(record->Type) + NameOf(record->ColorType));
            if (!element)
                continue;
            if (const auto own = played.find({at.X, at.Y}); own != played.end())
            {
                element->countAllies = own->second.Allies;
                element->localCountAllies = own->second.AlliesSeen;
                element->count3line = own->second.Lines;
                element->corrosionCount = own->second.CorrosionSteps;
                element->IsGreatCorrosion = own->second.IsGreatCorrosion;
            }
            // Power is set before the sealing, so that the sealing already finds the value of the
            // record.
            element->Elem->Power = record->Power;
            OuterElementController::PrimalSealElement(*this, element, record->State, false);
            if (!stage.Played)
                continue;
            // The copy overwrites whatever the sealing changed in Elem. The ID is saved around it,
            // because the element may have been made by its looks while the record holds an
            // unknown ID. The place is that of the cell, whatever the record says.
            const auto id = element->Elem->ID;
            *element->Elem = *record;
            element->Elem->ID = id;
            element->Elem->X = at.X;
            element->Elem->Y = at.Y;
            element->ChangeColor(record->ColorType);
            element->OnCorrosionSteps();
            if (element->count3line > 0)
                element->ChangeFade();
        }
    }

    // Replaces the figures on the board with the recorded ones. It works on cells already laid, so
    // it has to follow the elements and chips.
    void Board::LayFigures(const std::vector<PlayedFigure>& figures)
    {
        for (const auto& figure : std::vector(FiguresList))
            DestroyFigure(figure);
        for (const auto& played : figures)
        {
            const auto at = played.UpperLeft;
            // A figure reaches one column to the right and one row towards zero. One recorded at X
            // 3, Y 0 has no room for that and is skipped before FigureAt is asked.
            const auto figure = at.Y > 0 && IsOnBoard(at.X + 1, at.Y) ? FigureAt(at) : nullptr;
            if (!figure)
                continue;
            figure->Chanse = played.Blows;
            figure->IsChoose = played.IsChoosing;
            // The condition is saved as a plain number, so one that matches no enumerator becomes
            // UnSeal.
            figure->FigureCondition = IsMember(static_cast<FigureConditions>(played.Condition))
                                          ? static_cast<FigureConditions>(played.Condition)
                                          : FigureConditions::UnSeal;
            for (const auto& taken : played.Taken)
            {
                // The parts point at the board's own cells, not at copies. Places off the board
                // are dropped from the part.
                std::vector<GridController*> cells;
                for (const auto cell : taken)
                    if (IsOnBoard(cell.X, cell.Y))
                        cells.push_back(&CellAt(cell));
                figure->SubFigureList.emplace_back(std::move(cells));
            }
            // The figure is in the list before it is announced, so a listener that goes through
            // FiguresList finds it.
            FiguresList.push_back(figure);
            OnFigureMade(figure);
            if (figure->FigureCondition != FigureConditions::UnSeal)
                figure->OnBlow(true);
            figure->OnChoose(); // its view knows neither answer yet
        }
    }

    // Charges are paired with marks by number, up to the shorter list, but the mark itself is
    // looked up by its place. It needs stage.Played and marks that are already created.
    void Board::ChargeMarksAs(const BaseQuestStage& stage)
    {
        for (size_t number = 0; number < std::min(stage.Marks.size(), stage.Played->Marks.size()); ++number)
            if (const auto mark = MarkAt({stage.Marks[number].X, stage.Marks[number].Y}))
            {
                mark->PowerCapacity = stage.Played->Marks[number].Charge;
                mark->ElementOn = stage.Played->Marks[number].HasWoken;
                mark->OnCharge();
            }
    }

    // Must follow the laying of the cell records, since it picks the working cells by their status
    // at this moment.
    void Board::DrawFieldCorner(const std::vector<BorderPosition>& borders)
    {
        WorkFieldCells.clear();
        for (const auto at : AllPlaces())
            if (!Has(at, UnUse))
                WorkFieldCells.push_back(&CellAt(at));
        borders_ = borders;
        OnField();
    }

    // Replaces the content of the stage except for what is not touched here. Elements are copied,
    // so later play does not change the saved ones.
    void Board::SaveInto(BaseQuestStage& stage) const
    {
        auto& played = *(stage.Played = MakeRef<PlayedBoard>());
        stage.Elements = {};
        stage.GridList.clear();
        stage.Chips.clear();
        for (const auto at : AllPlaces())
        {
            // Each place gets a record, in the order of AllPlaces. Two saves of a board therefore
            // match index by index, which TurnedBackTo relies on.
            auto& record = stage.GridList.emplace_back(CellAt(at).Grid);
            if (SpellAt(at)) // it brings them again
            {
                std::erase(record.Status, ApplyMagic);
                std::erase(record.Status, Block);
            }
            for (const auto& piece : baseElementArmors) // they go back to their cards
                if (std::ranges::count(piece->cellList, at))
                    record.Status = {Free};
            if (const auto element = ElementAt(at))
            {
                stage.Elements[at.X][at.Y] = MakeRef<Element>(*element->Elem);
                if (const auto own = PlayedOf(*element); HasPlayed(own))
                    played.Elements.push_back(own);
            }
            else if (HasChip(at))
                stage.Chips.push_back({{at.X, at.Y}});
        }

        stage.BorderList = borders_;
        stage.Spells.clear();
        // A number is pushed for each spell, also for those without a lid, to keep LidBlows in
        // step with Spells.
        for (const auto& spell : CraftSpellList)
        {
            stage.Spells.push_back(spell->Saved());
            played.LidBlows.push_back(spell->currentCount);
        }
        stage.Marks.clear();
        for (const auto& mark : MarksList)
        {
            stage.Marks.push_back({mark->BindPlace.X, mark->BindPlace.Y, mark->Type});
            played.Marks.push_back({mark->PowerCapacity, mark->ElementOn});
        }
        // The first cell of a figure stands for its upper left one, from which LayFigures finds it
        // again. Pointers to cells are turned into places.
        for (const auto& figure : FiguresList)
        {
            auto& own = played.Figures.emplace_back(PlayedFigure{PlaceOf(*figure->CellList.front()),
                                                                 ToNumber(figure->FigureCondition),
                                                                 figure->Chanse,
                                                                 figure->IsChoose,
                                                                 {}});
            for (const auto& part : figure->SubFigureList)
                std::ranges::transform(part.CellList, std::back_inserter(own.Taken.emplace_back()),
                                       [](const auto* cell) { return PlaceOf(*cell); });
        }
    }

    // ---- a moment to come back to ----

    GameBoardRecord Board::Remember() const
    {
        GameBoardRecord record{MakeRef<BaseQuestStage>(), {}};
        SaveInto(*record.Stage);
        for (const auto& id : StockedKinds())
            record.Stock[id] = Left(id);
        return record;
    }

    // Marks and shredders are as they are at this moment: what they have gathered or taken is paid for.
    BaseQuestStage Board::TurnedBackTo(const BaseQuestStage& then) const
    {
        BaseQuestStage stays, stage = then;
        SaveInto(stays);
        // Copying the stage copies only the reference to Played. Without a copy of its own, the
        // changes below would reach into the remembered record.
        auto& played = *(stage.Played = MakeRef<PlayedBoard>(*then.Played));
        for (size_t cell = 0; cell < stage.GridList.size(); ++cell)
            stage.GridList[cell].Character = stays.GridList[cell].Character;
        stage.Marks = stays.Marks;
        played.Marks = stays.Played->Marks;

        stage.Spells.clear();
        played.LidBlows.clear();
        const auto add = [&](const BaseQuestStage& from, size_t number)
        {
            stage.Spells.push_back(from.Spells[number]);
            played.LidBlows.push_back(from.Played->LidBlows[number]);
        };
        for (size_t number = 0; number < then.Spells.size(); ++number)
        {
            const auto& spell = then.Spells[number];
            // Only the cells and being a shredder are compared, not the exact kind, so a shredder
            // that has changed its kind since is still found.
            const auto isSame = [&](const CraftSpellSaved& other)
            { return BoardSpell::IsShreder(other.SpellType) && other.OccupideCell == spell.OccupideCell; };
            const auto left = std::ranges::find_if(stays.Spells, isSame);
            // Other spells come back as they were then. A shredder comes as it is now, with its
            // present lid blows; if it is gone it does not return, and its cells become Free.
            if (!BoardSpell::IsShreder(spell.SpellType))
                add(then, number);
            else if (left != stays.Spells.end())
                add(stays, static_cast<size_t>(left - stays.Spells.begin()));
            else
                for (auto& cell : stage.GridList)
                    if (std::ranges::count(spell.OccupideCell, Position{cell.X, cell.Y}))
                        cell.Status = {Free};
        }
        return stage;
    }

    void Board::ReturnTo(const GameBoardRecord& record)
    {
        Initiated = false; // no line is looked for on a board that is half laid
        // This reads the present board, so it has to come before InitField clears it.
        const auto stage = TurnedBackTo(*record.Stage);
        InitField(stage);
        DrawFieldCorner(stage.BorderList);
        // SaveInto wrote the cells under armour as Free. Pieces that are still on the board take
        // theirs out of use again.
        for (const auto& piece : baseElementArmors)
            for (const auto at : piece->cellList)
                CellAt(at).Grid.Status = {UnUse};
        // What is summoned just now is still to come.
        for (const auto& id : StockedKinds())
        {
            const auto held = record.Stock.find(id);
            // Left counts the summoned ones too, and they will still arrive. With 6 held then, 5
            // left and 3 in stock now, 2 are on their way, so the stock becomes 4. It does not
            // fall below 0, and a kind not held then gets 0.
            const int summoned = Left(id) - Stock(id);
            (Quest() ? ExtraElementsAmout[id] : Inventory->TryGetElement(id)->Quantity) =
                std::max((held == record.Stock.end() ? 0 : held->second) - summoned, 0);
        }
        CheckElementsTypeColors();
        Initiated = true;
    }

    // A quest has its own stock, other games use the inventory, and with neither the list is
    // empty. The ids are copies, so ReturnTo can write to the stock while it goes through them.
    std::vector<std::string> Board::StockedKinds() const
    {
        std::vector<std::string> ids;
        if (Quest())
            for (const auto& [id, count] : ExtraElementsAmout)
                ids.push_back(id);
        else if (Inventory)
            for (const auto& element : Inventory->GetElements())
                ids.push_back(element->_id);
        return ids;
    }
}
