#include "client/craft/rules/Board.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/CraftCommon.h"

// From a stage's records onto the board, and back.
namespace Trelvane::Client
{
    using enum GridStatusTypes;

    void Board::InitField(const BaseQuestStage& chooStage)
    {
        ClearSpells();
        for (const auto at : AllPlaces())
        {
            RemoveChip(at);
            if (const auto element = ElementAt(at); element && !chooStage.Elements[at.X][at.Y])
                Common::CraftCommon::DestroyElement(element);
            CellAt(at).Grid.Status = {UnUse}; // unless it has a record
            CellAt(at).Grid.Character.clear();
        }
        for (const auto& record : chooStage.GridList)
            if (IsOnBoard(record.X, record.Y))
                CellAt({record.X, record.Y}).Grid = record;
        for (const auto& element : Elements())
            Common::CraftCommon::ChangeGridStatus(*element->Grid, Occupied);

        LayElements(chooStage);
        for (const auto& chip : chooStage.Chips)
            if (IsOnBoard(chip.X, chip.Y) && !CellAt({chip.X, chip.Y}).Cell)
                GraveModule({chip.X, chip.Y}, false);
        if (!chooStage.Chips.empty() || !FiguresList.empty())
            BoostSearch();
        for (const auto& spell : chooStage.Spells)
            CreateSpell(spell);
        CreateMarks(chooStage.Marks, true);
    }

    void Board::LayElements(const BaseQuestStage& stage)
    {
        // A stage counts an element's power without the one that its side gives it. A board that was put aside has
        // the whole power, and must not gain by being taken up again.
        const bool isTakenUp = Custom() && Recept->Status != RecieptStatus::UnStarted;
        for (const auto at : AllPlaces())
        {
            const auto& record = stage.Elements[at.X][at.Y];
            if (!record || CellAt(at).Cell)
                continue;
            const bool hasSide = BoardElement::IsGood(record->State) || BoardElement::IsEvil(record->State);
            const auto power = static_cast<uint8_t>(record->Power - (isTakenUp && hasSide ? 1 : 0));
            const auto id =
                isTakenUp && !record->ID.empty() ? record->ID : NameOf(record->Type) + NameOf(record->ColorType);
            const auto element = PrimalCreateElement(at, id, record->State, power, false);
            if (!element || !isTakenUp)
                continue;
            *element->Elem = *record;
            element->Elem->ID = id;
            element->Elem->X = at.X;
            element->Elem->Y = at.Y;
            element->ChangeColor(record->ColorType);
        }
    }

    void Board::DrawFieldCorner(const std::vector<BorderPosition>& borders)
    {
        WorkFieldCells.clear();
        for (const auto at : AllPlaces())
            if (!Has(at, UnUse))
                WorkFieldCells.push_back(&CellAt(at));
        borders_ = borders;
        OnField();
    }

    void Board::SaveInto(BaseQuestStage& stage) const
    {
        stage.Elements = {};
        stage.GridList.clear();
        stage.Chips.clear();
        for (const auto at : AllPlaces())
        {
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
                stage.Elements[at.X][at.Y] = MakeRef<Element>(*element->Elem);
            else if (HasChip(at))
                stage.Chips.push_back({{at.X, at.Y}});
        }

        stage.Spells.clear();
        for (const auto& spell : CraftSpellList)
            stage.Spells.push_back(spell->Saved());
        stage.Marks.clear();
        for (const auto& mark : MarksList)
            stage.Marks.push_back({mark->BindPlace.X, mark->BindPlace.Y, mark->Type});
    }
}
