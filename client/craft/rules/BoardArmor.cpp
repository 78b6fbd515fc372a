/*
 * Assigns the cells of an armour's board to its regions, lays pieces into them, and turns each
 * laid piece into a bonus on the recipe. Laying a piece turns its cells from Free to UnUse and
 * removing it turns them back, so the cells and baseElementArmors must change together, with a
 * recount after both. The bonus is added to the totals in Recept rather than set, so counting
 * pieces twice on the same totals would double it.
 */
#include "client/craft/rules/Board.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/modules/BaseElementTypes.h"

// The regions of an armour's board, and the pieces that are laid into them.
namespace Trelvane::Client
{
    using enum GridStatusTypes;

    namespace
    {
        constexpr float UsualStat = 10; // of one element

        EPartArmor KindOf(EArmorPart part)
        {
            switch (part)
            {
            case EArmorPart::Chest: return EPartArmor::Chest;
            case EArmorPart::Back: return EPartArmor::Back;
            case EArmorPart::LeftHand:
            case EArmorPart::RightHand: return EPartArmor::Hand;
            case EArmorPart::LeftLeg:
            case EArmorPart::RightLeg: return EPartArmor::Leg;
            default: return EPartArmor::None;
            }
        }

        // How far the board is beyond the usual in a stat.
        float Surplus(const BaseReciept& recipe, EStat stat, int countElements)
        {
            const auto count = static_cast<float>(countElements);
            float value = 0;
            switch (stat)
            {
            case EStat::Anomality:
                // The root flattens Anomality, and the clamp keeps a negative total from giving
                // NaN. A total of 36 gives 12, which is 2 above the usual, so 20 for ten elements.
                // Other stats compare their plain total: Red 130 on ten elements is 30 over.
                return (std::round(2 * std::sqrt(static_cast<float>(std::max(recipe.Anomality, 0)))) - UsualStat) *
                       count;
            case EStat::Durability: value = recipe.Durability; break;
            case EStat::Red: value = static_cast<float>(recipe.Red); break;
            case EStat::Blue: value = static_cast<float>(recipe.Blue); break;
            case EStat::Yellow: value = static_cast<float>(recipe.Yellow); break;
            case EStat::Weight: value = static_cast<float>(recipe.Weight); break;
            default: break;
            }
            return value - UsualStat * count;
        }

        // Of the piece's main stat: from 0 to 2.
        float Multiple(float up, float degrade)
        {
            if (up <= 0 || degrade <= 0)
                return up > 0 ? 2.0f : degrade > 0 ? 0.0f : 1.0f;
            // Both are positive here, so the division is defined. Up 30 against degrade 20 gives a
            // lead of 0.5 and a result of 1.5; swapped, the result is 0.5.
            const float lead = std::min(std::max(up, degrade) / std::min(up, degrade), 2.0f) - 1;
            return up < degrade ? 1 - lead : 1 + lead;
        }

        void AddStat(BaseReciept& recipe, EStat stat, float value)
        {
            const int whole = ToIntHalfAway(value);
            switch (stat)
            {
            case EStat::Durability: recipe.Durability += value; break;
            case EStat::Red: recipe.Red += whole; break;
            case EStat::Blue: recipe.Blue += whole; break;
            case EStat::Yellow: recipe.Yellow += whole; break;
            case EStat::Weight: recipe.Weight += whole; break;
            case EStat::Anomality: recipe.Anomality += whole; break;
            case EStat::Casin: recipe.Casing += whole; break;
            case EStat::Modules: recipe.Slots += whole; break;
            default: break;
            }
        }
    }

    EArmorPart Board::DetectPart(Position at) const
    {
        if (const auto* custom = Custom())
            for (const auto& part : custom->PartsPosition)
                if (part && std::ranges::count(part->Position, at))
                    return part->ArmorPartType;
        // Also the answer for a cell that no part lists and for a recipe that isn't custom, so a
        // Back piece matches the region there.
        return EArmorPart::Back;
    }

    float Board::CalculatePartDurab(EArmorPart part) const
    {
        const auto* custom = Custom();
        if (!custom)
            return 0;
        float sum = 0;
        const auto found = std::ranges::find_if(custom->PartsPosition,
                                                [part](const auto& one) { return one && one->ArmorPartType == part; });
        for (const auto at : found == custom->PartsPosition.end() ? Places() : (*found)->Position)
            if (const auto element = IsOnBoard(at.X, at.Y) ? ElementAt(at) : nullptr)
            {
                const auto& own = *element->Elem;
                // A gold cube, or an element whose type isn't found, counts with UsualStat: its
                // own durability of 2 then adds 12.
                const auto* type =
                    element->IsGoldCube() ? nullptr : BaseElementTypes::Type(NameOf(own.Type) + NameOf(own.ColorType));
                sum += own.Durability + (type ? type->Durability : UsualStat);
            }
        for (const auto& piece : baseElementArmors)
            if (piece->armorPart == part && piece->el.CurrentStat == EStat::Durability)
                sum += piece->currentStat;
        return sum;
    }

    bool Board::IsTrueCellFromArmPart(Position at, EPartArmor kind) const
    {
        // None is refused first, since an unknown part maps to None too and would otherwise match.
        return kind != EPartArmor::None && KindOf(DetectPart(at)) == kind;
    }

    bool Board::IsFreeCellForAddArmPart(Position at) const
    {
        return !IsBusy(at) && CheckMarksOnCellClick(at) && Has(at, Free) && !Has(at, Block) &&
               Has(at, GridCharacterTypes::AddOn) && Has(at, GridCharacterTypes::MoveOn);
    }

    Ref<ArmorPiece> Board::CreateArmorPartOnGrid(const Places& cells, const BaseElementArmor& piece)
    {
        // Every cell is checked before the first one changes, so a refusal leaves the board as it
        // was. An empty list is refused because front() is read below and again whenever the bonus
        // is counted.
        if (cells.empty() || CurrentGameStatus != GameStatus::InProgress ||
            !std::ranges::all_of(cells, [&](Position at) { return FitsArmorPiece(at, piece.PartType); }))
            return nullptr;
        for (const auto at : cells)
            std::ranges::replace(CellAt(at).Grid.Status, Free, UnUse);
        const auto laid = MakeRef<ArmorPiece>(ArmorPiece{piece, DetectPart(cells.front()), cells});
        baseElementArmors.push_back(laid);
        Recalculate();
        return laid;
    }

    void Board::RemoveArmorPiece(const Ref<ArmorPiece>& piece)
    {
        // A piece that isn't laid here must not free cells that another may hold by now.
        if (std::erase(baseElementArmors, piece) == 0)
            return;
        for (const auto at : piece->cellList)
            std::ranges::replace(CellAt(at).Grid.Status, UnUse, Free);
        piece->currentStat = 0;
        Recalculate();
    }

    void Board::CalculatePartArmorElement(int countElements)
    {
        for (const auto& piece : baseElementArmors)
        {
            const auto& el = piece->el;
            // AddStat below changes Recept within the loop, so the order of laying matters: if an
            // earlier piece adds 5 Red, a later one that upgrades on Red sees its surplus grow by
            // 5.
            piece->Up = Surplus(*Recept, el.UpgradeStat, countElements);
            piece->Degrade = Surplus(*Recept, el.DegradeStat, countElements);
            const float value = el.GetMaxMainStat() * Multiple(piece->Up, piece->Degrade);
            AddStat(*Recept, el.CurrentStat, value);
            // The exchange must stay on the left of the test, so that the new value is stored for
            // Modules too. A star is shown only when the bonus has risen.
            if (value > std::exchange(piece->currentStat, value) && el.CurrentStat != EStat::Modules)
                Shown().Star(el.CurrentStat, piece->cellList.front());
        }
    }
}
