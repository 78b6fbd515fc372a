/*
 * Gathers what a stage and its recipe hold about one cell into a single value, and puts such a
 * value back. The facts lie in separate lists that are searched by position, apart from the
 * elements, which are indexed by X and Y. Read only looks; Write makes its checks before the first
 * change, so a refusal leaves the recipe as it was. A spell counts as belonging to the cell it
 * begins at, also when it covers more.
 */
#include "client/craft/editor/CellSettings.h"

#include "client/craft/rules/Board.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/modules/BaseElementTypes.h"

namespace Trelvane::Client
{
    namespace
    {
        auto IsAt(Position at)
        {
            return [at](const auto& record) { return Position{record.X, record.Y} == at; };
        }

        // The first occupied cell is the spell's beginning; CellsOf keeps to this by putting the
        // given cell first.
        bool BeginsAt(const CraftSpellSaved& spell, Position at)
        {
            return !spell.OccupideCell.empty() && spell.OccupideCell.front() == at;
        }

        // None for a spell that can't lie there.
        std::vector<Position> CellsOf(CraftSpellTypes type, Position at)
        {
            using enum CraftSpellTypes;
            if (type == ThreeLine || type == ActionTrigger)
                return {};
            if (type != ShrederBig && type != ShrederBigClosed)
                return {at};
            const auto across = Board::Beside(at, 1, -1);
            // With at (3, 4) and across (4, 3) the cells are (3, 4), (4, 4), (3, 3) and (4, 3).
            // Without a cell across, the empty list makes Write refuse.
            return across ? std::vector{at, {across->X, at.Y}, {at.X, across->Y}, *across} : std::vector<Position>();
        }

        // The cell is taken out of all parts first, so it ends up in one part at most; no type
        // means that it is only taken out.
        void MoveToPart(BaseCustomReciept& recipe, Position at, std::optional<EArmorPart> type)
        {
            auto& parts = recipe.PartsPosition;
            for (const auto& part : parts)
                std::erase(part->Position, at);
            if (!type)
                return;
            const auto found = std::ranges::find(parts, *type, &ArmorPart::ArmorPartType);
            (found != parts.end() ? *found : parts.emplace_back(MakeRef<ArmorPart>(*type)))->Position.push_back(at);
        }
    }

    // The pointer leads into the stage's own list, so it must not be kept while spells are added
    // or removed.
    CraftSpellSaved* CellSettings::SpellAt(BaseQuestStage& stage, CraftSpellTypes type, Position at)
    {
        for (auto& spell : stage.Spells)
            if (spell.SpellType == type && BeginsAt(spell, at))
                return &spell;
        return nullptr;
    }

    CellSettings CellSettings::Read(const BaseReciept& recipe, size_t stageNumber, Position at)
    {
        const auto& stage = *recipe.StageList.at(stageNumber);
        CellSettings cell;
        if (const auto record = std::ranges::find_if(stage.GridList, IsAt(at)); record != stage.GridList.end())
        {
            if (!record->Status.empty())
                cell.Status = record->Status.front();
            cell.Characters = record->Character;
        }
        for (const auto& spell : stage.Spells)
            if (BeginsAt(spell, at))
                cell.Spells.insert(spell.SpellType);
        // An element hides a chip on the same cell: the chips are asked only when there is no
        // element.
        if (const auto& element = stage.Elements[at.X][at.Y])
        {
            cell.Content = ECellContent::Element;
            cell.ElementId = NameOf(element->Type) + NameOf(element->ColorType);
            cell.State = element->State;
            cell.Power = element->Power;
        }
        else if (std::ranges::any_of(stage.Chips, IsAt(at)))
            cell.Content = ECellContent::Module;
        if (const auto mark = std::ranges::find_if(stage.Marks, IsAt(at)); mark != stage.Marks.end())
            cell.Mark = mark->MarkType;
        if (const auto* custom = dynamic_cast<const BaseCustomReciept*>(&recipe))
            for (const auto& part : custom->PartsPosition)
                if (std::ranges::count(part->Position, at))
                    cell.Part = part->ArmorPartType;
        return cell;
    }

    std::optional<Failure> CellSettings::Write(BaseReciept& recipe, size_t stageNumber, Position at) const
    {
        const auto* type = BaseElementTypes::Type(ElementId);
        if (Content == ECellContent::Element && !type)
            return Failure{"no element is chosen"};
        for (const auto spell : Spells)
            if (CellsOf(spell, at).empty())
                return Failure{NameOf(spell) + " can't lie here"};

        auto& stage = *recipe.StageList.at(stageNumber);
        auto record = std::ranges::find_if(stage.GridList, IsAt(at));
        // insert returns the place of the new record, as the old iterator may no longer be valid.
        if (record == stage.GridList.end())
            record = stage.GridList.insert(record, BaseGrid{{at.X, at.Y}});
        // The list of statuses shrinks to one entry, and no choice means out of use.
        record->Status = {Status.value_or(GridStatusTypes::UnUse)};
        record->Character = Characters;

        // Spells that reach this cell from another one are left alone.
        std::erase_if(stage.Spells,
                      [&](const auto& spell) { return BeginsAt(spell, at) && !Spells.contains(spell.SpellType); });
        for (const auto spell : Spells)
            if (!SpellAt(stage, spell, at)) // one that stays keeps its reward
                stage.Spells.push_back({spell, "", CellsOf(spell, at)});

        std::erase_if(stage.Chips, IsAt(at));
        if (Content == ECellContent::Module)
            stage.Chips.push_back({{at.X, at.Y}});
        // The element is built anew, and anything but Element empties the place. type can't be
        // null when it is used below, as the first check refused that case.
        auto& element = stage.Elements[at.X][at.Y] = Content == ECellContent::Element ? MakeRef<Element>() : nullptr;
        if (element)
            *element = {{at.X, at.Y}, type->Name, true, type->ColorType, type->Type, State, 0, 0, 0, 0, Power};

        if (auto* custom = dynamic_cast<BaseCustomReciept*>(&recipe))
            MoveToPart(*custom, at, Part);
        else
        {
            std::erase_if(stage.Marks, IsAt(at));
            if (Mark != CraftQuestMarkTypes::Null)
                stage.Marks.push_back({at.X, at.Y, Mark});
        }
        return std::nullopt;
    }
}
